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
    private const int Keys = 24;

    private readonly GameDriver game = new(new DriverOptions { StartUtc = new DateTime(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc) });

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_return_brings_one_piece_of_news_the_most_important_first_and_then_the_next_level()
    {
        game.WaitForLogin();
        game.EnterCity(keys: Keys);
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

        string[] inTurn =
            [Common.RewardsPanel, Common.DailyRewardPanel, Common.GiftShopCommonPanel2, Common.RemindToLogFaceBookPanel, Common.LevelSelectPanel];
        foreach ((int returns, string news) in inTurn.Index())
        {
            game.ReturnFromWin(Keys + 1 + returns);
            Assert.Equal(new[] { news, Common.LevelSelectPanel }.Distinct(), PanelsOfThisReturn());
        }
    }

    /// <summary>Closes what opens, and sees to it that nothing opens beside it.</summary>
    private List<string> PanelsOfThisReturn()
    {
        List<string> seen = [];
        for (int second = 0; second < 15; second++)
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
        return [.. seen.Distinct()];
    }
}
