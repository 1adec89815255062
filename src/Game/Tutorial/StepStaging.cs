/*
 * Prepares the scene for a tutorial step before its panel appears. Stage serves a step opened by a
 * report: it pays the booster first, then picks by trigger what to highlight and whether to move
 * the camera. PrepareFollower does such work by step id, without a report. Both normally end in
 * StepDisplay, at once or later from a routine or a camera callback. Choices are passed on through
 * the shared GuideState, which is written before CheckPanelType is called.
 */
using Harborbite.City;
using Harborbite.City.LevelSelect;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Save;
using Harborbite.UI;
using static Harborbite.ConfigureTable.TriggerType;

namespace Harborbite.Tutorial;

/// <summary>Sets the scene for a step that has opened: its target, its gift, the move of the camera. Then it has the step shown.</summary>
internal static class StepStaging
{
    private const float ShipMoveSeconds = 2, TargetMoveSeconds = 1.5f;
    private const float LevelStartSeconds = 0.5f, ListScrollSeconds = 0.2f;
    private const float ImpatientShare = 0.25f;

    private static TutorialInfoTable Table => GuideSteps.Table;

    private static GuideState State => GuideState.Now;

    /// <summary>Takes the report's object as the target, gives what the step gives, and has it shown.</summary>
    public static void Stage(int id, Report report)
    {
        (TriggerType trigger, int parameter, Node? target) = report;
        // For a lost level the report's parameter is the way of losing and picks the booster.
        // Other triggers look the step up in Gifts, where a missing id yields 0, meaning no gift.
        int booster = trigger == GameFail ? RescueFor(parameter) : GuideSteps.Gifts.GetValueOrDefault(id);
        GiveBooster(id, booster);
        // Branches that return have handed the showing to a helper. Those that break, and reports
        // that match no case, go on to CheckPanelType below.
        switch (trigger)
        {
            case EnterGameScene:
                StepRunner.Begin(ShowAtLevelStart(id));
                return;
            case TicketCount:
                ShowAtShip(follows: false);
                return;
            case FirstBeginYacht when StepChoice.HighestLevel > LevelInfoTable.LevelsPerBlock:
                ShowAtShip(follows: true);
                return;
            // Each guard belongs to its own label. A report that fails it matches no case, so the
            // step shows at once and State.Target stays as it was.
            case FirstUnlockProp when target is not null:
            case CanUnlockBuilding when target is not null && !HasFullPath(id):
                State.Target = target;
                ShowAfter((camera, shown) => camera.MoveToTarget(StepDisplay.MiddleOf(target), TargetMoveSeconds, shown: shown));
                return;
            case EnterHomeScene when parameter == StepChoice.HomeEnteredWithPet && StepDisplay.FindTarget(id) is { } pet:
                // Unlike the moves made through ShowAfter, this one is not waited for: the step is
                // shown while the camera may still be travelling.
                CameraHandle.Instance?.MoveToTarget(pet, TargetMoveSeconds, 0.1f);
                break;
            case FoodCooked or FoodBurned or RewardTip or FirstMaxCombo or OrganicFoodActive or PropUsingInLevel or CustomeWaitLeft:
            // The id test covers this label only. UnableGoToNextCooking has three cases told apart
            // by step id; any other id leaves the highlight state untouched.
            case UnableGoToNextCooking when id == GuideSteps.TargetReported:
                State.Target = target;
                break;
            case AddFirewood:
            case UnableGoToNextCooking when GuideSteps.SecondTargetReported.Contains(id):
                State.OtherHighLightGo = target;
                break;
            case UnableGoToNextCooking when id == GuideSteps.HandsOverTarget:
                State.IsSkipDelayFindTarget = true;
                State.NextHighLightGo = target;
                break;
            case ReduceEnergyInMap:
                State.Target = CameraHandle.Instance?.MoveTarget;
                UIManager.CloseMapPopups();
                break;
            case FindKey:
                State.Target = CameraHandle.Instance?.MoveTarget;
                break;
            case FirstGetSuperHeart or GoalTimeLevel:
                State.CurrentTextParam = parameter;
                break;
            case SelectLevelPanle when CDManager.Table<BoosterInfoTable>().GetItemFromUnlockLevel(parameter) is { } gift:
                // The step does not wait for this. The list is looked up when the delay ends, and
                // nothing is scrolled if none is found.
                StepRunner.Later(ListScrollSeconds, () => Scenes.Find<LevelSelectFillInfo>()?.ShowBooster(gift.id));
                break;
        }
        StepDisplay.CheckPanelType();
    }

    /// <summary>Sets the scene for a forced step that follows another at once, and shows it.</summary>
    public static void PrepareFollower(int id)
    {
        switch (id)
        {
            case GuideSteps.SecondCustomer:
                GameLogicManager.Current?.Arrivals.GenerateTutorilaCustomer();
                break;
            case GuideSteps.ComboBegins:
                Common.IsTutorialCombo = true;
                break;
            case GuideSteps.ComboEnds:
                Common.IsTutorialCombo = false;
                break;
            // A player who already holds a ticket matches no case and is paid nothing, but the
            // step is still shown.
            case GuideSteps.VoyageTicket when PlayerRuntimeData.PlayerTickets() < 1:
                Wallet.Pay([new(Reward.Tickets, 1)]);
                break;
            case GuideSteps.LeavesUpgrades:
                StepRunner.Begin(LeadOutOfUpgrades(id));
                return;
            case GuideSteps.VoyageShipButton:
                ShowAtShip(follows: false);
                return;
        }
        StepDisplay.CheckPanelType();
    }

    private static IEnumerator<Wait> ShowAtLevelStart(int id)
    {
        yield return Wait.Seconds(LevelStartSeconds);
        if (GuideSteps.ImpatientGuests.Contains(id))
        {
            foreach (Customer guest in Scenes.FindAll<Customer>())
                guest.ChangeSatisfactionPercent(ImpatientShare, IsGuide: true);
            yield return Wait.Seconds(1);
        }
        yield return Wait.For(StepDisplay.ShowPanelType(id));
    }

    /// <summary>A player who can pay for the next upgrade too is left alone with the shelves.</summary>
    private static IEnumerator<Wait> LeadOutOfUpgrades(int id)
    {
        // The click that ended the last step has yet to buy something.
        yield return Wait.Frame;
        if (Upgrade.DevicesOf(1).Concat(Upgrade.IngredientsOf(1)).Any(upgrade => upgrade.IsInReach))
            BeginnerGuideManager.ClickWinBtnHandle();
        else
            yield return Wait.For(StepDisplay.ShowPanelType(id));
    }

    private static void ShowAtShip(bool follows)
    {
        // This can only set the flag: a call with follows false leaves an earlier hold in place.
        State.HoldsCamera |= follows;
        ShowAfter((camera, shown) => camera.MoveToShipBtn(ShipMoveSeconds, ShipMoveSeconds, follows, shown));
    }

    /// <summary>Shows the step when a move of the map's camera is over, or at once if there is no such move.</summary>
    private static void ShowAfter(Func<CameraHandle, Action, bool> move)
    {
        // Remembered so that a camera move ending after another step has become current shows
        // nothing.
        int id = State.CurrentID;
        // A missing camera counts as no move. A move that returns false must not call Show itself,
        // or the step would be shown twice.
        bool isMoving = CameraHandle.Instance is { } camera && move(camera, Show);
        if (!isMoving)
            Show();

        void Show()
        {
            if (State.CurrentID == id)
                StepDisplay.CheckPanelType();
        }
    }

    /// <summary>The step is recorded with its gift, or quitting while it is open would bring both again.</summary>
    private static void GiveBooster(int step, int booster)
    {
        if (booster == 0)
            return;
        Wallet.Pay([new(booster, 1)]);
        BeginnerGuideManager.FinshedOptTutorial(step, force: true);
    }

    /// <summary>
    /// Way 2 gives 100302, while 0, 3 or any other value gives 100303. The result is never 0, so
    /// GiveBooster always pays for a lost level.
    /// </summary>
    private static int RescueFor(int wayOfLosing) => wayOfLosing switch { 1 => 100301, 2 => 100302, _ => 100303 };

    /// <summary>
    /// A null path counts as not full. "a/b" is full and makes Stage skip the camera move; "b" is
    /// not.
    /// </summary>
    private static bool HasFullPath(int id) => Table.GetCircleAssetPath(id)?.Contains('/') == true;
}
