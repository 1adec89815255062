/*
 * Decides which waiting tutorial step a reported event opens, and prepares that step before it is
 * shown. TryOpen takes candidates in list order: Matches compares each with the report, Admit may
 * still refuse the chosen one, Open makes it current and locks input, and Stage sets its target
 * and has it shown. The stages share GuideState through State, so their order matters. Matching a
 * step leaves the tutorial state alone, while Admit can already move the camera or finish other
 * steps.
 */
using Harborbite.City;
using Harborbite.City.LevelSelect;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.Save;
using Harborbite.Tutorial.Listeners;
using Harborbite.UI;
using static Harborbite.ConfigureTable.TriggerType;

namespace Harborbite.Tutorial;

// Which step a report opens, and what each kind of trigger does before its step is shown.
public static partial class BeginnerGuideManager
{
    private const float ShipMoveSeconds = 2, TargetMoveSeconds = 1.5f, LevelMoveSeconds = 0.5f;
    private const float LevelStartSeconds = 0.5f, ListScrollSeconds = 0.2f;
    private const float ImpatientShare = 0.25f;
    /// <summary>
    /// Values that a report's parameter can carry: these two come with EnterHomeScene, the next two
    /// with EnterPanel.
    /// </summary>
    private const int HomeEntered = 2, HomeEnteredWithPet = 4;
    private const int NewCityOnWorldMap = 2, ExchangeDialog = 13;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private static int HighestLevel => PlayerRuntimeData.PlayerCanSelectedMaxLevel();

    /// <summary>Opens the first of the candidates that the report is meant for.</summary>
    private static bool TryOpen(List<int> candidates, Report report)
    {
        // Only the first of the key hunts is looked at, since they come in the order of their levels.
        int id = candidates.Take(report.Trigger == FindKey ? 1 : candidates.Count).FirstOrDefault(step => Matches(step, report));
        // FirstOrDefault yields 0 when no candidate matches, so 0 cannot serve as a step's id.
        if (id == 0)
        {
            // A hunt for a level the player has passed by is finished, or it would stay first and
            // block those behind it. With a hunt at level 5 and a highest level of 7, this report
            // opens nothing, and the next one looks at the following hunt. A hunt whose level is
            // not found stays.
            if (report.Trigger == FindKey && candidates is [var hunt, ..] && LevelOf(hunt)?.lvl < HighestLevel)
                FinshedOptTutorial(hunt);
            return false;
        }
        // A refusal ends the search: later candidates are not tried, even if they match.
        if (!Admit(id, report))
            return false;
        // Must come before Stage, because Open stops the step runner and would cut off the delayed
        // work that Stage starts on it.
        Open(id);
        Stage(id, report);
        return true;
    }

    private static void Open(int id)
    {
        (State.CurrentID, State.IsTutorialOpening) = (id, true);
        StepRunner.Stop();
        SetTutorialInitEvents();
    }

    /// <summary>
    /// Compares the step's trigger parameter with the report's, unless the trigger has its own
    /// rule. A report made without a parameter carries 0. For CustomeWaitLeft, a step that wants 30
    /// matches reports of 30 or 20, but not 40. Triggers in the first arm open nothing through a
    /// report.
    /// </summary>
    private static bool Matches(int id, Report report)
    {
        int wanted = Table.GetTriggerParameter(id);
        return report.Trigger switch
        {
            EnterMainScene or LongPress or UnlockHome or FirstComboAnim or CheckLocalNameEmpty => false,
            FoodBurned or RewardTip or FirstMaxCombo or OrganicFoodActive or FirstTigerMachine or GoalTimeLevel or FirstExchangePanel
                or CantRefrigerate => true,
            EnterGameScene => wanted == GameModeBase.CurLevelTableID,
            EnterHomeScene => report.Parameter is HomeEntered or HomeEnteredWithPet && wanted == report.Parameter,
            FinishHomeTask => IsWaitingForFinish(wanted),
            SelectLevel2and3 => report.Parameter >= (int)ELevelStatus.LS_Passed1 && wanted == report.Parameter,
            TicketCount => PlayerRuntimeData.IsForceTutorialsFinished(Common.PriorityGroup) && wanted <= PlayerRuntimeData.PlayerTickets(),
            CustomeWaitLeft => wanted >= report.Parameter,
            LevelUsable or FirstBeginYacht => IsAtHighestLevel(id) && (id != GuideSteps.ShopEntry || CheckNetwork.Check()),
            FindKey => IsAtHighestLevel(id) && PlayerRuntimeData.GetCityLevelStatus(HighestLevel) >= (int)ELevelStatus.LS_Passed1,
            ReduceEnergyInMap => ShipMoveManager.Instance is { IsStart: false },
            FirstGetSuperHeart => wanted == CDManager.Table<BoosterInfoTable>().GetType(report.Parameter),
            _ => wanted == report.Parameter,
        };
    }

    /// <summary>The last word on a step that matches, with what has to be done before it opens.</summary>
    private static bool Admit(int id, Report report)
    {
        switch (report.Trigger)
        {
            case FoodCooked:
                FindTarget(id)?.Get<BeginnerGuideCookedListener>()?.Remove();
                return id != GuideSteps.CookedInItsLevel || GameModeBase.CurLevelTableID == report.Parameter;
            // Entering one of these panels also finishes a different optional step, which then no
            // longer waits for its own trigger.
            case EnterPanel when report.Parameter is ExchangeDialog or NewCityOnWorldMap:
                FinshedOptTutorial(report.Parameter == ExchangeDialog ? GuideSteps.CurrencyHint : GuideSteps.WorldMapNewCity);
                return true;
            case ReduceEnergyInMap:
                // Without an instance the comparison is null == true, which is false, so the step
                // stays pending for a later report. The same holds for the key hunt below.
                return CameraHandle.Instance?.CheckMoveToLevel(LevelMoveSeconds) == true;
            case FindKey:
                return MainSceneManager.instance?.CheckMoveToKeyLevel(LevelMoveSeconds) == true;
            case FirstGetSuperHeart:
                // Endless hearts also begin by themselves. On the title the step would lock the way to a scene that could show it.
                return IsInPlayScene;
            // The whole group is finished rather than just refusing the step, so that this chain
            // does not hold up the forced groups after it.
            case SelectLevelPanle when id == GuideSteps.FirstUpgrade && !CanBuyFirstUpgrade():
                State.Forced.FinishGroupOf(id);
                return false;
            default:
                return true;
        }
    }

    /// <summary>Takes the report's object as the target, gives what the step gives, and has it shown.</summary>
    private static void Stage(int id, Report report)
    {
        (TriggerType trigger, int parameter, Node? target) = report;
        // A step without an entry in Gifts yields 0, which GiveBooster takes as no gift.
        GiveBooster(id, trigger == GameFail ? RescueFor(parameter) : GuideSteps.Gifts.GetValueOrDefault(id));
        // Cases that return arrange the showing themselves, after a delay or a camera move. Those
        // that break, and triggers without a case, are shown at once by CheckPanelType.
        switch (trigger)
        {
            case EnterGameScene:
                StepRunner.Begin(ShowAtLevelStart(id));
                return;
            case TicketCount:
                ShowAtShip(follows: false);
                return;
            case FirstBeginYacht when HighestLevel > MainSceneManager.LevelsPerBlock:
                ShowAtShip(follows: true);
                return;
            // The condition covers both triggers. A CanUnlockBuilding step whose path contains a
            // slash skips this case and is shown without the camera move.
            case FirstUnlockProp or CanUnlockBuilding when target is not null && (trigger == FirstUnlockProp || !HasFullPath(id)):
                CurHighLightGo = target;
                ShowAfter((camera, shown) => camera.MoveToTarget(MiddleOf(target), TargetMoveSeconds, shown: shown));
                return;
            case EnterHomeScene when parameter == HomeEnteredWithPet && FindTarget(id) is { } pet:
                CameraHandle.Instance?.MoveToTarget(pet, TargetMoveSeconds, 0.1f);
                break;
            case FoodBurned or RewardTip or FirstMaxCombo or OrganicFoodActive or PropUsingInLevel or CustomeWaitLeft:
            // The three steps of this trigger differ in where the reported object goes: as the
            // target here, as the second lit object, or as the next one to light.
            case UnableGoToNextCooking when id == GuideSteps.TargetReported:
                CurHighLightGo = target;
                break;
            case AddFirewood:
            case UnableGoToNextCooking when id == GuideSteps.SecondTargetReported:
                State.OtherHighLightGo = target;
                break;
            case UnableGoToNextCooking when id == GuideSteps.HandsOverTarget:
                (State.IsSkipDelayFindTarget, State.NextHighLightGo) = (true, target);
                break;
            case ReduceEnergyInMap or FindKey:
                // The target is the one the camera took when Admit sent it to the level, not the
                // report's object.
                CurHighLightGo = CameraHandle.Instance?.MoveTarget;
                if (trigger == ReduceEnergyInMap)
                    UIManager.CloseMapPopups();
                break;
            case FirstGetSuperHeart or GoalTimeLevel:
                State.CurrentTextParam = parameter;
                break;
            case SelectLevelPanle when BoosterSlotIn(parameter) is { } slot:
                StepRunner.Later(ListScrollSeconds, () => Scenes.Find<LevelSelectFillInfo>()?.ResetPropContentPosition(slot));
                break;
        }
        CheckPanelType();
    }

    /// <summary>
    /// Shows the step after half a second, or after one and a half when the guests are first made
    /// impatient.
    /// </summary>
    private static IEnumerator<Wait> ShowAtLevelStart(int id)
    {
        yield return Wait.Seconds(LevelStartSeconds);
        if (GuideSteps.ImpatientGuests.Contains(id))
        {
            Scenes.FindAll<Customer>().ForEach(guest => guest.ChangeSatisfactionPercent(ImpatientShare, IsGuide: true));
            yield return Wait.Seconds(1);
        }
        yield return Wait.For(ShowPanelType(id));
    }

    /// <summary>The step is recorded with its gift, or quitting while it is open would bring both again.</summary>
    private static void GiveBooster(int step, int booster)
    {
        if (booster == 0)
            return;
        Wallet.Pay([new(booster, 1)]);
        // Without force, only steps with a roll-back value above 0 are recorded. The call also
        // takes the step off the pending list while it is still open.
        FinshedOptTutorial(step, force: true);
    }

    /// <summary>
    /// Any parameter other than 1 or 2 gives the third booster, so a GameFail step never goes
    /// without one.
    /// </summary>
    private static int RescueFor(int wayOfLosing) => wayOfLosing switch { 1 => 100301, 2 => 100302, _ => 100303 };

    /// <summary>The place in the level panel's row of a booster that is new in this level and out of sight.</summary>
    private static int? BoosterSlotIn(int levelId) => levelId switch { 10040751 => 4, 10050271 => 5, _ => null };

    /// <summary>A player who has bought it already, or has spent the gold on others, needs no lesson.</summary>
    private static bool CanBuyFirstUpgrade() =>
        Upgrade.DevicesOf(1) is [{ Level: 1 } plates, ..] && plates.CostGold <= PlayerRuntimeData.PlayerGolds();

    /// <summary>
    /// True only for a task that waits to be finished. One already completed is logged as an error
    /// and does not match.
    /// </summary>
    private static bool IsWaitingForFinish(int homeTask)
    {
        if (!YachtTaskManager.Instance.IsHadCompletedTheTask(homeTask))
            return YachtTaskManager.Instance.GetTaskStatus(homeTask) == ETaskStatus.ETS_WaitFinish;
        Log.Error($"error: had finished the task {homeTask}");
        return false;
    }

    private static bool HasFullPath(int id) => Table.GetCircleAssetPath(id)?.Contains('/') == true;

    private static LevelInfo? LevelOf(int id) => Levels.GetLevelInfo(Table.GetTriggerParameter(id));

    /// <summary>
    /// City and level must both agree: a step for level 5 of another city does not match a player
    /// whose highest level here is 5. A level missing from the table gives false.
    /// </summary>
    private static bool IsAtHighestLevel(int id) => PlayerRuntimeData.IsVaildLevel(HighestLevel)
        && LevelOf(id) is { } level && (level.cityId, level.lvl) == (PlayerRuntimeData.PlayerSelectedWorld, HighestLevel);

    private readonly record struct Report(TriggerType Trigger, int Parameter, Node? Target);
}
