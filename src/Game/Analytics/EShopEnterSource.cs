namespace Harborbite.Analytics;

/// <summary>From where the player enters the shop.</summary>
public enum EShopEnterSource { LEVEL_START_MENU_BOOST = 1, LEVEL_FAIL_MENU_BOOST = 3, INGAME_HUD_BOOST = 4, INGAME_PAUSE_BOOST = 5 }
