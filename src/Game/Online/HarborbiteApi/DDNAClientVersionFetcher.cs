namespace Harborbite.Online.HarborbiteApi;

/// <summary>Asks whether there is a newer version of the game, and whether this one may still be played.</summary>
[NotYet]
public sealed class DDNAClientVersionFetcher
{
    public bool IsFetching => false;

    public bool ForceUpdate => false;

    public bool UpdateAvailable => false;

    public void Fetch()
    {
    }
}
