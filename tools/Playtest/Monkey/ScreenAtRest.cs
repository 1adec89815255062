using Harborbite.Core;
using Harborbite.GameAds;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey;

/// <summary>Whether the player has reason to believe that it is his turn.</summary>
public static class ScreenAtRest
{
    /// <summary>Nothing lies over the place that he is in: no panel, lesson, reward, video or loading screen.</summary>
    public static bool IsIt =>
        Scenes.Kind is SceneKind.Title or SceneKind.Level or SceneKind.WorldMap or { IsMap: true } or { IsHome: true }
        && Aim.TopPanel is null && !AdsManager.IsShowing && !Global.IsHaveRewardPanel
        && BeginnerGuidePanel.Existing is not { IsOpened: true }
        && !Scenes.FindAll<WinBase>().Exists(panel => panel.IsAnimationing);
}
