/*
 * Runs the opening, the waiting and the leaving of a panel that shows a Payment; subclasses supply
 * the picture and may add steps through Introduce, Left and Hidden. ShowRewards resets all that an
 * earlier opening left behind, then a routine brings in the title, runs Introduce, enables the
 * button and adds the rows. Close swaps that routine for Leave, which shrinks everything, closes
 * the window, lets the rewards fly and hides the node after a last fade. The flag isLeaving spans
 * the time from the click to the next opening.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.City.Celebrations;

/// <summary>
/// Shows rewards that are credited already under a title and a picture. A click closes it, and they fly to their counters.
/// </summary>
public abstract class RewardShowPanel : WinBase
{
    private const string RowPath = "Assets/Prefabs/UI/Rewards/RewardBuildItem.prefab";
    private const float RowSeconds = 0.5f;
    private const float RowGap = 0.3f;
    private const float DimSeconds = 0.3f;
    private const float LeaveSeconds = 0.5f;

    [Child("bg")] private readonly Node bg = null!;
    [Child("bg/TitleImg")] private readonly Node title = null!;
    [Child("bg/RewardItems")] private readonly Node rewardItemsRoot = null!;
    [Child("bg/BeltsPS")] private readonly Node beltsPs = null!;
    [Child("tocontinue")] private readonly Node tapContinue = null!;
    [Child] private readonly Button button = null!;
    private bool isLeaving;

    /// <summary>What the present opening shows.</summary>
    protected Payment Paid { get; private set; } = null!;

    /// <summary>What is celebrated; it shrinks away last.</summary>
    protected abstract Node Picture { get; }

    protected override float Dim => 0.67f;

    /// <summary>How many of the rewards get a row.</summary>
    protected virtual int RowCount => Paid.Rewards.Count;

    public override void Close()
    {
        // IsOpened is not enough here: base.Close runs only after the shrinking in Leave, so
        // isLeaving has to turn away a second call until then.
        if (!IsOpened || isLeaving)
            return;
        isLeaving = true;
        button.Interactable = false;
        beltsPs.Active = false;
        // This has to come before Run, or it would stop Leave as well.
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

    /// <summary>Opens the panel on these rewards.</summary>
    protected void ShowRewards(Payment paid)
    {
        // The condition turns false when the panel is covered or closed, or when it is opened
        // again on another payment.
        Paid = paid.HoldWhile(() => IsInFront && IsOpened && Paid == paid);
        base.Open();
        Node.Active = true;
        Node.MoveToFront();
        Global.SetRewardPanel(Node, isClose: false);
        // A routine from an earlier opening would otherwise go on changing the nodes that are
        // reset below.
        StopRoutines();
        beltsPs.Active = false;
        button.Interactable = false;
        isLeaving = false;
        mPanelImg!.CatchesTaps = true;
        rewardItemsRoot.DestroyChildren();
        bg.Scale = Vector2.Zero;
        title.Scale = Vector2.Zero;
        tapContinue.Scale = Vector2.Zero;
        DimTo(Dim, DimSeconds);
        Run(ShowBuildRewardsPanelAnim());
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

    private IEnumerator<Wait> ShowBuildRewardsPanelAnim()
    {
        VoiceManager.PlayGameWin();
        bg.ScaleTo(1, 0.3f);
        yield return Wait.For(title.ScaleThrough([(1.2f, 0.3f), (1, 0.2f)]));
        tapContinue.ScaleTo(1, 0.3f);
        yield return Wait.For(Introduce());
        beltsPs.Active = true;
        button.Interactable = true;
        // The button is on already, so a click can cut this short. The rows follow each other by
        // RowGap: the first three get 0, 0.3 and 0.6 seconds. An override of RowCount must not
        // exceed the number of rewards, or the index throws.
        for (int i = 0; i < RowCount; i++)
            GetBuildRewardImgBig(Paid.Rewards[i])?.Show(RowSeconds, RowGap * i, 1);
    }

    private BuildingRewardItem? GetBuildRewardImgBig(Reward reward)
    {
        // Without the template there is no row, and the null passes through to the caller, which
        // skips it.
        BuildingRewardItem? row = Assets.Load<Template>(RowPath)?.Instantiate(rewardItemsRoot).Get<BuildingRewardItem>();
        row?.FillInfo(reward.Item, reward.Count);
        return row;
    }

    private IEnumerator<Wait> Leave()
    {
        title.ScaleTo(0, 0.3f);
        tapContinue.ScaleTo(0, 0.3f);
        // The delay of 0.3 and the 0.5 of shrinking add up to the 0.8 seconds of the wait below.
        Tween picture = Picture.ScaleTo(0, 0.5f).Delayed(0.3f);
        yield return Wait.For(SkippableWait.For(0.8f));
        // The wait can be skipped, so the picture is brought to its end state here rather than
        // left half shrunk.
        picture.Stop(complete: true);
        base.Close();
        Node.MoveToBack();
        mPanelImg!.CatchesTaps = false;
        DimTo(0, LeaveSeconds);
        Left();
        FlyRewards();
        After(LeaveSeconds, DelayHidePanel);
    }

    private void DelayHidePanel()
    {
        Node.Active = false;
        Hidden();
        Global.SetRewardPanel(Node, isClose: true);
    }

    private void FlyRewards()
    {
        // Each row gives the place its reward starts from; two rows make a list of three with the
        // middle added below.
        List<Vector2> starts = rewardItemsRoot.AllBelow<BuildingRewardItem>().ConvertAll(row => row.Leave());

        // Rewards without a row start in the middle.
        starts.Add(rewardItemsRoot.ScreenPosition);
        new Flight { Starts = starts, Order = Flight.AbovePanel }.Begin(Paid);
    }
}
