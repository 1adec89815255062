namespace Harborbite.Analytics;

/// <summary>From where the player came to the shop.</summary>
public enum EShopEnterSource
{
    None,
    LEVEL_START_MENU_BOOST,
    LEVEL_REPLAY_MENU_BOOST,
    LEVEL_FAIL_MENU_BOOST,
    INGAME_HUD_BOOST,
    INGAME_PAUSE_BOOST,
    MENU_UPGRADE,
    MENU_YACHT_DECOR,
    MENU_SLOT_MACHINE,
    LEVEL_PLAY_REFILL_HEARTS,
    LEVEL_REPLAY_REFILL_HEARTS,
    HUD_HEART_REFILL_HEARTS,
    BUTTON_STORE,
    BUTTON_DIAMOND_HUD,
    AUTO_OPEN,
    BUTTON_SPECIAL_OFFE,
}

/// <summary>Which shop the player came to.</summary>
public enum EShopName { GAME_STORE, SPECIAL_OFFER_, BEGINNER_OFFER }
