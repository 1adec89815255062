using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Kitchen;

namespace Harborbite.Tutorial.Listeners;

/// <summary>Reports a slot's finished dish, in every frame, until the step that waits for it removes the listener.</summary>
public sealed class BeginnerGuideCookedListener : Component
{
    private float errorTime;

    /// <summary>When to complain next that no step wants this dish.</summary>
    private float invertTime = 15;

    protected override void AfterUpdate()
    {
        TmProductContainer slot = Node.Require<TmProductContainer>();
        if (!slot.GetProdectIsCompleted())
            return;
        int dish = slot.GetIngredientGroupID();
        errorTime += Time.Delta;
        if (errorTime > invertTime)
        {
            invertTime++;
            DataAnalysis.RecordLogMessage($"ProductIsCompleted more than 15s...!!!  ProductID == {dish}       Please Check The ID");
        }
        BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, dish != 0 ? dish : slot.GetIngredientIDs()?.FirstOrDefault());
    }
}
