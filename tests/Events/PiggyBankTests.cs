/*
 * Checks how the piggy bank fills, how the map shows its stock and how a purchase empties it into
 * the wallet. xUnit makes a new instance for each test case, so each starts with its own game in a
 * city on a quiet map. A test first calls Announce, which gives the bank its days, its limit of
 * 200 and its tiers, and then adds diamonds directly or through a won tournament level. The
 * purchase tests go on through the map button and the pay button, and compare wallet and stock
 * together.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engagement;
using Harborbite.Events.PiggyBank;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Events;

public sealed class PiggyBankTests : IDisposable
{
    private const string Buy = $"{Common.ActivityForPiggyBankPanel}/BG/BuyBtn";
    private const int Text = TextIds.PiggyBankGrows;

    private readonly GameDriver game = new();

    public PiggyBankTests()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
    }

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void It_fills_to_the_brim_and_its_stock_outlives_only_an_announcement_that_goes_on()
    {
        Announce(from: -1, to: 3);
        // The tiers begin at 0, 60, 120 and 200. 30 stays in tier 0, 60 just reaches tier 1, 560
        // is cut to the limit of 200 and so lands in tier 3, and a further 10 changes nothing.
        foreach ((int added, int stock, int tier) in new[] { (30, 30, 0), (30, 60, 1), (500, 200, 3), (10, 200, 3) })
        {
            Bank.CreatPiggyBankAddition(added);
            Assert.Equal((stock, tier), (Bank.Stock, Bank.Tier));
        }

        // Days 1 to 5 overlap the running days -1 to 3, so the stock of 200 is kept. Days 9 to 12
        // begin after day 5, which makes a new bank that starts from 0.
        Announce(from: 1, to: 5);
        Assert.Equal(200, Bank.Stock);
        Announce(from: 9, to: 12);
        Assert.Equal(0, Bank.Stock);

        // This announcement has a limit of 5 and no dates. It is expected to end in a reported
        // fault, and the limit of 200 from before must still stand.
        game.ExpectFaults(() => DDNAManager.DefaultGameParameterHandler(new Dictionary<string, object?>
        {
            [ActivityForPiggyBankManager.piggyBankEvent] = """{"rate":1,"max":5,"products":[{"min":0}]}""",
        }));
        Assert.Equal(200, Bank.GetPiggyBankMax());
    }

    [Fact]
    public void The_diamonds_of_a_tournament_fill_it_too()
    {
        Announce(from: -1, to: 3);
        new EventLevel(LevelType.LT_Tournament).Win(game);
        Assert.Equal(10, Bank.Stock);
    }

    [Fact]
    public void The_map_counts_up_what_the_last_win_has_brought()
    {
        Announce(from: -1, to: 3);
        Bank.CreatPiggyBankAddition(30);
        Bank.CreatPiggyBankAddition(40);
        // A win that brings nothing must not wipe out the last real addition: the map still starts
        // at 30 with "+40" beside it and then counts up to 70.
        Bank.CreatPiggyBankAddition(0);
        game.WaitUntil(() => game.IsSeen("ActivityForPiggyBankEnter/Addition"));
        Assert.Equal(("30", "+40"), (game.Text("ActivityForPiggyBankEnter/Stock"), game.Text("ActivityForPiggyBankEnter/Addition")));
        game.Seconds(4);
        Assert.Equal("70", game.Text("ActivityForPiggyBankEnter/Stock"));
        Assert.False(game.IsSeen("ActivityForPiggyBankEnter/Addition"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_paid_for_arrives_once_even_if_the_game_is_closed_on_the_spot(bool isClosed)
    {
        Announce(from: -1, to: 3);
        Bank.CreatPiggyBankAddition(130);
        int before = PlayerRuntimeData.PlayerDiamons();
        game.Seconds(1.5);
        game.TapAndSettle("ActivityForPiggyBankEnter");
        game.TapAndSettle(Buy);
        game.Tap(GameDriver.PayButton);
        // The game is closed three frames after paying and reopened 20 days later, long after the
        // bank's last day, so the order has to survive both the restart and the end of the event.
        if (isClosed)
        {
            game.Frames(3);
            game.Restart(away: TimeSpan.FromDays(20));
            game.EnterCity(keys: 24);
        }
        game.Seconds(8);
        // One delivery gives 130 and empties the bank; a second one would show as 260.
        Assert.Equal((before + 130, 0), (PlayerRuntimeData.PlayerDiamons(), Bank.Stock));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_purchase_pays_what_was_ordered_and_leaves_a_newer_bank_alone(bool isPlayedElsewhere)
    {
        const int Elsewhere = 70;
        Global.SaveNetData();
        Announce(from: -1, to: 3);
        Bank.CreatPiggyBankAddition(130);
        int before = PlayerRuntimeData.PlayerDiamons();
        game.Seconds(1.5);
        game.TapAndSettle("ActivityForPiggyBankEnter");
        // Set before buying, so that the payment goes through its dialog but nothing is delivered
        // yet: wallet and stock are unchanged below.
        ServiceSwitches.Set(OutsideService.AppServices, ServiceCondition.Failing);
        game.TapAndSettle(Buy);
        game.TapAndSettle(GameDriver.PayButton);
        Assert.Equal((before, 130), (PlayerRuntimeData.PlayerDiamons(), Bank.Stock));

        // Days 4 to 9 do not touch days -1 to 3, so the old 130 lapse and the new bank holds just
        // 40. The late order must still pay 130, not 40.
        Announce(from: 4, to: 9);
        Bank.CreatPiggyBankAddition(40);
        if (isPlayedElsewhere)
            game.PlayElsewhere(copy =>
            {
                copy.PlayerDiamons = before + Elsewhere;
                copy.PiggyBankData = null;
            });
        game.Restart();
        game.WaitForTitle();
        game.Seconds(1);
        // The copy played elsewhere has 70 more diamonds and no bank, so the 130 go on top of
        // those and the stock reads 0. Otherwise the newer bank keeps its 40.
        Assert.Equal(
            isPlayedElsewhere ? (before + Elsewhere + 130, 0) : (before + 130, 40), (PlayerRuntimeData.PlayerDiamons(), Bank.Stock));
    }

    /// <summary>Announces the bank for days that are counted from now.</summary>
    private static void Announce(int from, int to) => Bank.SetPiggyBankInfo($$"""
        {"startDate":"{{InDays(from)}}","endDate":"{{InDays(to)}}","rate":10,"max":200,"products":[
            {"name":"","min":0,"textId":{{Text}}},{"name":"piggybank1","min":60,"textId":{{Text}}},
            {"name":"piggybank2","min":120,"textId":{{Text}}},{"name":"piggybank3","min":200,"textId":{{Text}}}]}
        """);

    /// <summary>
    /// Counted from the server time at the moment of the call; negative days lie in the past.
    /// </summary>
    private static string InDays(int days) => $"{Global.GetServerTimeUtc().AddDays(days):yyyy-MM-dd HH:mm:ss}";
}
