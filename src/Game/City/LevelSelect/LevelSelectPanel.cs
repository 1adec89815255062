/*
 * Hosts the level block and the ranking beside it, and passes the steps of the panel's life on to
 * them. Open goes ahead only for a valid selected level; Fill then sets up the level block at once
 * and the ranking half a second later. The booster row can be dragged once the opening animation
 * has ended, and the slots and the ranking list are reset after the closing one.
 */
using Harborbite.Analytics;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.City.LevelSelect;

/// <summary>The panel from which a map's level is started: the level's block, and beside it how the friends stand.</summary>
public sealed class LevelSelectPanel : StandardPanel
{
    private const float FriendsDelay = 0.5f;

    [Child("BG/LeaderBoard")] private readonly Node rankingPlace = null!;

    [Child("BG/LevelSelectInfo")] public LevelSelectFillInfo LevelSelectFillinfo { get; private set; } = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    /// <summary>
    /// Found by its interface, so the panel works with whatever ranking the template puts there.
    /// </summary>
    private ILevelRanking Ranking => rankingPlace.Require<ILevelRanking>();

    public override void Open()
    {
        int level = PlayerRuntimeData.PlayerSelectedLevel;
        Log.Info($"Open LevelSelectPanel {level}");
        if (PlayerRuntimeData.IsVaildLevel(level))
            base.Open();
        else
        {
            DataAnalysis.RecordLogMessage(
                $"Error!:  Want to open LevelSelectPanel , selectLevel is InvalidValue :{level}   LevelSelectPanel.Open()");
        }
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        LevelSelectFillinfo.ResponsePanelOpenAnimFinish();
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        // A panel that is still or again open keeps its slots; clearing them now would empty the
        // row that the player sees.
        if (IsOpened)
            return;
        LevelSelectFillinfo.ClearPropItems();
        Ranking.RestScrollList();
    }

    public void OnClickExit()
    {
        // The debug settings are reset by the exit button only, not when the panel closes in
        // another way.
        PlayerRuntimeData.DebugActivityType = 0;
        PlayerRuntimeData.DebugActivityEnable = false;
        Close();
    }

    /// <summary>Fills the ranking beside the level.</summary>
    public void CheckInitFriend()
    {
        // The call comes from a delay or from the hearts panel, and this panel may have been
        // closed by then.
        if (!IsOpened)
            return;
        rankingPlace.ShowWithFade(true);
        Ranking.ShowBesideLevel();
    }

    protected override void Init()
    {
        base.Init();
        LevelSelectFillinfo.GetCloseBtn().Clicked.Set(OnClickExit);
    }

    protected override void Fill()
    {
        Node.Active = true;
        // Hidden until CheckInitFriend fades it in, so the ranking of an earlier level is not seen
        // during the delay.
        rankingPlace.Active = false;
        LevelSelectFillinfo.Init(isReplay: false, this);
        Ranking.RefreshBgImg();
        Tween.After(FriendsDelay, CheckInitFriend, this);
    }

    protected override void Closing() => MapErrand.Drop();
}
