using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Hawaii;

/// <summary>The restaurant under the sea. Its bowls begin with lettuce, and it tells the tutorials when its freezer thaws.</summary>
public sealed class HeartOfTheSeaGameLogicManager : KitchenController
{
    private const int Lettuce = 2;
    private const int ThawingLesson = 2342;

    protected override void Start()
    {
        base.Start();
        foreach (var bowl in Row("Bowls").Slots)
            MakeRestaurantProduct(bowl, Lettuce, IsAchievement: false);
        foreach (var freezer in Gauges)
        {
            freezer.RanLow.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.CantRefrigerate));
            freezer.Tended.Add(() => BeginnerGuideManager.FinshedOptTutorial(ThawingLesson));
        }
    }
}
