using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Season;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City;

public sealed class MapNewsTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { StartUtc = new DateTime(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc) });

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_that_is_due_on_one_return_comes_one_thing_after_another()
    {
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        Announcing.Resume("season");
        game.Seconds(2);
        PlayerRuntimeData.AddBattlePassScore(24);

        // A month later the old season still owes something, today's reward waits, and there is a new offer.
        game.Restart(TimeSpan.FromDays(30));
        game.WaitForLogin();
        Announcing.Resume("season");
        Announcing.Begin("offer", 0);
        game.Seconds(2);
        PlayerRuntimeData.PlayerLastLoginReward(Global.GetLocalTime().AddDays(-1));
        game.ReturnFromWin(25);

        List<string> seen = [];
        for (int second = 0; second < 40; second++)
        {
            for (int frame = 0; frame < 60; frame++)
            {
                game.Frames();
                Assert.InRange(MultiPanelCtrl.Instance!.PanelShowListCount() + (Global.IsHaveRewardPanel ? 1 : 0), 0, 1);
            }
            if (Aim.TopPanel is not { } panel || second % 3 != 0)
                continue;
            seen.Add(panel.Node.Name);
            UIManager.ClosePanel(panel.Node.Name);
        }
        string[] inTurn =
        [
            Common.DailyRewardPanel, Common.GiftShopCommonPanel2, Common.LevelSelectPanel, Common.RemindToLogFaceBookPanel,
            Common.RewardsPanel,
        ];
        Assert.Equal(inTurn, seen.Distinct());
    }
}
