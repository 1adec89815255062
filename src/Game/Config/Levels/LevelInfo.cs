using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One level: where it is played, what it asks, what it pays and how its customers come.</summary>
public sealed class LevelInfo
{
    public int id { get; set; }

    /// <summary>The restaurant.</summary>
    [RefersTo(Referent.Restaurant)]
    public int region { get; set; }

    [RefersTo(Referent.City)]
    public int cityId { get; set; }

    /// <summary>The main level: the number on its button in the city.</summary>
    public int lvl { get; set; }

    /// <summary>The step within the main level, 1 to 3.</summary>
    public int subLvl { get; set; }

    /// <summary>0 normal, 1 hard, 2 very hard.</summary>
    public int diff { get; set; }

    /// <summary>The keys that the player must hold in the city before this main level opens.</summary>
    public int goldCardsNeeded { get; set; }

    /// <summary>Neighbouring main levels of one group form a section of the city.</summary>
    public int grindGroup { get; set; }

    public Goals goals { get; set; } = new();
    public Limits limits { get; set; } = new();
    public bool giveTips { get; set; }

    [RefersToText]
    public List<int>? hintTextId { get; set; }

    /// <summary>Above 0 the level panel may recommend an upgrade: 1 opens the devices first, 2 the ingredients.</summary>
    public int upgradeRecom { get; set; }

    public bool noBooster { get; set; }
    public Rewards rewards { get; set; } = new();
    public Orders orders { get; set; } = new();

    /// <summary>The share of players who fail the level, in percent.</summary>
    public int failureRate { get; set; }

    public int reStartMark { get; set; }

    /// <summary>A <see cref="LevelType"/>.</summary>
    public int levelType { get; set; }

    /// <summary>Festival map: the levels that follow. The first continues the main path, the second starts a side branch.</summary>
    [RefersTo(Referent.Level)]
    public List<int>? nextId { get; set; }

    public bool checkPoint { get; set; }

    [RefersTo(Referent.Package)]
    public int checkPointReward { get; set; }

    /// <summary>Festival map: the package in the gift box at this level.</summary>
    [RefersTo(Referent.Package)]
    public int treasureId { get; set; }

    /// <summary>Levels of the festival map count for no other event.</summary>
    public bool CountsForEvents => levelType != (int)LevelType.LT_ActivityMap;

    /// <summary>The kind of the first goal that is set.</summary>
    public GoalType Goal => goals switch
    {
        { gold: not 0 } => GoalType.ForGolds,
        { likes: not 0 } => GoalType.ForLikes,
        { dishes: not 0 } => GoalType.ForDishes,
        { combo: not 0 } => GoalType.ForComboGolds,
        { time: not 0 } => GoalType.ForTime,
        _ => GoalType.Undefined,
    };

    public bool HasTime() => limits.timer > 0;

    public bool IsCityLevel() => levelType == (int)LevelType.LT_Normal;

    /// <summary>A copy that may be changed, without the level's hints, section and place on the festival map.</summary>
    public static LevelInfo DeepClone(LevelInfo level)
    {
        var copy = (LevelInfo)level.MemberwiseClone();
        copy.goals = Goals.DeepClone(level.goals);
        copy.limits = Limits.DeepClone(level.limits);
        copy.rewards = Rewards.DeepClone(level.rewards);
        copy.orders = Orders.DeepClone(level.orders);
        copy.hintTextId = null;
        copy.grindGroup = 0;
        copy.reStartMark = 0;
        copy.nextId = null;
        copy.checkPoint = false;
        copy.checkPointReward = 0;
        copy.treasureId = 0;
        return copy;
    }
}
