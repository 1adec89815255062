/*
 * Lists the commands of the developers' panel, each pairing a label and a hint with an action on
 * the player's state, the scene or a manager. Short actions stand in the table as lambdas; those
 * that loop, check something first or need several calls are the private methods below it.
 * OpenForDeveloper decides whether the panel may open, and Fill adds the time left of a growth
 * package to its status line. The changes go through the same managers that hold the state, so
 * they act on the running game.
 */
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.GameAds;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Offers;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.UI;
using Harborbite.World;
using static Harborbite.Developer.DeveloperCommand;

namespace Harborbite.Developer;

/// <summary>The developers' panel, which rewrites the player's state. A subsystem adds its commands to the table here.</summary>
public sealed class DebugDlalog : DeveloperPanel
{
    /// <summary>
    /// Each read builds the list anew. A method group on an instance, such as ActivateYachtItem,
    /// fetches that instance while the list is built, whereas a lambda looks up its target when the
    /// command runs. Where a lambda uses ?. on an object that is not found, nothing happens and the
    /// text is not even parsed. IsInc: false sets an amount instead of adding to it.
    /// </summary>
    protected override IEnumerable<DeveloperCommand> Commands =>
    [
        Number("Gold", "in every city", SetGold),
        Number("Diamonds", "set to", count => PlayerRuntimeData.PlayerDiamons(count, IsInc: false)),
        Number("Tickets", "add", count => PlayerRuntimeData.PlayerTickets(count)),
        Number("Yacht gold", "add", count => PlayerRuntimeData.YachtGolds(count)),
        Switch("Fill energy", FillEnergy),
        Number("Nearly achieve", "id", id => PlayerRuntimeData.CopeAchievementDebug(id, debugType: 1)),
        Number("Offer ends in", "seconds", seconds => PlayerRuntimeData.SetNoticeGiftEndTime(seconds)),
        Number("Add item", "id", AddProp),
        Pair("Shorten item", "id-seconds", ReducePropTime),
        Pair("Upgrade restaurant", "number[-level]", ProgressCommands.UpgradeShopDevice),
        new("Camera zoom", "speed", text => Scenes.Find<CameraHandle>()?.SetZoomSpeed(float.Parse(text))),
        new("Camera smoothness", "seconds", text => Scenes.Find<CameraHandle>()?.SetMoveSmoothness(float.Parse(text))),
        new("Camera drag", "factor", text => Scenes.Find<CameraHandle>()?.SetMoveMulti(float.Parse(text))),
        new("Globe speed", "degrees a second", text => SetGlobeSpeed(float.Parse(text))),
        new("Yacht drag", "least distance", text => HomeTouchAction.OfMainCamera?.MinDistance = float.Parse(text)),
        Number("Yacht tasks", "done up to id", CompleteTask),
        Number("Yacht item", "id", YachtItemManager.Instance.ActivateYachtItem),
        Switch("Clear ad waits", ClearAdWaits),
        Flag("Trash allowed", () => PropManager.IsCanTrash, on => PropManager.IsCanTrash = on),
        Flag("Fast pass", () => Global.IsSetFastPassLv, on => Global.IsSetFastPassLv = on),
        Flag("Show memory", () => MemoryDisplay.IsOn, on => MemoryDisplay.IsOn = on),
        Flag("Offline", () => CheckNetwork.IsOffline, on => CheckNetwork.IsOffline = on),
        Switch("Reset the save", ProgressCommands.cleanSaveData) with { IsLast = true },
        Switch("Skip first tutorials", ProgressCommands.JumpBeginner) with { IsLast = true },
        Switch("Skip all tutorials", ProgressCommands.JumpAllBeginner) with { IsLast = true },
        Number("Go to city", "1 to 9", ProgressCommands.changeToSelectCity) with { IsLast = true },
        Number("Go to yacht", "floor", floor => Global.JumpSceneToHome(floor)) with { IsLast = true },
        Number("Daily reward", "day", ShowDailyReward) with { IsLast = true },
        Pair("Go to level", "level[-status]", ProgressCommands.JumpLevel) with { IsLast = true },
        Switch("Tune the level", () => UIManager.OpenPanel(nameof(LevelDebugDialog))) with { IsLast = true },
        Switch("Achievement HUD", () => Scenes.Find<HiddenTopUI>()?.HideTopUi()) with { IsLast = true },
        new DeveloperCommand("Open panel", "name", panel => UIManager.OpenIfBuilt(panel)) { IsLast = true },
        Number("Growth days", "let pass", GrowthPackageDataMgr.ChangeDayTest),
        Number("Growth days", "let pass, claimed", GrowthPackageDataMgr.ChangeDayAndReceivedTest),
        Number("Growth time", "seconds", GrowthPackageDataMgr.ChangeSecondTest),
        Number("Growth time", "seconds, claimed", GrowthPackageDataMgr.ChangeSecondAndReceivedTest),
        Switch("Growth package anew", GrowthPackageDataMgr.ResetData),
        Number("Slot result", "1 to 9, -2, -3 or 0", result => SlotMachine.Instance.Odds.ForcedSymbols = result),
        Switch("Test rewards", onGetRewards) with { IsLast = true },
        .. RaceCommands.All,
    ];

    /// <summary>What F12 does. It is the only way to the panel, and only in a program that was started for a developer.</summary>
    public static void OpenForDeveloper()
    {
        const string Name = nameof(DebugDlalog);
        // The game must be initialised and not between scenes, since the commands reach into the
        // save and the scene. The last test keeps a second press from opening the panel twice.
        if (App.Current.Options.IsDeveloper && Global.GameInitialized && !Global.IsJumpingScene && !UIManager.CheckPanelOpeningByName(Name))
            UIManager.OpenPanel(Name, NeedCtrl: false);
    }

    protected override void Fill()
    {
        base.Fill();
        // Without a growth package the status stays as base.Fill left it. The cast drops
        // fractions, so 90.7 seconds count as 90.
        if (GrowthPackageDataMgr.CheckGrowthPackageState())
            Status.Text = $"Growth package: {Common.GetActivityRemainTimeTxt((int)GrowthPackageDataMgr.LeftTime.TotalSeconds)} left";
    }

    private static void SetGold(int gold)
    {
        // Cities count from 1 and the last usable one is included: with 3 usable cities, 1, 2 and
        // 3 each get the same amount.
        for (int city = 1; city <= PlayerRuntimeData.GetUsableCity(); city++)
            PlayerRuntimeData.PlayerGolds(gold, IsInc: false, city);
    }

    private static void SetGlobeSpeed(float speed)
    {
        // The globe is looked up at each call, because it exists only in some scenes; elsewhere
        // the command just logs a warning.
        if (Scenes.Find<TheEarthCtrl>() is { } earth)
            earth.DebugEarthRotateSpeed(speed);
        else
            Log.Warning("Cannot find the Earth or the Script <TheEarthCtrl>...");
    }

    private static void FillEnergy() => PlayerRuntimeData.PlayerEnergy(Common.GetPlayerMaxEnergy());

    private static void AddProp(int id)
    {
        // An id that the booster table does not know is ignored without a message; a known one is
        // paid out as a single piece.
        if (CDManager.Table<BoosterInfoTable>().GetInfoItem(id) is not null)
            Wallet.Pay([new(id, 1)]);
    }

    private static void CompleteTask(int last)
    {
        // The limit is inclusive and compares ids, not positions: with ids 3, 5 and 8, a limit of
        // 5 finishes 3 and 5. Tasks are taken in the order of the table.
        foreach (TaskInfo task in CDManager.Table<TaskInfoTable>().Rows.Where(task => task.id <= last))
            YachtTaskManager.Instance.TaskFinalStep(task.id);
    }

    /// <summary>
    /// The id is first mapped to its base id, under which the player's entry is looked up. An end
    /// time of 1000 with 300 seconds becomes 700. Without seconds nothing is taken off, and without
    /// an entry nothing happens.
    /// </summary>
    private static void ReducePropTime(int id, int? seconds) =>
        PlayerRuntimeData.GetPropInfoFromID(PropManager.GetInfinitePropBaseID(id))?.endTime -= seconds ?? 0;

    /// <summary>Rewards of every kind that flies to a counter.</summary>
    private static void onGetRewards() =>
        Wallet.Pay([new(Reward.Gold, 1000), new(Reward.Diamonds, 10), new(Reward.Tickets, 10)], Flight.Scattered);

    private static void ClearAdWaits()
    {
        // The waits are held apart, so each has to be reset by its own call.
        PlayerRuntimeData.ClearWatchActAdsCD();
        PlayerRuntimeData.SetDoubCityMapFirstPopAdsTickes(0);
        PlayerRuntimeData.SetDoubCityMapSecondPopAdsTickes(0);
    }

    private static void ShowDailyReward(int day)
    {
        // The calendar is shown only while a main scene manager exists; otherwise the command does
        // nothing.
        if (MainSceneManager.instance is not null)
            LoginCalendar.ShowDay(day);
    }
}
