/*
 * Turns one master drawing into its finished variants, or into none once a fault is found. Derive
 * edits the parsed tree in place: copies go in first, then bases, and the completed tree is what
 * gets checked. MasterRecipe then makes the looks and levels, and LockedLook adds a locked twin of
 * each if the drawing names a board. The readers and checks share isFaulty, which is never
 * cleared, so an instance serves one call of Derive.
 */
using System.Xml.Linq;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Art;

/// <summary>One file of content/art: checks it and its marks, fetches what they name, and gives the pictures made from it.</summary>
internal sealed class ArtSource(ContentBuild build, string file)
{
    private const string LevelTable = "levels.csv";

    private bool isFaulty;

    /// <summary>All pictures of the file; none if it has a fault.</summary>
    public IReadOnlyList<Variant> Derive()
    {
        if (ReadDrawing(file) is not { } svg)
            return [];
        var master = new Variant(Path.GetFileNameWithoutExtension(file), svg);
        // Noted before anything is inserted, so that CheckMarks can tell the master's elements
        // from those of copies and bases; elements are compared by reference.
        HashSet<XElement> ownParts = [.. svg.DescendantsAndSelf()];
        // The list is fixed beforehand because each copy alters the tree being walked. Copies
        // precede bases, so a data-base mark inside a copied drawing is still found by the next
        // loop.
        foreach (XAttribute mark in svg.Descendants().Attributes("data-copy").ToList())
            CopyDrawing(mark);
        foreach (XAttribute mark in svg.Descendants().Attributes("data-base").ToList())
        {
            if (ReadNamed($"base/{mark.Value}.svg", mark) is { } shape)
                MasterRecipe.InsertBase(mark.Parent!, shape, master.Name);
        }
        Report(SvgSubset.CheckReferences(file, svg));

        string[][] levels = svg.Attribute("data-levels") is { } levelMark ? ReadColours(LevelTable, levelMark) : [];
        string[] lockWords = MasterRecipe.Words(svg, "data-locked");
        XElement? board = lockWords is [var name, ..] ? ReadNamed(name, svg.Attribute("data-locked")!) : null;
        CheckMarks(svg, ownParts, levels.FirstOrDefault()?.Length ?? int.MaxValue);
        // Stopping only here lets one run report faults of references, levels, board and marks
        // together. The recipes below parse and index without checks of their own, so they must
        // not run after a fault.
        if (isFaulty)
            return [];

        // MasterRecipe.Derive is a lazy iterator, and with a board its result is walked twice,
        // hence the list.
        List<Variant> variants = [.. MasterRecipe.Derive(master, levels)];
        if (board is null)
            return variants;
        // With only the board's name the joined text is empty and Numbers gives an empty array, so
        // foot is null and LockedLook chooses the spot.
        Vector2? foot = SvgPicture.Numbers(string.Join(' ', lockWords.Skip(1))) is [var x, var y] ? new Vector2(x, y) : null;
        return [.. variants, .. variants.Select(variant => LockedLook.Of(variant, board, foot))];
    }

    /// <summary>Puts another drawing, in the look that the mark may name, in the place of the mark.</summary>
    private void CopyDrawing(XAttribute mark)
    {
        string[] words = mark.Value.Split(' ');
        string copied = Path.Combine(Path.GetDirectoryName(file)!, $"{words[0]}.svg");
        if (!File.Exists(copied))
            Fault(SourcePlace.Of(file, mark), $"there is no {words[0]}.svg beside this drawing");
        else if (ReadDrawing(copied) is { } drawing)
        {
            // Without a second word the look is empty: parts whose data-in names only looks are
            // removed, and parts that also name levels keep just those.
            MasterRecipe.KeepLook(drawing, words.ElementAtOrDefault(1) ?? "");
            mark.Parent!.ReplaceWith(drawing.Elements());
        }
    }

    private void CheckMarks(XElement svg, HashSet<XElement> ownParts, int levelCount)
    {
        Vector2 size = SvgPicture.SizeOf(svg);
        string[] looks = MasterRecipe.Words(svg, "data-looks");
        foreach (XAttribute mark in svg.DescendantsAndSelf().Attributes().Where(attribute => attribute.Name.LocalName.StartsWith("data-")))
        {
            string name = mark.Name.LocalName["data-".Length..];
            string[] words = mark.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            float[]? numbers = SvgPicture.Numbers(mark.Value);

            // A base may provide for looks that this master does not have.
            bool IsLook(string word) => looks.Contains(word) || !ownParts.Contains(mark.Parent!);
            (bool holds, string expected) = name switch
            {
                "looks" or "base" => (true, ""),
                "locked" => (words is [_] || SvgPicture.Numbers(string.Join(' ', words.Skip(1))) is [_, _],
                    "a drawing, and x and y if the board does not stand before the front corner"),
                "levels" => (words.All(IsLevel), $"columns of {LevelTable}"),
                "in" => (words.All(word => IsLook(word) || int.TryParse(word, out _)), "levels, or looks that data-looks lists"),
                "pivot" => (numbers is [_, _], "x and y"),
                "open" => (words.All(FrameCheck.Sides.Contains), $"some of {string.Join(", ", FrameCheck.Sides)}"),
                "edges" => (Enum.TryParse<Edges>(mark.Value, out _), "Sharp or Soft"),
                "slice" => (IsSlice(numbers, size), "left, top, right and bottom, with some of the drawing left between them"),
                _ when IsLook(name) => (IsTint(words), "a colour and a share, such as \"#26242C .84\""),
                _ => (false, "one of the marks in README.md, or a look that data-looks lists"),
            };
            if (!holds)
                Fault(SourcePlace.Of(file, mark), $"{mark}: expected {expected}");
        }

        // A table row "wall,#AA0000,#BB0000" leaves two cells, so levels 1 and 2 hold and 3 does
        // not; PaintLevel later reads the cell at level - 1.
        bool IsLevel(string word) => int.TryParse(word, out int level) && level >= 1 && level <= levelCount;
    }

    private static bool IsTint(string[] words) =>
        words is [var colour, var share] && HexColour.IsColour(colour) && double.TryParse(share, out _);

    /// <summary>Whether these insets leave some of the drawing between them.</summary>
    private static bool IsSlice(float[]? insets, Vector2 size)
    {
        if (insets is not [>= 0, >= 0, >= 0, >= 0])
            return false;
        // A width of 100 with left 60 and right 40 fails, since the sum must stay below the width.
        return insets[0] + insets[2] < size.X && insets[1] + insets[3] < size.Y;
    }

    /// <summary>The drawing that a mark names; null after a fault.</summary>
    private XElement? ReadNamed(string name, XAttribute mark) => Locate(name, mark) is { } path ? ReadDrawing(path) : null;

    private XElement? ReadDrawing(string path)
    {
        XElement? svg = build.ReadXml(path);
        List<ContentFault> faults = svg is null ? [] : [.. SvgSubset.Check(path, svg)];
        Report(faults);
        // An unreadable file yields an empty list of faults, so Report would leave the flag unset
        // and Derive could go on without a base or board.
        isFaulty |= svg is null;
        return faults.Count == 0 ? svg : null;
    }

    /// <summary>The rows of a table of colours, without its head and without the name that begins each row.</summary>
    private string[][] ReadColours(string name, XAttribute mark)
    {
        if (Locate(name, mark) is not { } table)
            return [];
        string[][] rows = [.. File.ReadLines(table).Skip(1).Select(line => line.Split(',')[1..])];
        for (int i = 0; i < rows.Length; i++)
        {
            if (!rows[i].Select(HexColour.IsColour).SequenceEqual(rows[0].Select(HexColour.IsColour)))
                Fault(new SourcePlace(table, i + 2), "expected the cells of the first row, with a colour wherever that has one");
        }
        return rows;
    }

    /// <summary>The file of this name beside the drawing, or in the nearest folder above it.</summary>
    private string? Locate(string name, XAttribute mark)
    {
        string top = build.PathOf(ArtStep.Folder);
        string folder = Path.GetDirectoryName(file)!;
        // Climbs from the drawing's folder up to and including the art folder, and stops once the
        // path is shorter than that. Comparing lengths is enough only because the drawing lies
        // below the art folder.
        while (folder.Length >= top.Length)
        {
            string path = Path.Combine(folder, name);
            if (File.Exists(path))
                return path;
            folder = Path.GetDirectoryName(folder)!;
        }
        Fault(SourcePlace.Of(file, mark), $"there is no {name} beside this drawing or in a folder above it");
        return null;
    }

    private void Report(IEnumerable<ContentFault> faults)
    {
        foreach (ContentFault fault in faults)
            Fault(fault.Place, fault.Message);
    }

    /// <summary>
    /// Faults must pass through here: one sent straight to build would not keep Derive from giving
    /// pictures.
    /// </summary>
    private void Fault(SourcePlace place, string message)
    {
        isFaulty = true;
        build.Fault(place, message);
    }
}
