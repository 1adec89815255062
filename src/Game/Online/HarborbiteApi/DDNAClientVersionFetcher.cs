/*
 * Asks the "CheckVersion" decision point for the oldest and newest version and compares both with
 * the running game's version whenever a property is read.
 */
using Harborbite.Core.Utilities;

namespace Harborbite.Online.HarborbiteApi;

/// <summary>Asks which versions of the game may still be played, and which is the newest.</summary>
public sealed class DDNAClientVersionFetcher
{
    private DDNASimpleMessageFetcher? fetcher;
    private EngagementMessage? reply;

    public bool IsFetching => fetcher?.IsFetching == true;

    public string? Heading => reply?.Heading;

    public string? Message => reply?.Message;

    /// <summary>
    /// Null until a reply has come, then "" if the reply names no version; ForceUpdate hands either
    /// of them to CompareVersion.
    /// </summary>
    public string? MinVersion => reply?.Parameters.GetValueOrDefault("minClientVersion", "");

    public string? MaxVersion => reply?.Parameters.GetValueOrDefault("maxClientVersion", "");

    public bool ForceUpdate => Utility.CompareVersion(MinVersion, HarborbiteGame.Version);

    /// <summary>
    /// Takes its arguments in the same order as ForceUpdate, the fetched version first.
    /// </summary>
    public bool UpdateAvailable => Utility.CompareVersion(MaxVersion, HarborbiteGame.Version);

    public void Fetch()
    {
        fetcher = new DDNASimpleMessageFetcher();
        fetcher.RequestEngagement("CheckVersion", fetched => reply = fetched);
    }
}
