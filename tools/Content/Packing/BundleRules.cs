using System.Text.RegularExpressions;
using Harborbite.Core.CommonDefine;
using Harborbite.Resources;

namespace Harborbite.Content.Packing;

/// <summary>
/// Which bundle an asset goes into, by the name of its entry. The first rule that fits holds; without one it is built in.
/// </summary>
public static class BundleRules
{
    /// <summary>What it takes to show the title and to download all the rest.</summary>
    private const string Essentials = "materials";

    private static readonly IReadOnlyList<(Regex Entry, string Bundle)> rules =
    [
        Rule(@"Scenes/(Splash|StartUp|Loading)\.", BundleFiles.BuiltIn),
        Rule(@"Scenes/(\w+)\.", "$1"),
        Rule(@"kitchen-(\d+)/", "gamescene$1_res"),
        Rule("kitchen/", "common"),

        // The first city's tune is also the title's.
        Rule("assets/audio/musics/city1_", Essentials),
        .. Common.CityScenes.SelectMany((city, index) => new[]
        {
            Rule($@"(map|city)-{index + 1}/|assets/audio/musics/{city}\.", $"{city}_res"),

            // A city's kitchens share one tune, which has the city's number.
            Rule($@"assets/audio/musics/gamescene{index + 1}\.", $"{city}_rt"),
        }),
        .. Common.ActivityCityScenes.Select((map, index) => Rule($"map-{(int)EActivityCityType.Christmas + index}/", $"{map}_res")),
        Rule(@"assets/audio/musics/(worldmap|home|activitymap\w+|gamescene\d+)\.", "$1_res"),
        Rule("assets/home/", "home_res"),
        Rule("assets/configureabdata/", AssetsManager.ConfigureName),
        Rule("assets/(audio/sounds|prefabs/(parts|ui|dialogs))/", Essentials),
        Rule(@"assets/prefabs/main/(AsyncLoad|Backstage|Busyness|CommonSmall|DownloadConfirm|ForceDownload|NetOffLine)", Essentials),
        Rule("assets/prefabs/main/", "common_panel"),
        Rule("assets/animations/spine/npc/", "commonmapnpc"),
        Rule("assets/", "common"),
    ];

    public static string BundleOf(string entry)
    {
        foreach ((Regex pattern, string bundle) in rules)
        {
            if (pattern.Match(entry) is { Success: true } match)
                return match.Result(bundle).ToLowerInvariant();
        }
        return BundleFiles.BuiltIn;
    }

    private static (Regex, string) Rule(string beginning, string bundle) =>
        (new Regex($"^(?:{beginning})", RegexOptions.IgnoreCase), bundle);
}
