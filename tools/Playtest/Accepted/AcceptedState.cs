using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Accepted;

/// <summary>What the game showed and played when somebody last looked it over and found it good.</summary>
public sealed class AcceptedState
{
    private const int MaxListed = 80;
    private const int MaxPictures = 3;

    private readonly DescriptionFolder folder = new(Path.Combine(ProjectFolder.Path, "tests", "Accepted"));

    public AcceptedState() => ProjectFolder.Find("content");

    /// <summary>Lists what is new, changed or gone, and answers how much that is.</summary>
    /// <param name="isDue">Whether the stop of this name was visited, so that its pictures have to be there.</param>
    public int Judge(IEnumerable<Description> present, Func<string, bool> isDue, TextWriter output)
    {
        var accepted = new AcceptedPictures(folder.Read());
        var differences = accepted.FindDifferences([.. present, ContentPrints.Take(ProjectFolder.Path)], old => isDue(old.Stop))
            .GroupBy(found => found.Difference, found => found.Picture).ToList();
        foreach (IGrouping<Difference, string> difference in differences.Take(MaxListed))
            output.WriteLine($"{Name([.. difference])}: {difference.Key}");
        if (differences.Count > MaxListed)
            output.WriteLine($"... and {differences.Count - MaxListed} more differences from the accepted state.");
        if (differences.Count > 0)
            output.WriteLine("If all of this is meant, accept it: dotnet run --project tools/Playtest -c Release -- accept");
        return differences.Count;
    }

    /// <summary>Accepts these descriptions, and keeps those of the stops that were not visited.</summary>
    public void Accept(IReadOnlyList<Description> present, HashSet<string> notVisited)
    {
        List<Description> before = notVisited.Count == 0 ? [] : folder.Read();
        List<Description> pictures = [.. before.Where(old => notVisited.Contains(old.Stop)), .. present];
        Description content = ContentPrints.Take(ProjectFolder.Path);
        content.Parts[Description.Sound] = Plays.TakeChanceSounds([.. before.Where(old => old.Name == ContentPrints.Name), .. pictures]);
        folder.Write([.. pictures, content]);
    }

    private static string Name(List<string> pictures) => string.Join(", ", pictures.Take(MaxPictures))
        + (pictures.Count > MaxPictures ? $" and {pictures.Count - MaxPictures} more" : "");
}
