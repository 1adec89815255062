using Harborbite.Kitchen.Description;
using Harborbite.Level;

namespace Harborbite.Restaurants.Bangkok;

/// <summary>The satay boat. Its skewers fan out in their pots, and every ten levels another trader rows by.</summary>
public sealed class SatayShopGameLogicManager : KitchenController
{
    private const int Traders = 9;
    private const int LevelsPerTrader = 10;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var pot in Rows.Where(row => row.Spec.IsStore))
        {
            foreach (var (portion, angle) in pot.Slots.Zip(FanOf(pot.Slots.Count)))
                portion.Node.Rotation = angle;
        }

        int trader = Math.Clamp((GameModeBase.LevelInfo.lvl - 1) / LevelsPerTrader + 1, 1, Traders);
        Scenes.Find(KitchenDescription.SceneObject)!.Child($"Trader{trader}").Active = true;
    }

    /// <summary>How the skewers lean in a pot with so many places, counter-clockwise.</summary>
    private static float[] FanOf(int places) => places switch
    {
        1 => [0],
        2 => [9, -9],
        _ => [14, -14, 0],
    };
}
