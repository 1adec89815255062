namespace Harborbite.Events;

/// <summary>Where the player stands in a ranked server event.</summary>
public enum ETopEventStatus
{
    ETES_Running = 1,
    ETES_Gameover,
    ETES_WaitReward,
    ETES_Rewarded,
}
