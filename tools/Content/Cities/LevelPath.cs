using Harborbite.ConfigureTable;
using SkiaSharp;

namespace Harborbite.Content.Cities;

/// <summary>
/// Lays the level buttons on the ground's promenade. It may come in pieces, and no button lies on a gap such as a bridge.
/// </summary>
internal static class LevelPath
{
    /// <summary>How far a button keeps from the end of a piece.</summary>
    private const int Margin = 20;

    /// <summary>A button's width, and room for its stars.</summary>
    private const float MinDistance = 120;

    public static List<Vector2> Places(CityDescription city, MapGround ground)
    {
        List<(int Piece, Vector2 At)> steps = [.. Walk(ground[MapGround.Promenade].Outline)];
        if (steps is [])
            return [];
        if (city.Building.Exists(building => building.LevelsFrom is null))
            return [.. Spread(steps, 0, steps.Count - 1, city.Levels)];

        int[] firsts = [.. city.Building.Select(building => NearestStep(steps, building.LevelsFrom!.Value))];
        List<Vector2> places = [];
        for (int block = 0; block < firsts.Length; block++)
        {
            int first = firsts[block];
            int piece = steps[first].Piece;
            if (block + 1 < firsts.Length && steps[firsts[block + 1]].Piece == piece)
            {
                // The last place belongs to the next building.
                places.AddRange(Spread(steps, first, firsts[block + 1], LevelInfoTable.LevelsPerBlock + 1).SkipLast(1));
            }
            else
            {
                int last = steps.FindLastIndex(step => step.Piece == piece);
                places.AddRange(Spread(steps, first, last, LevelInfoTable.LevelsPerBlock));
            }
        }
        return places;
    }

    /// <summary>The buttons that crowd another one, or lie on a building's plot.</summary>
    public static IEnumerable<string> Mistakes(MapDescription map, List<Vector2> places)
    {
        foreach ((int index, Vector2 place) in places.Index())
        {
            int near = places.FindIndex(other => Vector2.Distance(other, place) < MinDistance);
            if (near < index)
                yield return $"the buttons of the levels {near + 1} and {index + 1} are too close, at {place.X:0} {place.Y:0}";
            if (map.Buildings.FirstOrDefault(building => Footprint.Of(building).Touches(new Footprint(place, 0))) is { } building)
                yield return $"the button of level {index + 1} lies on the plot of {building.Picture}";
        }
    }

    private static int NearestStep(List<(int Piece, Vector2 At)> steps, Vector2 place) =>
        steps.Index().MinBy(step => Vector2.Distance(step.Item.At, place)).Index;

    /// <summary>Evenly spaced places on the path, from one step to another.</summary>
    private static IEnumerable<Vector2> Spread(List<(int Piece, Vector2 At)> steps, int first, int last, int count) =>
        Enumerable.Range(0, count).Select(i => steps[first + (last - first) * i / (count - 1)].At);

    /// <summary>The path pixel by pixel.</summary>
    private static IEnumerable<(int Piece, Vector2 At)> Walk(SKPath path)
    {
        using var measure = new SKPathMeasure(path);
        int piece = 0;
        do
        {
            for (int way = Margin; way <= measure.Length - Margin; way++)
                yield return (piece, measure.GetPosition(way));
            piece++;
        }
        while (measure.NextContour());
    }
}
