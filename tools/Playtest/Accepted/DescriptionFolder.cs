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
    private const string Itself = ".";

    private string PartFolder => Path.Combine(folder, "parts");

    private string PictureFolder => Path.Combine(folder, "pictures");

    public void Write(IReadOnlyList<Description> descriptions)
    {
        Dictionary<string, Looks> usual = descriptions.SelectMany(one => one.Parts).Where(part => part.Key != Description.Sound)
            .GroupBy(part => part.Key, part => part.Value)
            .ToDictionary(part => part.Key, part => UsualOf([.. part]));
        Write(PartFolder, usual.Select(part => (part.Key, LinesOf(part.Value, depth: 0))));
        Write(PictureFolder, descriptions.GroupBy(one => one.Stop).Select(stop => (stop.Key, LinesOf(stop, new(usual)))));
    }

    public List<Description> Read()
    {
        Dictionary<string, Looks> usual = Files(PartFolder).ToDictionary(
            file => Path.GetFileNameWithoutExtension(file), file => Change([], File.ReadAllLines(file), depth: 0));
        return
        [
            .. Files(PictureFolder)
                .SelectMany(file => Read(Path.GetFileNameWithoutExtension(file), File.ReadAllLines(file), new(usual))),
        ];
    }

    private static string[] Files(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, $"*{Extension}") : [];

    private static void Write(string folder, IEnumerable<(string Name, IEnumerable<string> Lines)> files)
    {
        Directory.CreateDirectory(folder);
        Array.ForEach(Files(folder), File.Delete);
        foreach ((string name, IEnumerable<string> lines) in files)
            File.WriteAllText(Path.Combine(folder, name + Extension), string.Concat(lines.Select(line => line + '\n')));
    }

    private static Looks UsualOf(IReadOnlyCollection<Looks> pictures) => new(
        from look in pictures.SelectMany(looks => looks)
        group look by look into same
        where same.Count() * 2 > pictures.Count
        select same.Key);

    /// <param name="last">How each part looked when it was last described; is kept up to date.</param>
    private static IEnumerable<string> LinesOf(IEnumerable<Description> stop, Dictionary<string, Looks> last)
    {
        foreach (Description description in stop)
        {
            yield return description.Name;
            foreach ((string part, Looks looks) in description.Parts)
            {
                yield return Indent + part;
                foreach (string line in LinesOf(Changes(last.GetValueOrDefault(part) ?? [], looks), depth: 2))
                    yield return line;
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
            bool isCleared = cleared is not null && Looks.IsWithin(path, cleared);
            string? look = after.GetValueOrDefault(path);
            if (look == (isCleared ? null : before.GetValueOrDefault(path)))
                continue;
            if (look is null)
                changes[cleared = TopOfGone(path, after)] = Gone;
            else
                changes[path] = look;
            if (look == Looks.ByChance && !isCleared)
                cleared = path;
        }
        return changes;
    }

    /// <summary>The highest branch around an object of which nothing is left.</summary>
    private static string TopOfGone(string path, Looks after)
    {
        while (path.LastIndexOf('/') is > 0 and var end && !after.Keys.Any(left => Looks.IsWithin(left, path[..end])))
            path = path[..end];
        return path;
    }

    /// <summary>Each look on a line of its own. What looks have in common of their paths stands above them.</summary>
    private static IEnumerable<string> LinesOf(IEnumerable<KeyValuePair<string, string>> looks, int depth, string above = "")
    {
        foreach (var branch in looks.GroupBy(look => Looks.NextBelow(above, look.Key)))
        {
            string top = branch.Key;
            while (branch.First().Key != top && branch.Select(look => Looks.NextBelow(top, look.Key)).Distinct().ToList() is [var only])
                top = only;
            string name = top == "" ? Itself : above == "" ? top : top[(above.Length + 1)..];
            bool hasLook = branch.First().Key == top;
            yield return string.Concat(Enumerable.Repeat(Indent, depth)) + name + (hasLook ? Separator + branch.First().Value : "");
            foreach (string line in LinesOf(branch.Skip(hasLook ? 1 : 0), depth + 1, top))
                yield return line;
        }
    }

    private static IEnumerable<Description> Read(string stop, string[] lines, Dictionary<string, Looks> last)
    {
        for (int i = 0; i < lines.Length;)
        {
            var description = new Description(lines[i++], stop, new(StringComparer.Ordinal));
            while (i < lines.Length && DepthOf(lines[i]) == 1)
            {
                string part = lines[i++].Trim();
                string[] changes = [.. lines.Skip(i).TakeWhile(line => DepthOf(line) > 1)];
                i += changes.Length;
                Looks looks = description.Parts[part] = Change(last.GetValueOrDefault(part) ?? [], changes, depth: 2);
                if (part != Description.Sound)
                    last[part] = looks;
            }
            yield return description;
        }
    }

    private static Looks Change(Looks before, string[] lines, int depth)
    {
        var looks = new Looks(before);
        List<string> above = [];
        foreach (string line in lines)
        {
            above.RemoveRange(DepthOf(line) - depth, above.Count - (DepthOf(line) - depth));
            string[] words = line.TrimStart().Split(Separator, 2);
            string name = words[0] == Itself ? "" : words[0];
            string path = above is [.., { Length: > 0 } parent] ? $"{parent}/{name}" : name;
            above.Add(path);
            if (words.Length == 1)
                continue;
            if (words[1] is Gone or Looks.ByChance)
                looks.Keys.Where(each => Looks.IsWithin(each, path)).ToList().ForEach(each => looks.Remove(each));
            if (words[1] != Gone)
                looks[path] = words[1];
        }
        return looks;
    }

    private static int DepthOf(string line) => (line.Length - line.TrimStart().Length) / Indent.Length;
}
