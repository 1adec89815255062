using Harborbite.Content.Tables;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>Reads the descriptions of maps.</summary>
internal static class MapReader
{
    /// <summary>A mistake is reported, and leaves no description.</summary>
    /// <param name="mistakeIn">What is wrong in the parts that only this kind of map has, or null.</param>
    public static T? Read<T>(ContentBuild build, string file, Func<T, string?> mistakeIn)
        where T : MapDescription, new()
    {
        if (build.ReadXml(file) is not { } xml)
            return null;
        T map = new RowReader(build, file).Fill(new T(), xml);
        if ((mistakeIn(map) ?? MistakeIn(build, map)) is not { } mistake)
            return map;
        build.Fault(SourcePlace.Of(file, xml), mistake);
        return null;
    }

    private static string? MistakeIn(ContentBuild build, MapDescription map) => map switch
    {
        _ when !File.Exists(MapGround.FileOf(build, map)) => $"there is no drawing \"{map.Ground}\"",
        _ when map.Traveller.Exists(traveller => traveller.Route.Length < 2) => "a traveller's route needs two points",
        _ when map.Scatter.Exists(rule => rule.Props is [] || rule.Room <= 0) => "a scatter needs props, and room for each",
        _ => null,
    };
}
