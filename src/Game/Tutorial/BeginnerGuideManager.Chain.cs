using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level.Control;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial.Listeners;
using Harborbite.UI;

namespace Harborbite.Tutorial;

// From a completed step to the next one, and the end of a tutorial.
public static partial class BeginnerGuideManager
{
    private const int TopUpGold = 200;

    /// <summary>Prepares the pending forced step: opens it if it only follows another, and watches its dish if it waits for one.</summary>
    public static void CheckForceBind()
    {
        int id = CurrentForceID;
        if (GuideSteps.TriggerOf(id) == TriggerType.FinishLastGuide)
        {
            Open(id);
            PrepareFollower(id);
        }
        else if (GuideSteps.TriggerOf(id) == TriggerType.FoodCooked && !GuideSteps.CookedWithoutListener.Contains(id))
        {
            if (FindTarget(id) is { } slot)
                slot.GetOrAdd<BeginnerGuideCookedListener>();
            else
                Log.Error($"Can't find the circle assetPath from TutorialInfo !!!  {Table.GetCircleAssetPath(id)}");
        }
    }

    /// <summary>Gives the player back the game, and runs what has waited for that.</summary>
    public static void TutorialEnd()
    {
        Log.Info($"[Tutorial]               {CurrentID} has ended");
        StepRunner.Stop();
        State.Highlights.RestoreAll();
        (State.IsTutorialOpening, State.IsSkipDelayFindTarget) = (false, false);
        (CurHighLightGo, State.OtherHighLightGo, State.NextHighLightGo, State.Completed) = (null, null, null, null);
        SetEventsEnable(true);
        TouchEventsManager.SetUICanvaseRaycaster(true);
        SetMoveable(true);
        TouchEventsManager.CheckEventsAfterTutorialEnd();
        State.CurrentID = 0;
        UIManager.ClosePanel(Common.BeginnerGuidePanel);

        // Last, since one of them may begin the next tutorial.
        (Action? waiting, State.TutorialEndCb) = (State.TutorialEndCb, null);
        waiting?.Invoke();
    }

    /// <summary>Ends the tutorial with its step undone. The step comes again with its trigger, as it would after a restart.</summary>
    internal static void Postpone()
    {
        TutorialEnd();
        if (!IsSwitchedOff)
            State.Forced.Load();
    }

    /// <summary>Postpones a tutorial whose scene has gone, and forgets what waited for its end there.</summary>
    internal static void Abandon()
    {
        (State.TutorialEndCb, Common.IsTutorialCombo) = (null, false);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Idle);
        Postpone();
    }

    /// <summary>Moves on from the completed step, and answers whether a tutorial is still open.</summary>
    public static bool LoadNextGuide()
    {
        int id = CurrentID;
        DataAnalysis.RecordTutorialCompleted(id);
        (State.NextID, State.OtherHighLightGo) = (Table.GetNextID(id), null);
        if (id != GuideSteps.BurntDish)
            CurHighLightGo = null;
        return GuideSteps.KindOf(id) switch
        {
            TutorialType.Force => AdvanceForced(id),
            TutorialType.Optional => AdvanceWaiting(State.Optional, id),
            TutorialType.Activate => AdvanceWaiting(State.Activity, id),
            _ => false,
        };
    }

    private static bool AdvanceForced(int id)
    {
        bool goesOn = State.Forced.Advance(id);
        if (id == GuideSteps.VoyageLeavesHome || (!goesOn && Table.GetGroupID(id) == Common.PriorityGroup))
            RetireFirstVoyage();
        if (!goesOn)
            return false;
        State.CurrentID = CurrentForceID;
        CheckForceBind();
        return true;
    }

    private static bool AdvanceWaiting(Candidates candidates, int id)
    {
        State.IsTutorialOpening = false;
        candidates.Finish(id, saveToData: true, force: false);
        (Action? completed, State.Completed) = (State.Completed, null);
        completed?.Invoke();
        SettleStep(id);

        int next = NextID;
        if (next > 0)
            candidates.Continue(next);
        if (PrepareContinuation(next))
            CheckTutorial(TriggerType.FinishLastGuide, id);
        if (next == GuideSteps.ShopEnd)
            FinshedOptTutorial(next);
        return IsTutorialOpening;
    }

    /// <summary>What comes with the completion of certain steps.</summary>
    private static void SettleStep(int id)
    {
        if (id == GuideSteps.GoldTopUp && PlayerRuntimeData.PlayerGolds() < TopUpGold)
            Wallet.Pay([new(Reward.Gold, TopUpGold)]);

        int[] needless = id switch
        {
            GuideSteps.GoldTopUp => [GuideSteps.ExchangeOffer],
            GuideSteps.CurrencyExchange => [GuideSteps.CurrencyEnd],
            GuideSteps.CurrencyActivity => [GuideSteps.CurrencyHint, GuideSteps.CurrencyExchange, GuideSteps.CurrencyEnd],
            _ => [],
        };
        Array.ForEach(needless, step => FinshedOptTutorial(step));
    }

    /// <summary>False if the next step cannot be shown now.</summary>
    private static bool PrepareContinuation(int next)
    {
        if (next == GuideSteps.TakesOverTarget)
            (CurHighLightGo, State.NextHighLightGo) = (State.NextHighLightGo, null);
        if (next is GuideSteps.LaterComboBegins or GuideSteps.LaterComboEnds)
            Common.IsTutorialCombo = next == GuideSteps.LaterComboBegins;
        return (next != GuideSteps.ShopPurchase || PurchaseManager.IsInitialized)
            && (next is not (GuideSteps.ShopPurchase or GuideSteps.ShopRow or GuideSteps.ShopEnd) || CheckNetwork.Check());
    }

    /// <summary>Sets the scene for a forced step that follows another at once, and shows it.</summary>
    private static void PrepareFollower(int id)
    {
        switch (id)
        {
            case GuideSteps.SecondCustomer:
                GameLogicManager.Current?.GenerateTutorilaCustomer();
                break;
            case GuideSteps.ComboBegins or GuideSteps.ComboEnds:
                Common.IsTutorialCombo = id == GuideSteps.ComboBegins;
                break;
            case GuideSteps.BurntCake:
                FindTarget(id)?.Get<TmProductContainer>()?.SetProductBurn();
                break;
            case GuideSteps.VoyageTicket when PlayerRuntimeData.PlayerTickets() < 1:
                Wallet.Pay([new(Reward.Tickets, 1)]);
                break;
            case GuideSteps.VoyageShipButton:
                ShowAtShip(follows: false);
                return;
        }
        CheckPanelType();
    }

    private static void ShowAtShip(bool follows) =>
        ShowAfter((camera, shown) => camera.MoveToShipBtn(ShipMoveSeconds, ShipMoveSeconds, follows, shown));

    /// <summary>Shows the step when a move of the map's camera is over, or at once if there is no such move.</summary>
    private static void ShowAfter(Func<CameraHandle, Action, bool> move)
    {
        int id = CurrentID;
        if (CameraHandle.Instance is not { } camera || !move(camera, Show))
            Show();

        void Show()
        {
            if (CurrentID == id)
                CheckPanelType();
        }
    }
}
