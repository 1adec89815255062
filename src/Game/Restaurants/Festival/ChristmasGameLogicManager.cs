using System.Collections.Frozen;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Mechanisms;

namespace Harborbite.Restaurants.Festival;

/// <summary>
/// The winter market. A won level tells the festival's tasks how many of each dish were served, and the star on the gingerbread oven
/// celebrates every house.
/// </summary>
public sealed class ChristmasGameLogicManager : KitchenController
{
    private const float SpinSeconds = 0.8f;

    /// <summary>The task that counts the dishes of a row.</summary>
    private static readonly FrozenDictionary<string, EActivityTaskType> tasks = new Dictionary<string, EActivityTaskType>
    {
        ["Platters"] = EActivityTaskType.Christmas_Chicken,
        ["Boards"] = EActivityTaskType.Christmas_SweetHouse,
        ["Tins"] = EActivityTaskType.Christmas_Gingersnap,
        ["Cups"] = EActivityTaskType.Christmas_GrenadineJuice,
    }.ToFrozenDictionary();

    private readonly Dictionary<EActivityTaskType, int> offered = [];

    /// <summary>Those who visit other restaurants are at home in this one.</summary>
    public override void ChristmasActivitiesInitialize()
    {
    }

    public override void GameWinHandle()
    {
        base.GameWinHandle();

        // A dish that nobody had is not reported: an amount of 0 would set its task back.
        foreach (var (task, count) in offered)
            TaskEvents.Report(task, count);
        offered.Clear();
    }

    protected override void OnServed(SlotRow row)
    {
        if (!tasks.TryGetValue(row.Spec.Name, out EActivityTaskType task))
            return;
        offered[task] = offered.GetValueOrDefault(task) + 1;
        if (task == EActivityTaskType.Christmas_SweetHouse)
            SpinStar(Scenes.Find(KitchenDescription.SceneObject)!.Child("Star"));
    }

    private static void SpinStar(Node star)
    {
        Tween.StopAll(star);
        star.Rotation = 0;
        star.TurnTo(360, SpinSeconds);
    }
}
