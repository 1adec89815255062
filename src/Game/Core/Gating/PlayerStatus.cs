namespace Harborbite.Core.Gating;

public enum EPlayerConnectStatus { EPCS_Invaild, EPCS_Offline, EPCS_Logining, EPCS_Logined, EPCS_Num = EPCS_Logined }

public enum EPlayerGameStatus
{
    EPGS_Invaild,
    EPGS_Idle,
    EPGS_WaitCompareVersion,
    EPGS_WaitLinkFacebook,
    EPGS_WaitSendLinkFacebook,
    EPGS_WaitLoadServerData,

    /// <summary>A purchase or a server call is awaited; the back key is ignored.</summary>
    EPGS_Busyness,

    /// <summary>A tutorial step explains the screen; nothing scrolls and a level takes no taps.</summary>
    EPGS_Study,
    EPGS_Cooking,
    EPGS_Num = EPGS_Cooking,
}

/// <summary>What the player is in the middle of. Screens read it to refuse actions.</summary>
public static class PlayerStatus
{
    private static readonly PerStart<EPlayerConnectStatus> connection = new();
    private static readonly PerStart<EPlayerGameStatus> game = new();

    public static ref EPlayerConnectStatus PlayerCS => ref connection.Value;

    public static ref EPlayerGameStatus PlayerGS => ref game.Value;

    public static void ChangeConnectStatus(EPlayerConnectStatus status) => PlayerCS = status;

    public static void ChangeGameStatus(EPlayerGameStatus status) => PlayerGS = status;
}
