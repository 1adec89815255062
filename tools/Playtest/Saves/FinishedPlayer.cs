using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>The largest save there is: every star, upgrade, tutorial and piece of furniture. Made without the tables.</summary>
public static class FinishedPlayer
{
    private const int Achievements = 400;
    private const int FurnitureCount = 250;
    private const int DevicesPerRestaurant = 8;
    private const int IngredientsPerRestaurant = 13;

    private static readonly (int Levels, int Restaurants)[] Cities =
        [(90, 4), (90, 3), (90, 3), (90, 3), (100, 4), (90, 4), (90, 4), (90, 4), (90, 1)];

    public static int Stars => Cities.Sum(city => city.Levels) * Common.PerLevelMaxStatus;

    public static TmSaveData.TableItem Record()
    {
        var record = TmSaveData.TableItem.NewSave();
        record.LocalName = "Zoë 厨师";
        record.HbAppVersion = HarborbiteGame.Version;
        record.LastActiveCity = record.EnableWorldMapCity = Cities.Length;
        record.PlayerEnergy = 2;
        record.LastExitTime = record.LastResettingTime = record.UseSuperHeartTime = record.LastWatchAdv = "02/28/2027 21:30:00";
        record.DailyRewards.IDs = [.. new int[Common.MaxSeqLoginDays]];
        record.OptionalTutorials = [.. Enumerable.Range(2001, 100)];
        record.CompletedTaskIDs = [.. Enumerable.Range(7_000_000, FurnitureCount)];
        record.PropInfos.PropInfoNodes =
            [.. Enumerable.Range(100_101, 40).Select(id => new TmSaveData.PropInfoNode { ID = id, Count = 12 })];
        record.AchieventData.ASDNode = [.. Enumerable.Range(900_000, Achievements).Select(Achievement)];
        record.YachtInfo.ActivatedYachtItems = [.. record.CompletedTaskIDs.Select(Furniture)];

        var firstRestaurant = 1;
        foreach (var (levels, restaurants) in Cities)
        {
            record.PlayerWorldInfos.Add(new()
            {
                ID = record.PlayerWorldInfos.Count + 1,
                Golds = 123_456,
                Keys = levels,
                Levels = [.. Enumerable.Repeat((int)ELevelStatus.LS_Passed3, levels)],
                Shops = [.. Enumerable.Range(firstRestaurant, restaurants).Select(Restaurant)],
            });
            firstRestaurant += restaurants;
        }
        return record;
    }

    /// <summary>The bytes of a save file that holds the record.</summary>
    public static byte[] FileOf(TmSaveData.TableItem record)
    {
        using var text = new StringWriter();
        new TmSaveData { SaveDataItem = record }.Packet(text);
        return System.Text.Encoding.ASCII.GetBytes(text.ToString());
    }

    /// <summary>Every second one is still running, which takes the most room.</summary>
    private static TmSaveData.AchievementSaveDataNode Achievement(int id) => id % 2 == 0
        ? new() { Id = id, Status = (int)EAchievementRuntimeStatus.EARS_Completed }
        : new() { Id = id, Condition = [new() { Count = 4321 }] };

    private static YachtItemData Furniture(int id) =>
        new() { Id = id, Skins = [YachtItemSkinStatus.Unlocked, YachtItemSkinStatus.Using, YachtItemSkinStatus.Unlocked] };

    private static TmSaveData.ShopInfo Restaurant(int id) => new()
    {
        ID = id,
        Devices = Upgraded<TmSaveData.DeviceInfo>(DevicesPerRestaurant),
        Ingredients = Upgraded<TmSaveData.IngredientInfo>(IngredientsPerRestaurant),
    };

    private static List<T> Upgraded<T>(int count)
        where T : TmSaveData.UpgradeInfo, new() =>
        [.. Enumerable.Range(1, count).Select(number => new T { ID = number, Level = Common.MaxVaildDeviceLv })];
}
