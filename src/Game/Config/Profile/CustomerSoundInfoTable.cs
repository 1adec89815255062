namespace Harborbite.ConfigureTable;

/// <summary>The voice of one kind of customer: a clip for each mood, or none.</summary>
public sealed class CustomerSoundInfo
{
    public int id { get; init; }
    public string? enterScene { get; init; }
    public string? satisfyingDishes { get; init; }
    public string? getAngryLeave { get; init; }
}

/// <summary>The voices of the customers.</summary>
public sealed class CustomerSoundInfoTable : ConfigTable<CustomerSoundInfo>
{
    public const string path = "Assets/Audio/Sounds/CustomerSound/{0}";

    private const int FirstVoiceId = 10000;
    private const int IdsPerKind = 10;

    public List<CustomerSoundInfo> CustomerSoundInfo => Rows;

    /// <summary>Adds each clip's path under 10000 + kind × 10 + mood, where the dictionary has none yet.</summary>
    public void AddCustomerSound(IDictionary<int, string> audioPathDict)
    {
        foreach (var row in Rows)
        {
            string?[] clips = [row.enterScene, row.satisfyingDishes, row.getAngryLeave];
            for (var mood = 1; mood <= clips.Length; mood++)
            {
                if (clips[mood - 1] is { Length: > 0 } clip)
                    audioPathDict.TryAdd(FirstVoiceId + row.id * IdsPerKind + mood, path.Replace("{0}", clip));
            }
        }
    }
}
