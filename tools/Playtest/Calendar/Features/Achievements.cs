/*
 * Claims finished achievements one at a time for as long as notifications wait and the menu button
 * can be tapped. Each round opens the list, finds a row whose achievement is among the
 * notifications, and has the player collect the package that the table names for it. The loop
 * relies on a claim removing its notification.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Retention.Achievements;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Collects each finished achievement, whichever tab it is on. They come once, and so are no income of a week.</summary>
public sealed class Achievements : ILiveFeature
{
    private const string Trophy = "TrophyBtn_1";

    public void Visit(LivePlayer player)
    {
        while (PlayerRuntimeData.WaitNotifications.Count > 0 && player.Game.CanTap("FlexibleBtn"))
        {
            player.Game.TapAndSettle("FlexibleBtn");
            if (!player.Game.CanTap(Trophy))
            {
                // The notification still waits, so the visit has to end here; otherwise the loop
                // could go round without claiming anything.
                player.Game.TapAndSettle("FlexibleBtn");
                return;
            }
            player.Game.TapAndSettle(Trophy);
            if (Scenes.FindAll<AchievementItem>().Find(row => PlayerRuntimeData.WaitNotifications.ContainsKey(row.mAchiID)) is not { } done)
            {
                player.Fault("a finished achievement is not listed");
                return;
            }
            int package = CDManager.Table<AchievementInfoTable>().GetTreasureBoxId(done.mAchiID);
            player.Collect(
                $"achievement {done.mAchiID}", Reward.Package(package),
                () => player.Game.Tap(done.Node.Child("Body/ClaimBtn")), isRegular: false);
        }
    }
}
