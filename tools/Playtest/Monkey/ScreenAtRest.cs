using Harborbite.City.Buildings;
using Harborbite.City.Ship;
using Harborbite.Core;
using Harborbite.GameAds;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey;

/// <summary>Whether the player has reason to believe that it is his turn.</summary>
public static class ScreenAtRest
{
    /// <summary>Nothing lies over the place that he is in, and no show plays there.</summary>
    public static bool IsAtRest =>
        (Scenes.Kind is SceneKind.Title or SceneKind.Level or SceneKind.WorldMap or { IsMap: true } or { IsHome: true })
        && Aim.TopPanel is null && !AdsManager.IsShowing && !Global.IsHaveRewardPanel
        && BeginnerGuidePanel.Existing is not { IsOpened: true } && !DoesMapPlay
        && !Scenes.FindAll<WinBase>().Exists(panel => panel.IsAnimationing);

    /// <summary>The ship sails, or a building opens.</summary>
    private static bool DoesMapPlay =>
        ShipMoveManager.Instance is { IsStart: true } || Scenes.FindAll<CityBuilding>().Exists(building => building.IsInCeremony);
}
