namespace Harborbite.Save;

/// <summary>The one-time marks: "new" badges on menus and features, and things that have happened once.</summary>
public enum EGameNoticeType
{
    EGNT_All = -1,
    EGNT_Boost,
    EGNT_Achi,
    EGNT_Home,
    EGNT_Map,
    EGNT_MiniGameSlotMachine,
    EGNT_MiniGameDollMachine,
    EGNT_FirstEnterGame,
    EGNT_FirstOpenSlotMachine,
    EGNT_FirstActiveNew,
    EGNT_FirstWatchAD,
}

/// <summary>The mini games, by their bit in the save.</summary>
public enum EMiniGameType
{
    EMGT_SlotMachine,
    EMGT_DollMachine,
}
