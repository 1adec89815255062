/*
 * Builds a save in which everything is finished, as valid input for the trials and as the measure
 * of what they load. Record starts from a new save and fills it from the configuration tables,
 * with City, Restaurant and the other helpers each turning rows into one kind of entry. FileOf
 * packs a record into the bytes of a file, and SaveFile does both inside a game of its own. Since
 * the content follows the tables, a new row enters the save without a change here.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Saves;

/// <summary>The largest save there is: every star, upgrade, item, lesson and piece of furniture that the tables know.</summary>
public static class FinishedPlayer
{
    /// <summary>
    /// One row counts as one star: KillTrial compares this number with the total that the game
    /// reports after loading.
    /// </summary>
    public static int Stars => CDManager.Table<LevelInfoTable>().Rows.Count;

    /// <summary>Needs a game that has loaded the tables.</summary>
    public static TmSaveData.TableItem Record()
    {
        // Fields that are not set below keep the values of a new save.
        var record = TmSaveData.TableItem.NewSave();
        foreach (var levels in CDManager.Table<LevelInfoTable>().Rows.GroupBy(level => level.cityId))
            record.PlayerWorldInfos.Add(City(levels));
        // Letters outside ASCII show whether a name survives enciphering and reading, as
        // DamageTrial compares it after loading.
        record.LocalName = "Zoë 厨师";
        record.HbAppVersion = HarborbiteGame.Version;
        // Counts the cities added above, so the loop has to come first.
        record.EnableWorldMapCity = record.PlayerWorldInfos.Count;
        record.LastActiveCity = record.EnableWorldMapCity;
        record.PlayerEnergy = 2;
        // Fixed times instead of the clock keep these fields the same from one call to the next.
        record.LastExitTime = "02/28/2027 21:30:00";
        record.LastResettingTime = "02/28/2027 21:30:00";
        record.UseSuperHeartTime = "02/28/2027 21:30:00";
        record.LastWatchAdv = "02/28/2027 21:30:00";
        // One zero for each day, so that the list has its full length.
        record.DailyRewards.IDs = [.. new int[Common.MaxSeqLoginDays]];
        record.OptionalTutorials = [.. CDManager.Table<TutorialInfoTable>().Rows.Select(step => step.id).Where(IsOptional)];
        record.CompletedTaskIDs = [.. CDManager.Table<TaskInfoTable>().Rows.Select(task => task.id)];
        record.PropInfos.PropInfoNodes = [.. CDManager.Table<BoosterInfoTable>().Rows.Select(Stock)];
        record.AchieventData.ASDNode = [.. CDManager.Table<AchievementInfoTable>().Rows.Select(Achievement)];
        record.YachtInfo.ActivatedYachtItems = [.. CDManager.Table<YachtDecoInfoTable>().Rows.Select(Furniture)];
        return record;
    }

    /// <summary>The bytes of that player's save file. Starts a game of its own, so none may be running on this thread.</summary>
    public static byte[] SaveFile() => Places.Read(() => FileOf(Record()));

    /// <summary>The bytes of a save file that holds the record.</summary>
    public static byte[] FileOf(TmSaveData.TableItem record)
    {
        // ASCII loses nothing, not even from the name, because Packet writes the enciphered text
        // as Base64.
        using var text = new StringWriter();
        new TmSaveData { SaveDataItem = record }.Packet(text);
        return System.Text.Encoding.ASCII.GetBytes(text.ToString());
    }

    /// <summary>
    /// Forced steps are left out of the list of optional ones.
    /// </summary>
    private static bool IsOptional(int step) => GuideSteps.KindOf(step) != TutorialType.Force;

    private static TmSaveData.PropInfoNode Stock(BoosterInfo item) => new() { ID = item.id, Count = 12 };

    /// <summary>Every second one is still running, which takes the most room.</summary>
    private static TmSaveData.AchievementSaveDataNode Achievement(AchievementInfo row) => row.id % 2 == 0
        ? new() { Id = row.id, Status = (int)EAchievementRuntimeStatus.EARS_Completed }
        : new() { Id = row.id, Condition = [new() { Count = 4321 }] };

    /// <summary>
    /// Three skins, all unlocked, with the middle one in use.
    /// </summary>
    private static YachtItemData Furniture(YachtDecoInfo piece) =>
        new() { Id = piece.id, Skins = [YachtItemSkinStatus.Unlocked, YachtItemSkinStatus.Using, YachtItemSkinStatus.Unlocked] };

    /// <summary>
    /// Takes the table rows of one city, of which there is at least one, so Max has something to
    /// work on. The shop is the one after the highest region, up to the limit: region 4 gives 5 if
    /// the limit allows it. Levels gets an entry for each number up to the highest level, whatever
    /// the number of rows, and Distinct makes one restaurant of all rows that share a region.
    /// </summary>
    private static TmSaveData.WorldInfo City(IGrouping<int, LevelInfo> rows) => new()
    {
        ID = rows.Key,
        Golds = 123_456,
        Keys = rows.Max(row => row.lvl),
        ShipShopId = Math.Min(rows.Max(row => row.region) + 1, Common.CanUnlockMaxShopID),
        LastEnterMaxLevel = rows.Max(row => row.lvl),
        LastPassedMaxLevel = rows.Max(row => row.lvl),
        FirstRestaurantOpened = true,
        RewardPaid = true,
        Levels = [.. Enumerable.Repeat((int)ELevelStatus.LS_Passed3, rows.Max(row => row.lvl))],
        Shops = [.. rows.Select(row => row.region).Distinct().Select(Restaurant)],
    };

    /// <summary>
    /// Gives a restaurant every machine and ingredient of its region at the highest level. A region
    /// without rows in a table gets an empty list.
    /// </summary>
    private static TmSaveData.ShopInfo Restaurant(int id)
    {
        MachineInfoTable machines = CDManager.Table<MachineInfoTable>();
        // Two numbers are in play: the save holds the device's ID, derived from the row's id,
        // while the highest level is looked up by the row's id itself.
        var devices = machines.Rows.Where(row => row.region == id).Select(row =>
            new TmSaveData.DeviceInfo { ID = MachineInfoTable.GetDeviceIDFromTableID(row.id), Level = machines.GetDeviceMaxLevel(row.id) });
        // The save knows an ingredient by the row's num, and one highest level serves for all of
        // them.
        var ingredients = CDManager.Table<IngredientInfoTable>().Rows.Where(row => row.region == id)
            .Select(row => new TmSaveData.IngredientInfo { ID = row.num, Level = Common.MaxValidIngredientLv });
        return new() { ID = id, Devices = [.. devices], Ingredients = [.. ingredients] };
    }
}
