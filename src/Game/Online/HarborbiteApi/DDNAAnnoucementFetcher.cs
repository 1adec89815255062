namespace Harborbite.Online.HarborbiteApi;

/// <summary>Asks for a message to the players.</summary>
[NotYet]
public sealed class DDNAAnnoucementFetcher
{
    public bool AnnouncementAvailable => false;

    public string Heading => "";

    public string Message => "";

    public void Fetch(string decisionPoint)
    {
    }
}
