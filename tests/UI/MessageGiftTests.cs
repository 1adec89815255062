/*
 * Opens two message dialogs in a row in a driven game and checks that the rewards panel comes up
 * only for the one that carries a gift.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Tests.UI;

public sealed class MessageGiftTests
{
    private const int BuildingPackage = 8100235;

    [Fact]
    public void A_message_does_not_show_the_gift_of_the_one_before()
    {
        using var game = new GameDriver();
        game.WaitForTitle();

        Assert.True(ShowsGift(new("", "first") { Gift = Wallet.Pay(Reward.Package(BuildingPackage)) }));
        // The first rewards panel has to go, or IsShown would still find it after the second
        // message.
        UIManager.GetExistencePanelByName<WinBase>(Common.RewardsPanel)!.Node.Destroy();
        Assert.False(ShowsGift(new("", "second")));

        bool ShowsGift(CommonSmallDialog.Args message)
        {
            UIManager.Open(message);
            game.TapWhenReady($"{Common.CSDialog}/BG/EnterBtn");
            game.Seconds(1);
            return game.IsShown(Common.RewardsPanel);
        }
    }
}
