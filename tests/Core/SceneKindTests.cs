using Harborbite.Core;

namespace Harborbite.Tests.Core;

public sealed class SceneKindTests
{
    [Theory]
    [InlineData("GameScene701", SceneKind.Level)]
    [InlineData("City2_London", SceneKind.City)]
    [InlineData("ActivityMap1_Christmas", SceneKind.FestivalMap)]
    [InlineData("Home2", SceneKind.Yacht)]
    [InlineData("Home4", SceneKind.FestivalFloor)]
    [InlineData("NextCity", SceneKind.Other)]
    public void A_scene_is_known_by_the_beginning_of_its_name(string scene, SceneKind kind) => Assert.Equal(kind, SceneKinds.Of(scene));
}
