/*
 * Decides which waiting step, if any, a report opens, and settles some steps that have lost their
 * point. Choose walks the candidates in order, stops at the first that Matches accepts, and hands
 * it to TryAdmit, which can still refuse it. Matches answers a question, while TryAdmit may finish
 * or skip steps, so it must come only after a match. A result of 0 means that nothing opens.
 */
using Harborbite.City;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Save;
using Harborbite.Tutorial.Listeners;
using Harborbite.UI;
using static Harborbite.ConfigureTable.TriggerType;

namespace Harborbite.Tutorial;

/// <summary>Which step a report opens: what each kind of trigger has to match.</summary>
internal static class StepChoice
{
    /// <summary>
    /// The only two parameters with which an EnterHomeScene report can match a step.
    /// </summary>
    public const int HomeEntered = 2, HomeEnteredWithPet = 4;

    private const int NewCityOnWorldMap = 2, ExchangeDialog = 13;
    private const float LevelMoveSeconds = 0.5f;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public static int HighestLevel => PlayerRuntimeData.PlayerCanSelectedMaxLevel();

    private static TutorialInfoTable Table => GuideSteps.Table;

    private static GuideState State => GuideState.Now;

    /// <summary>The first of the candidates that the report is meant for; 0 if there is none, or if it may not open.</summary>
    public static int Choose(List<int> candidates, Report report)
    {
        // Only the first of the key hunts is looked at, since they come in the order of their levels.
        int considered = report.Trigger == FindKey ? 1 : candidates.Count;
        // FirstOrDefault yields 0 when nothing matches, so 0 cannot serve as a step's id. If
        // TryAdmit then refuses the match, later candidates are not tried.
        int id = candidates.Take(considered).FirstOrDefault(step => Matches(step, report));
        if (id == 0)
        {
            // A hunt whose level lies behind the player is finished unseen: one for level 12 goes
            // once the highest is 15. If its level is unknown, the comparison with null is false
            // and the hunt stays.
            if (report.Trigger == FindKey && candidates is [var hunt, ..] && LevelOf(hunt)?.lvl < HighestLevel)
                BeginnerGuideManager.FinshedOptTutorial(hunt);
            return 0;
        }
        bool mayOpen = TryAdmit(id, report);
        return mayOpen ? id : 0;
    }

    /// <summary>Whether a step is meant for this report.</summary>
    public static bool Matches(int id, Report report)
    {
        int expected = Table.GetTriggerParameter(id);
        // The first arm never matches here, and the second matches whatever the parameter.
        // CustomeWaitLeft takes its number as an upper limit: an expected 5 accepts a reported 5
        // or 3, but not 6. TicketCount ignores the reported number and reads the player's tickets.
        // A kind without an arm needs equal numbers.
        return report.Trigger switch
        {
            EnterMainScene or LongPress or UnlockHome or FirstComboAnim or CheckLocalNameEmpty => false,
            FoodBurned or RewardTip or FirstMaxCombo or OrganicFoodActive or FirstTigerMachine or GoalTimeLevel or FirstExchangePanel
                or CantRefrigerate => true,
            EnterGameScene => expected == GameModeBase.CurLevelTableID,
            EnterHomeScene => (report.Parameter is HomeEntered or HomeEnteredWithPet) && expected == report.Parameter,
            FinishHomeTask => IsWaitingForFinish(expected),
            SelectLevel2and3 => report.Parameter >= (int)ELevelStatus.LS_Passed1 && expected == report.Parameter,
            TicketCount => PlayerRuntimeData.IsForceTutorialsFinished(Common.PriorityGroup)
                && expected <= PlayerRuntimeData.PlayerTickets(),
            CustomeWaitLeft => expected >= report.Parameter,
            FirstBeginYacht => HasReached(id),
            LevelUsable => IsAtHighestLevel(id) && IsOfUse(id),
            FindKey => IsAtHighestLevel(id) && PlayerRuntimeData.GetCityLevelStatus(HighestLevel) >= (int)ELevelStatus.LS_Passed1,
            ReduceEnergyInMap => ShipMoveManager.Instance is { IsStart: false } && MultiPanelCtrl.IsClear,
            FirstGetSuperHeart => expected == CDManager.Table<BoosterInfoTable>().GetType(report.Parameter),
            _ => expected == report.Parameter,
        };
    }

    /// <summary>The last word on a step that matches, with what has to be done before it opens.</summary>
    private static bool TryAdmit(int id, Report report)
    {
        switch (report.Trigger)
        {
            case FoodCooked:
                StepDisplay.FindTarget(id)?.Get<BeginnerGuideCookedListener>()?.Remove();
                // Only CookedInItsLevel depends on the level being played; other steps pass.
                return id != GuideSteps.CookedInItsLevel || GameModeBase.CurLevelTableID == report.Parameter;
            // A product already begun needs no lesson, so the step is finished unopened. If it has
            // not begun, the guard fails and the default arm admits the step.
            case FoodOrdered when TmProductManager.IsBegun(report.Parameter):
                BeginnerGuideManager.FinshedOptTutorial(id);
                return false;
            case EnterPanel when report.Parameter == ExchangeDialog:
                // Opening the exchange dialog also settles the hint that leads to it, while the
                // matched step still opens.
                BeginnerGuideManager.FinshedOptTutorial(GuideSteps.CurrencyHint);
                return true;
            case EnterPanel when report.Parameter == NewCityOnWorldMap:
                BeginnerGuideManager.FinshedOptTutorial(GuideSteps.WorldMapNewCity);
                return true;
            case ReduceEnergyInMap:
                // Comparing with true turns a missing camera's null into a refusal.
                return CameraHandle.Instance?.CheckMoveToLevel(LevelMoveSeconds) == true;
            case FindKey:
                return MainSceneManager.instance?.Guide.CheckMoveToKeyLevel(LevelMoveSeconds) == true;
            // The whole group is finished, not just this step, so its later steps do not wait for
            // a purchase that cannot happen.
            case SelectLevelPanle when id == GuideSteps.FirstUpgrade && !CanBuyFirstUpgrade():
                State.Forced.FinishGroup(id);
                return false;
            // Where home lessons have begun already, the chain jumps ahead: to VoyageBackHome with
            // furniture, otherwise to VoyageSkins. The answer is false because id is no longer the
            // step to open; CheckForceBind goes on from the new one.
            case EnterHomeScene when id == GuideSteps.VoyageBegins && !IHomeLessons.Current.IsUntouched:
                State.Forced.SkipTo(IHomeLessons.Current.HasFurniture ? GuideSteps.VoyageBackHome : GuideSteps.VoyageSkins);
                BeginnerGuideManager.CheckForceBind();
                return false;
            default:
                return true;
        }
    }

    private static bool IsOfUse(int id) => id switch
    {
        GuideSteps.ShopEntry => CheckNetwork.Check(),
        GuideSteps.CurrencyHint => !KnowsUpgrades(),
        _ => true,
    };

    /// <summary>A player who has bought it already, or has spent the gold on others, needs no lesson.</summary>
    private static bool CanBuyFirstUpgrade() =>
        Upgrade.DevicesOf(1) is [{ Level: 1 } plates, ..] && plates.CostGold <= PlayerRuntimeData.PlayerGolds();

    /// <summary>The first upgrade was bought in a lesson. Whoever has bought another knows what gold is for.</summary>
    private static bool KnowsUpgrades()
    {
        int bought = 0;
        foreach (int restaurant in Levels.GetRestaurants(PlayerRuntimeData.PlayerSelectedWorld))
        {
            // Everything starts at level 1, so level minus 1 counts its purchases: a device at
            // level 3 and an ingredient at level 2 make 2 + 1 = 3.
            bought += Upgrade.DevicesOf(restaurant).Sum(device => device.Level - 1);
            bought += Upgrade.IngredientsOf(restaurant).Sum(ingredient => ingredient.Level - 1);
        }
        // One purchase is allowed for the lesson, so 1 still answers false and 2 answers true.
        return bought > 1;
    }

    private static bool IsWaitingForFinish(int homeTask) => FeatureList.Of<IHomeLessons>().Any(home => home.IsWaitingForFinish(homeTask));

    /// <summary>
    /// Null if the step's parameter names no level; HasReached and IsAtHighestLevel then answer
    /// false.
    /// </summary>
    private static LevelInfo? LevelOf(int id) => Levels.GetLevelInfo(Table.GetTriggerParameter(id));

    /// <summary>The level can be played, or was long ago.</summary>
    private static bool HasReached(int id) => LevelOf(id) is { } level
        && (PlayerRuntimeData.PlayerSelectedWorld, HighestLevel).CompareTo((level.cityId, level.lvl)) >= 0;

    /// <summary>
    /// City and level must both agree, since a level number alone does not tell which city is
    /// meant.
    /// </summary>
    private static bool IsAtHighestLevel(int id) => PlayerRuntimeData.IsVaildLevel(HighestLevel)
        && LevelOf(id) is { } level && (level.cityId, level.lvl) == (PlayerRuntimeData.PlayerSelectedWorld, HighestLevel);
}
