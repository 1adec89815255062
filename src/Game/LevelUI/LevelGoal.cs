/*
 * Turns the running level's settings in GameModeBase into what the screens show. LevelGoal.Current
 * pairs the chosen demand with its progress from PlayerLevelData, while Prohibition.InForce lists
 * the rules whose permission flag is off. Icon names link the two types to LimitItem, which picks
 * its sentence by them and finds a rule again through Named.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Level;

namespace Harborbite.LevelUI;

/// <summary>The goal of the running level as the screens show it: its icon, how much is asked and how much is reached.</summary>
internal readonly record struct LevelGoal(Sprite? Icon, int Amount, int Reached)
{
    private const string Icons = "UI/Icons/RoomTarget/";

    /// <summary>
    /// Null for a kind that FruitIcons does not list, such as 9; the goal then keeps its amount but
    /// has no picture.
    /// </summary>
    private static Sprite? FruitIcon => FruitIcons.PathOf(GameModeBase.DemandFuritType) is { } path ? Assets.Load<Sprite>(path) : null;

    /// <summary>
    /// Built anew on each read, so Reached is a snapshot. The first demand that is not 0 wins: with
    /// DemandGold 500 and DemandGood 3, only the gold shows.
    /// </summary>
    public static LevelGoal Current
    {
        get
        {
            if (GameModeBase.DemandGold != 0)
                return Of($"{RunningLevel.Info.cityId}", GameModeBase.DemandGold, PlayerLevelData.GetGameSceneTotalGolds());
            if (GameModeBase.DemandGood != 0)
                return Of("target_good", GameModeBase.DemandGood, PlayerLevelData.CurGoodCount);
            if (GameModeBase.DemandProduct != 0)
                return Of("target_product", GameModeBase.DemandProduct, PlayerLevelData.CurProductCount);
            if (GameModeBase.DemandFuritCount != 0)
                return new LevelGoal(FruitIcon, GameModeBase.DemandFuritCount, PlayerLevelData.CurFurintCount);
            if (GameModeBase.DemandComboGolds != 0)
                return Of("target_combocoin", GameModeBase.DemandComboGolds, PlayerLevelData.GetGameSceneComboGolds());
            // The cast drops the fraction, so 12.9 kept seconds count as 12.
            if (GameModeBase.GoalTime != 0)
                return Of("target_time", GameModeBase.GoalTime, (int)PlayerLevelData.KeepGoalTime);
            // The fallback is not tested for 0, so a level without any demand gets this icon with
            // an amount of 0.
            return Of("target_combo", GameModeBase.DemandMaxCombo, PlayerLevelData.CurMaxCombo);
        }
    }

    private static LevelGoal Of(string icon, int amount, int reached) =>
        new(Assets.Load<Sprite>(Icons + icon), amount, reached);
}

/// <summary>Something that a level forbids, with its icon and the sentence that explains it.</summary>
internal sealed record Prohibition(string IconName, int TextKey)
{
    public static Prohibition NoTrash => new("bunengrengdiao", TextIds.RuleNoTrash);

    public static Prohibition NoBurning => new("bunengzuohu", TextIds.RuleNoBurning);

    public static Prohibition NoLeaving => new("bunengshiquguke", TextIds.RuleNoLeaving);

    public string IconPath => $"UI/Icons/LimitIcon/{IconName}";

    public Sprite? Icon => Assets.Load<Sprite>(IconPath);

    public static Prohibition? Named(string iconName) =>
        new[] { NoTrash, NoBurning, NoLeaving }.FirstOrDefault(rule => rule.IconName == iconName);

    /// <summary>
    /// Runs lazily: each flag is read only when the caller's loop reaches it.
    /// </summary>
    public static IEnumerable<Prohibition> InForce()
    {
        if (!GameModeBase.IsCanAbandon)
            yield return NoTrash;
        if (!GameModeBase.IsCanBurned)
            yield return NoBurning;
        if (!GameModeBase.IsCanLastCustomer)
            yield return NoLeaving;
    }
}
