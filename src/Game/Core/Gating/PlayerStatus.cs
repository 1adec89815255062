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

/// <summary>
/// What the player is in the middle of. Screens read it to refuse actions. Whoever brings a status holds it, and it ends with him.
/// </summary>
public static class PlayerStatus
{
    private static readonly PerStart<EPlayerConnectStatus> connection = new();
    private static readonly PerStart<List<(Remembered<Component> Holder, EPlayerGameStatus Status)>> held = new(() => []);

    public static EPlayerConnectStatus PlayerCS { get => connection.Value; private set => connection.Value = value; }

    /// <summary>The status that was taken last and is still held.</summary>
    public static EPlayerGameStatus PlayerGS
    {
        get
        {
            // Dropped for good: a panel that closed and opens again does not bring its status back.
            held.Value.RemoveAll(HasEnded);
            return held.Value.Count > 0 ? held.Value[^1].Status : EPlayerGameStatus.EPGS_Idle;
        }
    }

    public static void ChangeConnectStatus(EPlayerConnectStatus status) => PlayerCS = status;

    /// <summary>Gives the player a status, until the holder brings another, closes or is gone. Idle ends the holder's.</summary>
    public static void ChangeGameStatus(EPlayerGameStatus status, Component holder)
    {
        held.Value.RemoveAll(hold => hold.Holder.Target == holder || HasEnded(hold));
        if (status != EPlayerGameStatus.EPGS_Idle)
            held.Value.Add((new(holder), status));
    }

    public static bool Holds(Component holder) => held.Value.Exists(hold => hold.Holder.Target == holder);

    /// <summary>Ends a status for whoever holds it, as when what was awaited has come.</summary>
    public static void End(EPlayerGameStatus status) => held.Value.RemoveAll(hold => hold.Status == status);

    private static bool HasEnded((Remembered<Component> Holder, EPlayerGameStatus Status) hold) => Held.IsGone(hold.Holder.Target);
}
