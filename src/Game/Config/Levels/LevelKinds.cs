namespace Harborbite.ConfigureTable;

/// <summary>Where a level is played.</summary>
public enum LevelType
{
    LT_Normal = 0,
    LT_Tournament = 1,
    LT_ActivityMap = 2,
}

/// <summary>What a level's goal counts.</summary>
public enum GoalType
{
    Undefined = 0,
    ForGolds = 1,
    ForLikes = 2,
    ForDishes = 3,
    ForComboGolds = 4,
    ForTime = 5,
}

/// <summary>The kinds of a refreshed level.</summary>
public enum ERefreshType
{
    ERT_INVALID = 0,
    ERT_NORMAL = 1,
    ERT_Fruit = 2,
    ERT_Drink = 3,
    ERT_ACTIVITYNUM = 4,
}
