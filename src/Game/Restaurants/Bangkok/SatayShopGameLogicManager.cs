using Harborbite.Kitchen.Description;
using Harborbite.Level;

namespace Harborbite.Restaurants.Bangkok;

/// <summary>The satay boat. Its skewers fan out in their pots, and every ten levels another trader rows by.</summary>
public sealed class SatayShopGameLogicManager : KitchenController
{
    private const int Traders = 9;
    private const int LevelsPerTrader = 10;

    /// <summary>How the skewers lean in a pot with one, two and three places, counter-clockwise.</summary>
    private static readonly float[][] fans = [[0], [9, -9], [14, -14, 0]];

    public override void Initialize()
    {
        base.Initialize();
        foreach (var pot in Rows.Where(row => row.Spec.IsStore && row.Slots.Count > 0))
        {
            foreach (var (portion, angle) in pot.Slots.Zip(fans[pot.Slots.Count - 1]))
                portion.Node.Rotation = angle;
        }

        int trader = Math.Clamp((GameModeBase.LevelInfo.lvl - 1) / LevelsPerTrader + 1, 1, Traders);
        Scenes.Find(KitchenDescription.SceneObject)!.Child($"Trader{trader}").Active = true;
    }
}
