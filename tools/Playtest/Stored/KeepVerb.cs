/*
 * Runs the sample folder's two passes in turn, first writing to tests/Stored what is missing
 * there, then checking the result, and fails if a fault is left.
 */
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Stored;

/// <summary>Promises new members of the save, and of all else that is stored, to the players.</summary>
public sealed class KeepVerb : IVerb
{
    public const string VerbName = "keep";

    public string Name => VerbName;

    public string Usage => "";

    public string Summary => "Adds what is new in the save and in the game's other files to tests/Stored, which a test holds the game to.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        var samples = new SampleFolder(ProjectFolder.Find("tests", "Stored"));
        List<string> added = samples.AddNew();
        // Read only after AddNew has written its files, so that members just added are not
        // reported again as new and counted as lost.
        List<string> lost = [.. samples.Faults()];
        added.ForEach(output.WriteLine);
        lost.ForEach(output.WriteLine);
        return new Verdict(lost.Count == 0, $"{added.Count} members added, {lost.Count} lost");
    }
}
