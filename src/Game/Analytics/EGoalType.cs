namespace Harborbite.Analytics;

/// <summary>The kinds of a level's goal, under the names that events give them.</summary>
public enum EGoalType { Invalid, MISSION_MONEY, MISSION_LIKE, MISSION_DISH, MISSION_COMBO, MISSION_TIME }
