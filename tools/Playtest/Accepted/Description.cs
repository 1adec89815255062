namespace Harborbite.Playtest.Accepted;

/// <summary>What a picture of the gallery shows and plays, in words.</summary>
/// <param name="Stop">The gallery stop that it belongs to.</param>
/// <param name="Parts">By the name of a panel or of a branch of the scene, the looks of all that is seen in it.</param>
public sealed record Description(string Name, string Stop, SortedDictionary<string, Looks> Parts)
{
    /// <summary>The part that holds what is heard.</summary>
    public const string Sound = "Sound";
}
