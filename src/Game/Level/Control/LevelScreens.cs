using Harborbite.Core.Utilities;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.LevelUI.Hud;
using Harborbite.LevelUI.Loss;
using Harborbite.LevelUI.Win;
using Harborbite.UI;

namespace Harborbite.Level.Control;

/// <summary>The level's way to its panels.</summary>
internal static class LevelScreens
{
    private const string FlyItemPath = "Assets/Prefabs/UI/Rewards/LevelDemandFlyItem.prefab";
    private const float FlightSeconds = 0.4f;
    private const float FlightDelay = 0.5f;
    private const float HudFadeSeconds = 0.3f;

    public static TargetLodingPanel? Hud => UIManager.GetExistencePanelByName<TargetLodingPanel>(Common.TargetLodingPanel);

    public static InteractionPanel? Boosters => UIManager.GetExistencePanelByName<InteractionPanel>(Common.InteractionPanel);

    /// <summary>Hidden until <see cref="OpneGameWinPanel"/>.</summary>
    public static GameWinPanel? WinPanel => UIManager.GetPanelByName<GameWinPanel>(Common.GameWinPanel);

    /// <summary>Shows that a booster has begun to work.</summary>
    public static void FlashBooster() => Hud?.ShowFlashPot();

    public static void OpenHud()
    {
        UIManager.OpenPanel(Common.TargetLodingPanel);
        UIManager.OpenPanel(Common.InteractionPanel);
    }

    public static void ShowFailReason(ECheckResult result, Action then)
    {
        if (UIManager.OpenPanel(Common.GameFailReasonPanel) is GameFailReasonPanel panel)
            panel.SetCheckResult(result, then);
        else
            then();
    }

    /// <summary>Returns whether there is an offer: nothing is sold that could not win the level any more.</summary>
    public static bool TryOfferToContinue(ECheckResult result)
    {
        UIManager.GetPanelByName<WaitFinishPanel>(Common.WaitFinishPanel)?.FillInfo(result);
        return Rescue.For(result).CanHelp && UIManager.OpenPanel(Common.WaitFinishPanel) is not null;
    }

    public static void OpenFailPanel() => UIManager.OpenPanel(Common.GameFailPanel);

    /// <summary>The head-up display has no more to tell, and would shine through behind the counters of the status bar.</summary>
    public static void OpneGameWinPanel(LevelOutcome win)
    {
        Hud?.Node.FadeTo(0, HudFadeSeconds);
        Boosters?.Node.FadeTo(0, HudFadeSeconds);
        UIManager.OpenPanel(FirstPanelAfter(win));
    }

    private static string FirstPanelAfter(LevelOutcome win)
    {
        foreach (IWinPrelude feature in FeatureList.Of<IWinPrelude>())
        {
            if (feature.PanelBefore(win) is { } panel)
                return panel;
        }
        return Common.GameWinPanel;
    }

    /// <summary>Lets the goal's icon fly from a place in the room to the goal's counter, which then counts up.</summary>
    public static void FlyToGoal(DemondType kind, Vector2 from)
    {
        if (Hud is not { } hud || Assets.Load<Template>(FlyItemPath) is not { } template)
            return;
        var goal = hud.GetTargetTransform();
        var item = PoolTools.GetInstance().GetObj(template);
        item.SetParent(UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top));
        item.ScreenPosition = View.World.ToScreen(from);
        item.Scale = Vector2.One;
        hud.RefreshAnimTarget();
        item.Require<LevelDemandFlyItem>().FillInfo(
            kind, goal.Get<Image>()?.Sprite, goal, FlightSeconds, FlightDelay, hud.ChangeTargetWithAnim);
    }

    /// <summary>Takes one from the customers still to come, in levels that count them.</summary>
    public static void CountCustomerOff()
    {
        if (GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer != Common.InvalidValue && Hud is { } hud)
            hud.ChangeCurrentRemain(hud.GetCurrentRemain());
    }
}
