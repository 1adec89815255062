namespace Harborbite.Analytics;

/// <summary>The kinds of notification that the player is asked about. Their names are part of the keys of stored settings.</summary>
public enum GameNotificationType { GNT_SlotMachine = 10001, GNT_Advertising, GNT_ActiveGiftPack, GNT_ReceiveHeart, GNT_NewActivity }
