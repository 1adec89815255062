using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.LevelSelect;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Drawing;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Online.Panels;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial.Listeners;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Tutorial;

/// <summary>The steps that invite the player to the yacht, each at another level. Only one of them may be pending.</summary>
internal static class FirstVoyage
{
    public static List<int> Pending => State.Optional[TriggerType.FirstBeginYacht];

    private static GuideState State => GuideState.Now;

    public static void Retire() => BeginnerGuideManager.FinishedOptTutorialsByType(TriggerType.FirstBeginYacht, saveToData: true);

    public static void KeepOnly(int id)
    {
        Pending.ToList().ForEach(other => BeginnerGuideManager.FinshedOptTutorial(other, force: true));
        PlayerRuntimeData.SaveOptionalBeginnerGuide(id, 0);
        Pending.Add(id);
    }
}
