using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Save;

namespace Harborbite.Items;

/// <summary>What the screens show of a booster: its pictures, its texts, and from which level on it can be used.</summary>
public static class Booster
{
    /// <summary>The highest count that a badge shows.</summary>
    public const int MaxShown = 99;

    private const int NeverUnlocked = 0;
    private const int UnlockedFromStart = 1;

    private static BoosterInfoTable Table => CDManager.Table<BoosterInfoTable>();

    public static Sprite? Icon(int id) => Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_{id}");

    public static Sprite? BigIcon(int id) => Assets.Load<Sprite>(BigIconPath(id));

    public static string BigIconPath(int id) => $"{Common.PropItemIconPath}BigProp/prop_big_{id}";

    public static string Name(int id) => LanguageManager.Instance.GetText(Table.GetPropNameID(id));

    public static string Description(int id) => LanguageManager.Instance.GetText(Table.GetPropExplainID(id));

    /// <summary>Whether a feature lends one for the next level.</summary>
    public static bool IsLentForNextLevel(int id) => FeatureList.Of<IBoosterLender>().Any(lender => lender.IsHaveItemInTmpPackage(id));

    /// <summary>Whether one is lent for the running level and not yet used.</summary>
    public static bool IsLent(int id) => FeatureList.Of<IBoosterLender>().Any(lender => lender.IsHaveItemInLevelTmpPackage(id));

    /// <summary>Takes a lent one, which costs the player none of his own; false if there is none.</summary>
    public static bool TryUseLent(int id)
    {
        foreach (IBoosterLender lender in FeatureList.Of<IBoosterLender>())
        {
            if (lender.UseItemAtTmpPackage(id))
                return true;
        }
        return false;
    }

    /// <summary>How many the player can use in the running level.</summary>
    public static int CountInLevel(int id) => PropManager.GetPropCount(id) + (IsLent(id) ? 1 : 0);

    /// <summary>Whether the item is gold, diamonds or the like, and no booster.</summary>
    public static bool IsCurrency(int id) => (EItemType)Table.GetPropEffectType(id) == EItemType.IT_Resource;

    /// <summary>An amount as players read it: what runs for a time is counted in minutes, all else in pieces.</summary>
    public static string Amount(int id, int count) => Amount(new Reward(id, count));

    /// <inheritdoc cref="Amount(int, int)"/>
    public static string Amount(Reward offer, string sign = "x")
    {
        int seconds = Math.Max(Table.GetImmortality(offer.Item), Table.GetDurationTime(offer.Item));
        bool isTimed = seconds > 0;
        string amount = $"{ToUnit(offer.Count)}";
        if (offer.UpTo > 0)
            amount += $"-{ToUnit(offer.UpTo)}";
        return isTimed ? LanguageManager.Instance.GetText(TextIds.Minutes, amount) : sign + amount;

        long ToUnit(int count) => isTimed ? count * seconds / TimeSpan.SecondsPerMinute : count;
    }

    /// <summary>The city and main level that unlock the booster; null if no level does.</summary>
    public static (int City, int Level)? UnlockPlace(int id)
    {
        int levelId = Table.GetUsableMinLevel(id);
        if (levelId <= UnlockedFromStart)
            return null;
        int restaurant = levelId % LevelInfoTable.TableMask / LevelInfoTable.RestaurantMask;
        return (PlayerRuntimeData.GetCityFromRegion(restaurant), levelId % LevelInfoTable.RestaurantMask / LevelInfoTable.MainLevelMask);
    }

    public static bool IsUnlocked(int id)
    {
        if (UnlockPlace(id) is not { } place)
            return Table.GetUsableMinLevel(id) > NeverUnlocked;
        return PlayerRuntimeData.GetUsableCity() >= place.City && PlayerRuntimeData.PlayerPassedMaxLevel(place.City) + 1 >= place.Level;
    }

    /// <summary>The sentence that says when a locked booster can be used.</summary>
    public static string LockMessage(int id)
    {
        LanguageManager texts = LanguageManager.Instance;
        if (UnlockPlace(id) is not { } place)
            return texts.GetText(TextIds.NotAvailableYet);
        return texts.GetText(TextIds.UnlocksInCity, texts.GetCityName(place.City), place.Level);
    }
}
