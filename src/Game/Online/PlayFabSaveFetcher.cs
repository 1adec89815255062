namespace Harborbite.Online;

/// <summary>Fetches the cloud copy of the save and restores it if it is the newer one.</summary>
[NotYet]
public sealed class PlayFabSaveFetcher
{
    public void Fetch()
    {
    }

    /// <summary>Waits for the fetch, which has to end also when no server answers.</summary>
    public IEnumerator<Wait> TryRestoreSaveFromPlayFab(bool showLoading)
    {
        yield break;
    }
}
