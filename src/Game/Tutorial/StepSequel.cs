/*
 * Carries a tutorial on after a step is completed. Advance picks the path by the step's kind:
 * forced steps follow their own chain, while optional and activity steps share AdvanceWaiting with
 * different candidate lists. That path records the step, runs the completion callback, settles
 * side effects, and only then prepares and reports the next step. GuideState is shared throughout,
 * so this order matters.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Shop;

namespace Harborbite.Tutorial;

/// <summary>What comes of a completed step: its record, what it settles, and the next step of its chain.</summary>
internal static class StepSequel
{
    private const int TopUpGold = 200;

    private static TutorialInfoTable Table => GuideSteps.Table;

    private static GuideState State => GuideState.Now;

    /// <summary>Records the completed step and opens what follows it. Answers whether a tutorial is still open.</summary>
    public static bool Advance(int id) => GuideSteps.KindOf(id) switch
    {
        TutorialType.Force => AdvanceForced(id),
        TutorialType.Optional => AdvanceWaiting(State.Optional, id),
        TutorialType.Activate => AdvanceWaiting(State.Activity, id),
        _ => false,
    };

    private static bool AdvanceForced(int id)
    {
        bool hasNext = State.Forced.Advance(id);
        // The first voyage is retired when its step leaves home, or when the priority group has no
        // step left.
        if (id == GuideSteps.VoyageLeavesHome || (!hasNext && Table.GetGroupID(id) == Common.PriorityGroup))
            FirstVoyage.Retire();
        if (!hasNext)
            return false;
        // The new id has to be in place before CheckForceBind acts on the state.
        State.CurrentID = State.Forced.CurrentForceID;
        BeginnerGuideManager.CheckForceBind();
        return true;
    }

    private static bool AdvanceWaiting(Candidates candidates, int id)
    {
        // Lowered first, so that the value returned at the end tells whether anything below has
        // opened a tutorial again.
        State.IsTutorialOpening = false;
        candidates.Finish(id, saveToData: true, force: false);
        Action? completed = State.Completed;
        // Emptied before the call, so the callback runs once and may set a new one without losing
        // it.
        State.Completed = null;
        completed?.Invoke();
        SettleStep(id);

        int next = State.NextID;
        if (next > 0)
            candidates.Continue(next);
        // The target and the combo flag must be ready before CheckTutorial can open the step.
        PrepareStep(next);
        if (CanShow(next))
            BeginnerGuideManager.CheckTutorial(TriggerType.FinishLastGuide, id);
        // ShopEnd is finished as soon as it is next, even if CanShow held it back.
        if (next == GuideSteps.ShopEnd)
            BeginnerGuideManager.FinshedOptTutorial(next);
        return State.IsTutorialOpening;
    }

    /// <summary>What comes with the completion of certain steps.</summary>
    private static void SettleStep(int id)
    {
        // The full amount is paid, not the difference: at 150 gold the payment is 200, not 50, and
        // from 200 on there is none.
        if (id == GuideSteps.GoldTopUp && PlayerRuntimeData.PlayerGolds() < TopUpGold)
            Wallet.Pay([new(Reward.Gold, TopUpGold)]);

        int[] obsolete = id switch
        {
            GuideSteps.GoldTopUp => [GuideSteps.ExchangeOffer],
            GuideSteps.CurrencyExchange => [GuideSteps.CurrencyEnd],
            GuideSteps.CurrencyActivity => [GuideSteps.CurrencyHint, GuideSteps.CurrencyExchange, GuideSteps.CurrencyEnd],
            _ => [],
        };
        foreach (int step in obsolete)
            BeginnerGuideManager.FinshedOptTutorial(step);
    }

    private static void PrepareStep(int next)
    {
        if (next == GuideSteps.TakesOverTarget)
        {
            // The target kept for this step moves over, and its slot is emptied so that no later
            // step takes it again.
            State.Target = State.NextHighLightGo;
            State.NextHighLightGo = null;
        }
        if (next == GuideSteps.LaterComboBegins)
            Common.IsTutorialCombo = true;
        else if (next == GuideSteps.LaterComboEnds)
            Common.IsTutorialCombo = false;
    }

    /// <summary>The steps in the shop need a connection, and the purchase a shop that is ready.</summary>
    private static bool CanShow(int next) => next switch
    {
        GuideSteps.ShopPurchase => PurchaseManager.IsInitialized && CheckNetwork.Check(),
        GuideSteps.ShopRow or GuideSteps.ShopEnd => CheckNetwork.Check(),
        _ => true,
    };
}
