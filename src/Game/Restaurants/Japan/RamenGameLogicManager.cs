/*
 * Lets the base class carry out each step first and reports to the tutorials only once it has
 * succeeded, so a refused step tells them nothing.
 */
using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Japan;

/// <summary>The ramen booth. It tells the tutorials when prawns are served out, and when lotus roots were used without them.</summary>
public sealed class RamenGameLogicManager : KitchenController
{
    private const int PrawnsServedOut = 10150421;
    private const int LotusLesson = 2263;

    private static readonly Food prawns = Food.Of(10);
    private static readonly Food lotusRoots = Food.Of(11);

    protected internal override bool TryCarryOut(Step step, TmProductContainer? slot)
    {
        // Worked out before the step runs, since adding lotus roots can change the very bowls that
        // are looked at. One bowl with prawns but no lotus roots makes it false.
        bool needsNoLesson = step.Gives == lotusRoots
            && !Row("TempuraBowls").Slots.Any(bowl => bowl.Food.HasAny(prawns) && !bowl.Food.HasAny(lotusRoots));
        if (!base.TryCarryOut(step, slot))
            return false;
        if (step is { Kind: StepKind.Move, Source.Name: "TempuraPot" })
            BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, PrawnsServedOut);
        else if (needsNoLesson)
            BeginnerGuideManager.FinshedOptTutorial(LotusLesson);
        return true;
    }
}
