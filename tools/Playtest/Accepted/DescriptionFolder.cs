/*
 * Stores picture descriptions as text files that hold only differences, and rebuilds them from
 * these. Writing works out the usual looks of each part, then goes through a stop's pictures in
 * order and writes how each part differs from its last known looks. Reading replays those changes
 * from the same start, so both directions must update the last known looks at the same moments and
 * agree on what a cleared branch takes along. Indentation carries the structure: picture, part,
 * then nested paths.
 */
namespace Harborbite.Playtest.Accepted;

/// <summary>
/// Keeps descriptions as text. What a part shows in most pictures stands once, in "parts". For each picture, "pictures" tells in what its
/// parts differ from that or, if the stop has shown them before, from how they were then.
/// </summary>
public sealed class DescriptionFolder(string folder)
{
    private const string Extension = ".txt";
    private const string Indent = "  ";
    private const string Separator = ": ";
    private const string Gone = "not there";
    private const string Self = ".";

    private string PartFolder => Path.Combine(folder, "parts");

    private string PictureFolder => Path.Combine(folder, "pictures");

    public void Write(IReadOnlyList<Description> descriptions)
    {
        Dictionary<string, Looks> usual = descriptions.SelectMany(one => one.Parts).Where(part => part.Key != Description.Sound)
            .GroupBy(part => part.Key, part => part.Value)
            .ToDictionary(part => part.Key, part => MostCommon([.. part]));
        Write(PartFolder, usual.Select(part => (part.Key, LinesOf(part.Value, depth: 0))));
        Write(PictureFolder, descriptions.GroupBy(one => one.Stop).Select(stop => (stop.Key, LinesOf(stop, usual))));
    }

    public List<Description> Read()
    {
        Dictionary<string, Looks> usual = Files(PartFolder).ToDictionary(
            file => Path.GetFileNameWithoutExtension(file), file => ApplyChanges([], File.ReadAllLines(file), depth: 0));
        return
        [
            .. Files(PictureFolder).SelectMany(file => Read(Path.GetFileNameWithoutExtension(file), File.ReadAllLines(file), usual)),
        ];
    }

    private static string[] Files(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, $"*{Extension}") : [];

    private static void Write(string folder, IEnumerable<(string Name, IEnumerable<string> Lines)> files)
    {
        Directory.CreateDirectory(folder);
        // Files of parts or stops that have since gone would otherwise be read back with the new
        // ones.
        Array.ForEach(Files(folder), File.Delete);
        foreach ((string name, IEnumerable<string> lines) in files)
            File.WriteAllText(Path.Combine(folder, name + Extension), string.Concat(lines.Select(line => line + '\n')));
    }

    /// <summary>
    /// A look needs a strict majority among the pictures that have the part: of four, three must
    /// agree. Two looks of one path cannot both pass, so no path comes twice; one without a
    /// majority is left for the pictures to tell.
    /// </summary>
    private static Looks MostCommon(IReadOnlyCollection<Looks> pictures) => new(
        from look in pictures.SelectMany(looks => looks)
        group look by look into same
        where same.Count() * 2 > pictures.Count
        select same.Key);

    private static IEnumerable<string> LinesOf(IEnumerable<Description> stop, Dictionary<string, Looks> usual)
    {
        // A copy, so that what one stop shows does not become the starting point of the next.
        var last = new Dictionary<string, Looks>(usual);
        foreach (Description description in stop)
        {
            yield return description.Name;
            foreach ((string part, Looks looks) in description.Parts)
            {
                // Written even if nothing has changed, because this line tells the reader that the
                // picture has the part.
                yield return Indent + part;
                foreach (string line in LinesOf(Changes(last.GetValueOrDefault(part) ?? [], looks), depth: 2))
                    yield return line;
                // Sound has no usual looks and is not remembered here, so it is compared with
                // nothing and written in full for each picture.
                if (part != Description.Sound)
                    last[part] = looks;
            }
        }
    }

    /// <summary>What turns the looks before into those after. An object that is gone or left to chance takes all below it along.</summary>
    private static Looks Changes(Looks before, Looks after)
    {
        var changes = new Looks();
        string? cleared = null;
        foreach (string path in new Looks([.. before, .. after]).Keys)
        {
            // The reader drops the whole cleared branch, so what survives in it is written again
            // even if unchanged: if A goes but A/B stays, A is marked as gone and A/B follows with
            // its look. This needs the tree order, in which A comes before A/B.
            bool isCleared = cleared is not null && Looks.IsWithin(path, cleared);
            string? look = after.GetValueOrDefault(path);
            if (look == (isCleared ? null : before.GetValueOrDefault(path)))
                continue;
            if (look is null)
            {
                cleared = TopOfGone(path, after);
                changes[cleared] = Gone;
                continue;
            }
            changes[path] = look;
            // Inside a cleared branch the wider mark has to stay, or siblings further on would be
            // compared with looks that the reader has already dropped.
            if (look == Looks.ByChance && !isCleared)
                cleared = path;
        }
        return changes;
    }

    /// <summary>The highest branch around an object of which nothing is left.</summary>
    private static string TopOfGone(string path, Looks after)
    {
        string top = path;
        string above = Looks.ParentOf(path);
        // With A/B/C and A/B/D gone and A/E left, this climbs from A/B/C to A/B and stops there,
        // so one line covers both.
        while (above != "" && !after.Keys.Any(left => Looks.IsWithin(left, above)))
        {
            top = above;
            above = Looks.ParentOf(above);
        }
        return top;
    }

    /// <summary>Each look on a line of its own. What looks have in common of their paths stands above them.</summary>
    private static IEnumerable<string> LinesOf(IEnumerable<KeyValuePair<string, string>> looks, int depth, string above = "")
    {
        foreach (var branch in looks.GroupBy(look => Looks.NextBelow(above, look.Key)))
        {
            string top = CommonPath([.. branch.Select(look => look.Key)], branch.Key);
            KeyValuePair<string, string> first = branch.First();
            // Relies on the tree order: an object with a look of its own comes first in its
            // branch.
            bool hasLook = first.Key == top;
            yield return string.Concat(Enumerable.Repeat(Indent, depth)) + NameBelow(above, top) + (hasLook ? Separator + first.Value : "");
            foreach (string line in LinesOf(branch.Skip(hasLook ? 1 : 0), depth + 1, top))
                yield return line;
        }
    }

    /// <summary>The longest path that all of these lie in or are.</summary>
    /// <param name="common">A path that they are known to have in common.</param>
    private static string CommonPath(List<string> paths, string common)
    {
        // Starting from A, the paths A/B/C and A/B/D lead to A/B, where they part. A single path
        // is followed to its end and so takes one line.
        while (!paths.Contains(common))
        {
            List<string> branches = [.. paths.Select(path => Looks.NextBelow(common, path)).Distinct()];
            if (branches.Count > 1)
                break;
            common = branches[0];
        }
        return common;
    }

    private static string NameBelow(string above, string path)
    {
        if (path == "")
            return Self;
        return above == "" ? path : path[(above.Length + 1)..];
    }

    private static IEnumerable<Description> Read(string stop, string[] lines, Dictionary<string, Looks> usual)
    {
        var last = new Dictionary<string, Looks>(usual);
        int index = 0;
        while (index < lines.Length)
        {
            var description = new Description(lines[index], stop, new(StringComparer.Ordinal));
            index++;
            while (index < lines.Length && DepthOf(lines[index]) == 1)
            {
                string part = lines[index].Trim();
                string[] changes = [.. lines.Skip(index + 1).TakeWhile(line => DepthOf(line) > 1)];
                index += 1 + changes.Length;
                Looks looks = ApplyChanges(last.GetValueOrDefault(part) ?? [], changes, depth: 2);
                description.Parts[part] = looks;
                if (part != Description.Sound)
                    last[part] = looks;
            }
            yield return description;
        }
    }

    private static Looks ApplyChanges(Looks before, string[] lines, int depth)
    {
        // The looks before may still belong to an earlier picture or to the usual ones, so the
        // changes go into a copy.
        var looks = new Looks(before);
        List<string> above = [];
        foreach (string line in lines)
        {
            int level = DepthOf(line) - depth;
            // Keeps only the ancestors of this line. A line indented more than one step deeper
            // than the one before makes the count negative, which throws.
            above.RemoveRange(level, above.Count - level);
            string[] words = line.TrimStart().Split(Separator, 2);
            string name = words[0] == Self ? "" : words[0];
            string path = above is [.., { Length: > 0 } parent] ? $"{parent}/{name}" : name;
            above.Add(path);
            if (words.Length == 1)
                continue;
            string look = words[1];
            // Has to clear in the same cases as Changes does. What survives in the branch comes on
            // later lines and is put back.
            if (look is Gone or Looks.ByChance)
                looks.RemoveBranch(path);
            if (look != Gone)
                looks[path] = look;
        }
        return looks;
    }

    private static int DepthOf(string line) => (line.Length - line.TrimStart().Length) / Indent.Length;
}
