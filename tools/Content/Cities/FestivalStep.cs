using Harborbite.Content.Templates;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>The descriptions of a run, each with its file.</summary>
public sealed class FestivalDescriptions : List<(FestivalDescription Festival, string File)>;

/// <summary>Makes the scene of every festival's map.</summary>
public sealed class FestivalStep : ContentStep
{
    public override Stage Stage => Stage.Descriptions;

    public override void Run(ContentBuild build)
    {
        foreach (string file in build.Files("cities", FestivalDescription.FileName))
        {
            if (MapReader.Read<FestivalDescription>(build, file, MistakeIn) is not { } festival)
                continue;
            build.Shared<FestivalDescriptions>().Add((festival, file));
            AddScene(build, festival, file);
        }
    }

    private static string? MistakeIn(FestivalDescription festival) => festival switch
    {
        _ when !Common.CheckIsActivityWorld(festival.Id) => $"expected an Id from {Common.ActivityCityMinValue} on",
        { Level: [] } => "a festival needs levels",
        _ => null,
    };

    private static void AddScene(ContentBuild build, FestivalDescription festival, string file)
    {
        var place = new SourcePlace(file);
        using var ground = new MapGround(build, festival, place);
        string scene = Common.GetActivityMapName(festival.Id);
        build.Shared<TemplateSources>().Add(new TemplateSource(
            Scenes.AssetPath(scene), new FestivalScene(festival, MapProps.Gather(build, festival, ground, file)).Make(scene), file));
        foreach (string mistake in LevelPath.Mistakes(festival, festival.Level.ConvertAll(level => level.At)))
            build.Fault(place, mistake);
    }
}
