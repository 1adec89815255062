namespace Harborbite.ConfigureTable;

/// <summary>The events that achievements count.</summary>
public enum EAchievementEventType
{
    EAET_Invalid = 0,
    EAET_SaledFoods = 1,
    EAET_FinishedLevel = 2,
    EAET_UsedIngredients = 3,
    EAET_UsableInCity = 4,
    EAET_UpgradeMachines = 5,
    EAET_UpgradeIngredients = 6,
    EAET_GetLikes = 7,
    EAET_SaledDishes = 8,
    EAET_Tasks = 9,
    EAET_Golds = 10,
    EAET_Diamons = 11,
    EAET_Combo = 12,
    EAET_UpgradeCount = 13,
    EAET_Activity = 14,
}

/// <summary>The conditions of a won level.</summary>
public enum EAchiFinLevelType
{
    EAFLT_LevelTotal = 0,
    EAFLT_AllDiffTo = 1,
    EAFLT_LevelDiff = 2,
    EAFLT_UsableMap = 3,
    EAFLT_Passed = 9,
    EAFLT_EasyTo = 11,
    EAFLT_MiddleTo = 12,
    EAFLT_DiffTo = 13,
}

/// <summary>The conditions of activities and of the highest combo.</summary>
public enum EAchievementActivityType
{
    EAAT_PepperCount = 11,
    EAAT_AppleCount = 12,
    EAAT_BananeCount = 13,
    EAAT_DrinkCount = 14,
    EAAT_MaxCombo = 21,
    EAAT_MaxComboGold = 22,
}

/// <summary>The conditions of counted upgrades.</summary>
public enum EAchievementUpgradeType
{
    EAUT_Machine = 1,
    EAUT_Ingredient = 2,
}

/// <summary>The conditions of counted likes.</summary>
public enum EAchiGetLikeType
{
    EAGLT_Global = 0,
    EAGLT_CityRestaurent = 7,
}

/// <summary>How far the player is with an achievement.</summary>
public enum EAchievementRuntimeStatus
{
    EARS_Running = 0,
    EARS_WaitNotification = 1,
    EARS_Noticing = 2,
    EARS_Completed = 3,
}
