using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Title;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Shell;

/// <summary>The back key closes the panel in front or, without one, leaves the scene.</summary>
public sealed class BackKey : Component
{
    private const float BtnPressMinTime = 0.2f;

    private double backKeyFreeAt;

    /// <summary>A panel that is still moving in is not on the stack yet, so the key would act on what lies behind it.</summary>
    internal static bool IsBackKeyBarred =>
        Global.IsJumpingScene || Global.IsReplaceDialogOpne || PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Busyness
        || BeginnerGuideManager.IsTutorialOpening || Global.IsHaveRewardPanel || AdsManager.IsShowing || UIManager.IsAnyPanelUnseen
        || (Input.IsLocked && TouchEventsManager.TouchEventsDict.Holds(TouchEventsType.OpenPanel));

    /// <summary>The open dialog in front. It serves scenes that keep no stack of panels.</summary>
    internal static WinBase? TopPanel() =>
        UIManager.UIRoot?.AllBelow<WinBase>().FindLast(panel => panel is { IsOpened: true, IsDialog: true });

    protected override void Update(float seconds)
    {
        // Here and not in the fixed step, which some frames do not have.
        if (Input.WasPressed(Key.Back))
            AndroidEscapeBtnDown();
    }

    private static void LeaveScene()
    {
        if (Scenes.Kind == SceneKind.City)
            Global.JumpSceneAsync(Common.GameStartupScene);
        else if (Scenes.Kind == SceneKind.Level)
            Interruptions.PauseLevel();
        else if (Global.IsOnTitle && Global.Title is { IsLeaving: false } && LanguageManager.Instance.IsLoaded)
            UIManager.OpenPanel(Common.QuitGamePanel);
        else if (Scenes.Kind is SceneKind.FestivalMap or SceneKind.WorldMap or { IsHome: true })
            Global.JumpToLastSelectCity(normalMap: true);
    }

    private void AndroidEscapeBtnDown()
    {
        if (Time.Unscaled < backKeyFreeAt || IsBackKeyBarred)
            return;
        backKeyFreeAt = Time.Unscaled + BtnPressMinTime;

        if (MultiPanelCtrl.Instance is { } stack && stack.PanelShowListCount() > 0)
            stack.TheLastPanelInList()?.Close();
        else if ((Scenes.Kind is SceneKind.Title or SceneKind.WorldMap) && TopPanel() is { } dialog)
            dialog.Close();
        else if (!TryTakeBesideStack())
            LeaveScene();
    }

    /// <summary>A menu or bar may have something of its own to close first.</summary>
    private static bool TryTakeBesideStack()
    {
        foreach (WinBase panel in UIManager.UIRoot?.AllBelow<WinBase>() ?? [])
        {
            if (panel.IsOpened && panel.TakeEscape())
                return true;
        }
        return false;
    }
}
