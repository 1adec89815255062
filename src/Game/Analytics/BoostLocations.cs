namespace Harborbite.Analytics;

/// <summary>Where a booster was bought.</summary>
public enum BoostBoughtLocation { None, LEVEL_START, LEVEL_REPLAY, LEVEL_HUD, LEVEL_FAIL, LEVEL_PAUSE, STORE }

/// <summary>Where a booster was used. A use at no location counts for no task and no statistics.</summary>
public enum BoostUsedLocation { None, LEVEL_START, LEVEL_REPLAY, LEVEL_HUD, LEVEL_FAIL, LEVEL_PAUSE }
