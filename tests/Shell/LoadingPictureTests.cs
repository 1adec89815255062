/*
 * Checks that each city, each activity city, the yacht and the world map has a loading picture,
 * and that no two share one.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Shell;

public sealed class LoadingPictureTests : EngineTest
{
    [Fact]
    public void Every_place_has_a_loading_picture_of_its_own()
    {
        string[] places =
        [
            .. Common.CityScenes.Select((_, index) => $"{index + 1}"),
            .. Common.ActivityCityScenes.Select((_, index) => $"{(int)EActivityCityType.Christmas + index}"),
            "Yacht", "WorldMap",
        ];

        Sprite?[] views = [.. places.Select(place => Assets.TryLoad<Template>($"Assets/Prefabs/UI/LoadUI{place}.prefab"))
            .Select(picture => picture?.Instantiate(new Node("Parent")).Find<Image>("Town")?.Sprite)];

        // A missing template, "Town" node or sprite each ends up as null here, so this has to be
        // checked before the pictures are compared.
        Assert.DoesNotContain(null, views);
        Assert.Distinct(views);
    }
}
