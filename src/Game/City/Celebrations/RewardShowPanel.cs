using Harborbite.City.Hud;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.City.Celebrations;

/// <summary>Shows rewards that are credited already under a title and a picture. A click closes it, and they fly to their counters.</summary>
public abstract class RewardShowPanel : WinBase
{
    private const string RowPath = "Assets/Prefabs/UI/Rewards/RewardBuildItem.prefab";
    private const int FlightOrder = 158;

    [Child("bg")]
    private readonly Node bg = null!;

    [Child("bg/TitleImg")]
    private readonly Node title = null!;

    [Child("bg/RewardItems")]
    private readonly Node rewardItemsRoot = null!;

    [Child("bg/BeltsPS")]
    private readonly Node belts = null!;

    [Child("tocontinue")]
    private readonly Node tapContinue = null!;

    [Child]
    private readonly Button button = null!;

    private bool isLeaving;

    protected List<int> propIds { get; set; } = [];

    protected List<int> propCounts { get; set; } = [];

    /// <summary>What is celebrated; it shrinks away last.</summary>
    protected abstract Node Picture { get; }

    public override void Open()
    {
        base.Open();
        Node.Active = true;
        Node.MoveToFront();
        Global.SetRewardPanel(Node, isClose: false);
        StopRoutines();
        isLeaving = button.Interactable = belts.Active = false;
        rewardItemsRoot.DestroyChildren();
        bg.Scale = title.Scale = tapContinue.Scale = Vector2.Zero;
        mPanelImg!.Enabled = true;
        Run(Show());
    }

    public override void Close()
    {
        if (!IsOpened || isLeaving)
            return;
        isLeaving = true;
        button.Interactable = belts.Active = false;
        StopRoutines();
        Run(Leave());
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
        button.Clicked.Set(Close);
    }

    /// <summary>What comes between the title and the rewards.</summary>
    protected virtual IEnumerator<Wait> Introduce()
    {
        yield break;
    }

    /// <summary>The picture is gone and the rewards begin to fly.</summary>
    protected virtual void Left()
    {
    }

    protected virtual void Hidden()
    {
    }

    private IEnumerator<Wait> Show()
    {
        VoiceManager.PlayGameWin();
        yield return Wait.For(bg.ScaleTo(1, 0.3f));
        yield return Wait.For(title.ScaleThrough([(1.2f, 0.3f), (1, 0.2f)]));
        tapContinue.ScaleTo(1, 0.3f);
        yield return Wait.For(Introduce());
        belts.Active = button.Interactable = true;
        for (int i = 0; i < propIds.Count; i++)
        {
            BuildingRewardItem? row = Assets.Load<Template>(RowPath)?.Instantiate(rewardItemsRoot).Get<BuildingRewardItem>();
            row?.FillInfo(propIds[i], propCounts[i], isShowCheckmark: true);
            row?.Show(0.5f, 0.3f * i, 1);
        }
    }

    private IEnumerator<Wait> Leave()
    {
        title.ScaleTo(0, 0.3f);
        yield return Wait.For(tapContinue.ScaleTo(0, 0.3f));
        yield return Wait.For(Picture.ScaleTo(0, 0.5f));
        base.Close();
        Node.MoveToBack();
        mPanelImg!.Enabled = false;
        Left();
        PropManager.SuperHeartCtl(true, 0, 0);
        FlyRewards();
        yield return Wait.Seconds(0.5);
        Node.Active = false;
        Hidden();
        Global.SetRewardPanel(Node, isClose: true);
    }

    private void FlyRewards()
    {
        List<Vector2> starts = rewardItemsRoot.AllBelow<BuildingRewardItem>().ConvertAll(row => row.Leave());
        if (starts.Count == propIds.Count
            && UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel)?.GetTargetTransform() is { } targets)
        {
            var flight = new FlyItemData { isBuildAward = true, startOrder = FlightOrder, propsPos = starts };
            AnimationHelp.ShowTaskRewardsAnim(Node.Parent!, targets, propIds, propCounts, flight);
        }
    }
}
