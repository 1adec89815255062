using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.LevelUI.Loss;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Kitchen;

/// <summary>All that food and devices ask of the running level, and report to it.</summary>
public static class KitchenState
{
    /// <summary>The number under which the tutorials know food that waits to be turned.</summary>
    private const int TurnTutorial = 6031007;

    /// <summary>The level is paused, waits for the player to continue, or is over: no time passes in the kitchen.</summary>
    public static bool IsHeld =>
        GameInstance.GetGameStatus() is EGameStatus.EGSPaused or EGameStatus.EGSWaitFinish or EGameStatus.EGSFinish;

    public static bool CooksAtOnce => PropManager.IsUseCutDownCookTime;

    public static bool NothingBurns => PropManager.IsUseNoBurn;

    public static bool ForbidsBurning => !GameModeBase.IsCanBurned;

    /// <summary>
    /// Food may not burn, or not be thrown away. What comes by itself then keeps, or a minute without an order for it would lose the level.
    /// </summary>
    public static bool ForbidsWaste => ForbidsBurning || !GameModeBase.IsCanAbandon;

    public static int DeviceLevel(int number) => PlayerRuntimeData.PlayerDeviceLevel(PlayerRuntimeData.LevelRegion, number);

    public static int IngredientLevel(int number) => PlayerRuntimeData.PlayerIngredientLevel(PlayerRuntimeData.LevelRegion, number);

    /// <summary>Whether the player has come so far that an ingredient is there.</summary>
    public static bool HasIngredient(int number) =>
        GameLogicManager.Current?.CheckDeviceIngredientItemCanUse(isDevice: false, number) ?? true;

    /// <summary>Whether a tutorial wants the next drink at once. It gets one.</summary>
    public static bool TryTakeTutorialRush()
    {
        bool isWanted = BeginnerGuideManager.IsSpecial;
        BeginnerGuideManager.IsSpecial = false;
        return isWanted;
    }

    public static void AfterTutorial(Action show)
    {
        if (BeginnerGuideManager.IsTutorialOpening)
            BeginnerGuideManager.AddToTutorialEndCb(show);
        else
            show();
    }

    /// <summary>A machine has made an ingredient, or one waits to be turned.</summary>
    public static void ReportMade(int ingredient) => BeginnerGuideManager.CheckTutorial(
        TriggerType.FoodCooked, IngredientInfoTable.MakeIngredientTableID(PlayerRuntimeData.LevelRegion, ingredient));

    public static void ReportTurnDue(TmProduct item, Node slot)
    {
        ReportMade(item.IngredientGameID);

        // A kitchen that teaches its own way of turning needs no second lesson.
        if (!BeginnerGuideManager.IsTutorialOpening)
            BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, TurnTutorial, slot);
    }

    public static void ReportCooked(Node dish)
    {
        if (CooksAtOnce)
            BeginnerGuideManager.CheckTutorial(TriggerType.PropUsingInLevel, (int)EProp.EP_PropSpeed, dish);
    }

    public static void ReportBurnt(Node dish, int count = 1)
    {
        PlayerLevelData.CurBurnedCount += count;
        GameFailReasonPanel.Existing?.IngredientTarget = dish;
        BeginnerGuideManager.CheckTutorial(TriggerType.FoodBurned, target: dish);
    }

    public static void ReportThrown(Vector2 from)
    {
        if (!PropManager.IsCanTrash)
            PlayerLevelData.CurAbandonCount++;
        GameFailReasonPanel.Existing?.AbandonPos = from;
    }

    /// <summary>A dish has set off to an entry of a customer's order, and takes these seconds to arrive.</summary>
    public static void ReportHandedTo(Node entry, float seconds)
    {
        if (entry.GetAbove<Customer>() is not { } customer)
            return;
        customer.ClearChildren(entry.SiblingIndex, entry);
        customer.AwaitFood(seconds);
    }

    /// <summary>A dish has reached its customer, at a place of the world.</summary>
    public static void ShowArrival(Vector2 at)
    {
        if (!PropManager.IsUseDoubleGolds)
            return;
        Node? sparks = Assets.Load<Template>("Assets/Prefabs/Customers/FoodPs.prefab")?.Instantiate();
        sparks?.Position = at;
    }
}
