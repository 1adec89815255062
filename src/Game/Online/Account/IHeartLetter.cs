namespace Harborbite.Online.Account;

/// <summary>A status bar, whose letter tells of friends' hearts and requests.</summary>
public interface IHeartLetter
{
    void CheckShowTheHeartLetter();
}
