using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>Decides what to upgrade before a level, and buys it on the upgrade panel.</summary>
public sealed class Shopper(GameDriver game, Diary diary)
{
    /// <summary>
    /// The next step to buy: the earliest that is recommended by now and can be paid for. Only a kitchen that lacks none buys ahead, and
    /// then saves up for the next that will be. Diamonds are never saved up for.
    /// </summary>
    public static Upgrade? FindNext(LevelInfo level)
    {
        List<Upgrade> steps =
            [.. OnSale(level).Where(step => step.CostDiamond <= PlayerRuntimeData.PlayerDiamons()).OrderBy(RecommendedFrom)];
        List<Upgrade> recommended = steps.FindAll(step => RecommendedFrom(step) <= level.lvl);
        IEnumerable<Upgrade> wanted = recommended is [] ? steps.Take(1) : recommended;
        return wanted.FirstOrDefault(step => step.CostGold <= PlayerRuntimeData.PlayerGolds());
    }

    /// <summary>How many steps the kitchen lacks of those that are recommended by this level.</summary>
    public static int StepsBehind(LevelInfo level) =>
        OnSale(level).Sum(upgrade =>
            upgrade.Row.recomLevels.Take(upgrade.MaxLevel - 1).Skip(upgrade.Level - 1).Count(from => from <= level.lvl));

    /// <summary>Whether a step that is recommended by this level waits for nothing but gold.</summary>
    public static bool LacksGold(LevelInfo level) => FindNext(level) is null
        && OnSale(level).Any(upgrade => RecommendedFrom(upgrade) <= level.lvl && upgrade.CostDiamond <= PlayerRuntimeData.PlayerDiamons());

    /// <summary>Buys one step, beginning and ending on the open upgrade panel.</summary>
    public void Buy(Upgrade upgrade)
    {
        string kind = upgrade.IsDevice ? "Device" : "Ingredient";
        int before = upgrade.Level;
        int price = upgrade.CostGold;
        if (!game.IsShown($"{kind}Toggle/{kind}Group"))
            game.TapAndSettle($"{kind}Toggle");
        game.TapAndSettle($"{kind}_{upgrade.Number}/UpgradableObject");
        game.TapAndSettle($"{Common.EnterUpgradePanel}/BG/GoldUpgradeBtn");
        if (upgrade.Level != before + 1)
            throw game.Failure($"{kind} {upgrade.Number} was not upgraded.");
        diary.NoteSpent(price);
    }

    private static IEnumerable<Upgrade> OnSale(LevelInfo level) =>
        Upgrade.DevicesOf(level.region).Concat(Upgrade.IngredientsOf(level.region)).Where(upgrade => !upgrade.IsLocked && !upgrade.IsAtMax);

    private static int RecommendedFrom(Upgrade upgrade) => upgrade.Row.recomLevels[upgrade.Level - 1];
}
