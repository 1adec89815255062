/*
 * Collects the welcome gift through the map's button and its panel, and checks the diamonds and
 * the button afterwards.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Gifts;

public sealed class GiftButtonTests
{
    [Fact]
    public void The_welcome_gift_is_collected_from_the_map_and_its_button_goes_with_it()
    {
        using var game = new GameDriver();
        game.EnterCity(keys: 2);
        Global.RefreshScene();
        game.WaitUntil(() => !Global.IsJumpingScene);
        game.Seconds(1);
        // Read only after the reloaded scene has settled, so that the 5 diamonds are the gift's
        // alone.
        int before = PlayerRuntimeData.PlayerDiamons();

        game.TapWhenReady("GiftBtn");
        game.TapWhenReady($"{Common.CompensationGiftPanel}/BG/EnterBtn");

        game.WaitUntilGone("GiftBtn");
        Assert.Equal(before + 5, PlayerRuntimeData.PlayerDiamons());
    }
}
