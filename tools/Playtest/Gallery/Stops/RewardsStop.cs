/*
 * Pays rewards from the title scene in three ways and takes pictures of each: through the reward
 * panel with a box and with a chest, as icons in flight, and as a gift effect laid over the top
 * canvas. The ids and counts are parallel arrays, and the later steps take slices of the rewards
 * built from them.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The reward panel with a gift box and with a chest, and icons on their way to the corners of the screen.</summary>
public sealed class RewardsStop : IGalleryStop
{
    public string Name => "rewards";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        int[] ids = [100402, 100401, 100403, 100101, 100103, 100201, 100202, 100203, 100301];
        int[] counts = [12500, 25, 3, 2, 1, 1, 2, 3, 1];
        Reward[] rewards = [.. ids.Zip(counts, (id, count) => new Reward(id, count))];

        Wallet.Pay(rewards[..3], new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Blue });
        OpenBox("box");
        Wallet.Pay(rewards, new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow, BoxKind = GiftBox.Chest });
        OpenBox("chest");

        Node top = UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top)!;
        Node[] counters = [.. Enumerable.Range(0, 5).Select(i => new Node("Counter", top) { LocalPosition = new(400 * i - 800, 480) })];
        // Zip ends with the shorter list, so just the first four ids get a target, the same four
        // that are paid below. The counters stand 400 apart from -800 to 800, and the middle one
        // stays without an icon.
        Dictionary<int, Node> targets = ids.Zip([counters[0], counters[1], counters[4], counters[3]]).ToDictionary();
        Wallet.Pay(rewards[..4], Flight.Scattered with { TargetOf = item => targets[item] });
        album.TakeAfter(0.6, "flight");

        Node gift = Assets.Load<Template>(Template.Folder + "UI/Rewards/GiftShowEffect")!.Instantiate(top);
        gift.Require<GiftShowEffect>().PlayGiftAnim((int)CommonRewardPanelBoxColor.Purple);
        album.TakeAfter(1.5, "laid-over-gift");
        game.Tap("GiftShowEffect/BgImg");
        album.TakeAfter(0.5, "laid-over-gift-bursting");
        game.WaitUntilGone("GiftShowEffect");

        void OpenBox(string name)
        {
            // The first tap bursts the box and the second leaves the open panel, so the next
            // payment starts on a free screen.
            album.TakeAfter(2, name);
            game.Tap(Common.RewardsPanel);
            album.TakeAfter(0.3, $"{name}-bursting");
            album.TakeAfter(1, $"{name}-open");
            game.Tap(Common.RewardsPanel);
            game.Seconds(1);
        }
    }
}
