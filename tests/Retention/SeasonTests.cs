/*
 * Plays the season pass in a driven game and checks what the player holds afterwards: score,
 * claims, ticket, gold and diamonds. The constructor brings the game to a running season through
 * Begin; a test then acts through the save, the wallet or the screen. Many tests restart the game,
 * some with a shift of the clock, to see what was really stored. A restart ends the running
 * season's session, so Begin has to follow wherever the test needs the season on the map again.
 * The score arithmetic and the drawn amounts are checked on ladders made by hand.
 */
using System.Text.Json;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Web;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI.Boosters;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Season;
using Harborbite.Save;
using Harborbite.Save.Binary;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tests.Events;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Tests.Retention;

public sealed class SeasonTests : IDisposable
{
    /// <summary>
    /// The day decides which season is met and where the shifts of the clock land: from 5 March, 27
    /// days lead to 1 April and 30 days to 4 April, both past the end of the first season.
    /// </summary>
    private static readonly DateTime start = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc);

    private readonly GameDriver game = new(new DriverOptions { StartUtc = start });

    /// <summary>
    /// xUnit builds a new object for each test case, so each row of a theory also gets a game of
    /// its own that has already gone through Begin.
    /// </summary>
    public SeasonTests() => Begin();

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The thresholds are 0, 10, 30 and 60. The last one belongs to the chest and is not climbed
    /// to, so the bar stays on the step from 10 to 30: a score of 10 gives 0 of 20, and 100 gives
    /// 100 - 10 = 90 of 20 with stage 2 still named as next. From 30 on isMax holds.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 5, 10, false, 0)]
    [InlineData(10, 2, 0, 20, false, 1)]
    [InlineData(30, 2, 20, 20, true, 2)]
    [InlineData(100, 2, 90, 20, true, 2)]
    public void A_score_stands_between_two_stages(int score, int next, int done, int needed, bool isMax, int reached)
    {
        BattlePassPlayBaseInfo progress = LadderOf(0, 10, 30, 60).ProgressAt(score);
        Assert.Equal(new BattlePassPlayBaseInfo(score, done, needed, next, isMax), progress);
        Assert.Equal(reached, progress.Reached);
    }

    [Fact]
    public void A_claim_is_paid_once_and_the_chest_opens_last()
    {
        // With 400 points the score holds nothing back, so a refusal below comes from the missing
        // ticket, an earlier claim or the order of the stages.
        PlayerRuntimeData.AddBattlePassScore(400);
        Assert.False(Season.CanClaim(0, isTicket: true));
        int gold = Wallet.Balance(Reward.Gold);
        Assert.NotNull(Season.Claim(0, isTicket: false, Flight.Scattered));
        Assert.Null(Season.Claim(0, isTicket: false, Flight.Scattered));
        Assert.Equal(gold + 40, Wallet.Balance(Reward.Gold));

        int diamonds = Wallet.Balance(Reward.Diamonds);
        // The purchase itself brings 40 diamonds, before a single ticket stage is claimed.
        Season.BuyBattlePassTicks();
        Assert.Equal(diamonds + 40, Wallet.Balance(Reward.Diamonds));
        Assert.False(Season.CanClaim(Season.Ladder!.Chest, isTicket: true));
        // The loop has to run upwards and include the chest: the chest was refused just before,
        // and opens once the ticket stages below it are taken. That only stage 0 of the free side
        // was claimed does not hinder it.
        for (int stage = 0; stage <= Season.Ladder.Chest; stage++)
            Assert.NotNull(Season.Claim(stage, isTicket: true, Flight.Scattered));
        Assert.Equal(8, Common.GetPlayerMaxEnergy());
        Assert.True(PlayerRuntimeData.Owns(101501) && PlayerRuntimeData.Owns(101401));
    }

    [Fact]
    public void An_amount_that_is_drawn_is_offered_as_a_range()
    {
        // One number stands for a fixed amount and two for the lowest and highest that may be
        // drawn, so the ticket side offers 5 to 10 and the free side 5.
        SeasonStageReward Of(int item, params int[] range) => new(text: 0, type: 0, [new StageRewardItem(type: 0, item, [.. range])]);
        SeasonLadder ladder = new(new GetSeasonDataResult(
            1, "", 0, 1, 1, [new(0, 0, ticketReward: Of(100401, 5, 10), freeReward: Of(100401, 5)), new(1, 12, null, null)]));
        Assert.Equal(["x5-10", "x5"], new[] { true, false }.Select(isTicket => Booster.Amount(ladder.RewardsOf(0, isTicket)[0])));
        // The drawn count is random, so only its bounds can be checked; InRange lets both 5 and 10
        // pass.
        Assert.All(ladder.Draw(0, isTicket: true), drawn => Assert.InRange(drawn.Count, 5, 10));
    }

    [Fact]
    public void Winter_has_a_season_of_its_own()
    {
        List<int> kinds = [];
        // Months above 12 run on into the next year: 14 becomes 5 February 2028 and 15 becomes 5
        // March 2028. October and March frame the winter, whose first and last months are November
        // and February.
        foreach (int month in new[] { 10, 11, 14, 15 })
        {
            // Restart takes a span and not a date, so the distance is measured anew in each round
            // from the server time that the round before has left behind.
            game.Restart(new DateTime(2027, 1, 5).AddMonths(month - 1) - Global.GetServerTimeUtc());
            Begin();
            kinds.Add(Season.GetActivityType());
        }
        Assert.Equal([1, 2, 2, 1], kinds);
    }

    /// <summary>
    /// The rows make it harder step by step: the stored season is whole, then it has lost its
    /// stages, then the server also fails at the first request for it.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_new_season_pays_what_the_old_one_still_owed_and_begins_at_nothing(bool isFileDamaged, bool doesServerStumble)
    {
        // The old season has to be read before the restart, because the damaged file and the
        // served answer are both made from it.
        GetSeasonDataResult last = BinarySave.Load<GetSeasonDataResult>("BattlePassInfo")!;
        PlayerRuntimeData.AddBattlePassScore(24);
        int gold = Wallet.Balance(Reward.Gold);
        // Without stages the file can't tell which rewards 24 points had earned, so they have to
        // be learnt from elsewhere.
        if (isFileDamaged)
            BinarySave.Save(last with { stages = [] }, "BattlePassInfo");
        game.Restart(TimeSpan.FromDays(30));
        if (doesServerStumble)
        {
            // The address ends in the id of the old season, so only the question about what is
            // still owed meets the stumbling answer.
            Network.Serve($"{ServerApiSettings.GetFullUrl(ServerApi.ApiCalls.GetSeasonData)}/{last.eventId}", AnswerTheSecondTime);
            game.WaitForLogin();
            Announcing.Resume("season");
            game.Seconds(1);
            // As long as the old season isn't settled no new one starts, otherwise its unpaid
            // rewards could be lost. The Begin that follows asks again and gets the good answer.
            Assert.Null(Season.Ladder);
        }
        Begin();
        Assert.Equal(0, Season.Score);
        Assert.False(PlayerRuntimeData.CheckBattlePassRewardIsReceived(0, isPayReward: false));
        // The 90 gold are the 40 of stage 0 and 50 from further stages that 24 points reach. The
        // second restart shows that the debt is paid only once.
        Assert.Equal(gold + 90, Wallet.Balance(Reward.Gold));
        game.Restart();
        Begin();
        Assert.Equal(gold + 90, Wallet.Balance(Reward.Gold));

        WebReply AnswerTheSecondTime(WebRequest request)
        {
            if (doesServerStumble)
            {
                // The local function shares the parameter with the test, so clearing it here makes
                // the next request succeed.
                doesServerStumble = false;
                return new WebReply(500, []);
            }
            // The season is turned into an element with the options of the server's interface
            // first; the outer call then writes that element as it stands, whatever its own
            // options are.
            JsonElement season = JsonSerializer.SerializeToElement(last, ServerApiHttp.Json);
            return WebReply.Ok(JsonSerializer.Serialize(new HttpResponse(200, "OK", season, null, 0)));
        }
    }

    /// <summary>
    /// Begin is left out on purpose: entering the city is enough to bring the rewards panel,
    /// without the season's announcement being resumed by hand.
    /// </summary>
    [Fact]
    public void An_ended_season_pays_whoever_only_looks_in()
    {
        PlayerRuntimeData.AddBattlePassScore(24);
        int gold = Wallet.Balance(Reward.Gold);
        game.Restart(TimeSpan.FromDays(27));
        game.EnterCity(keys: 24);
        game.WaitFor(Common.RewardsPanel);
        Assert.Equal(gold + 90, Wallet.Balance(Reward.Gold));
    }

    [Fact]
    public void A_season_out_of_the_file_is_checked_and_a_bad_announcement_changes_nothing()
    {
        var stored = BinarySave.Load<GetSeasonDataResult>("BattlePassInfo");
        Assert.Equal(31, stored!.stages!.Count);
        // The record is copied with one change each time, so a missing first stage and an end
        // beyond what a date can hold are refused separately.
        Assert.Throws<InvalidDataException>(() => new SeasonLadder(stored with { stages = [.. stored.stages.Skip(1)] }));
        Assert.Throws<InvalidDataException>(() => new SeasonLadder(stored with { endTime = long.MaxValue }));
        // The announcement must fail before it touches the running season, which is why the kind
        // is compared afterwards.
        Assert.ThrowsAny<Exception>(() => Season.initBattlePassInfo("""{"eventId":"?","eventName":"ChristmasSeason"}"""));
        Assert.Equal((int)BattlePassActivity.ActivityType.Pet, Season.GetActivityType());
        // Three stray bytes take the place of the stored season while the game is closed; Begin
        // must still come to a ladder.
        game.Restart(whileClosed: () => File.WriteAllBytes(Path.Combine(game.DataFolder, "data", "BattlePassInfo.bin"), [1, 2, 3]));
        Begin();
        Assert.NotNull(Season.Ladder);
    }

    [Fact]
    public void Buying_the_ticket_pays_at_once_and_opens_the_locks()
    {
        // Recording this guide beforehand keeps the lesson from opening with the dialog and taking
        // the taps. The last test leaves it out and meets the lesson.
        PlayerRuntimeData.SaveOptionalBeginnerGuide(2350, 1);
        UIManager.OpenPanel(Season.GetDialogName());
        game.TapAndSettle("TicketBtn");
        int diamonds = Wallet.Balance(Reward.Diamonds);
        game.Tap("BuyBtn");
        game.TapWhenReady(GameDriver.PayButton);
        game.WaitFor(Common.BuyResultDialog);
        // The restart comes while the result is still on the screen, so the ticket and its 40
        // diamonds count only if they were stored before the message was confirmed.
        game.Restart();
        game.WaitForTitle();
        game.Seconds(1);
        Assert.Equal(diamonds + 40, Wallet.Balance(Reward.Diamonds));
        Assert.True(Season.GetBattlePassDataTicksState());
    }

    [Fact]
    public void The_list_can_be_scrolled_after_the_shop_has_covered_the_opening_locks()
    {
        PlayerRuntimeData.SaveOptionalBeginnerGuide(2350, 1);
        UIManager.OpenPanel(Season.GetDialogName());
        game.Seconds(1);
        ScrollView list = game.Find($"{Season.GetDialogName()}/BG/List").Require<ScrollView>();
        Season.BuyBattlePassTicks();
        // The list is switched off while the locks open. The shop has to come in exactly then,
        // since the danger is a list that stays switched off when the opening is interrupted.
        game.WaitUntil(() => !list.Enabled);
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle($"{Common.ShopPanel}/BG/CloseBtn");
        game.WaitUntil(() => list.Enabled);
    }

    [Fact]
    public void The_new_points_are_shown_after_the_shop_has_covered_the_filling_bar()
    {
        PlayerRuntimeData.SaveOptionalBeginnerGuide(2350, 1);
        // One point more than the first step needs leaves 1 point in the second. On thresholds 0,
        // 10 and 30 that would be 11 points, shown as 1/20.
        int points = Season.Ladder!.ProgressAt(0).curMaxExp + 1;
        PlayerRuntimeData.AddBattlePassScore(points);
        UIManager.OpenPanel(Season.GetDialogName());
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle($"{Common.ShopPanel}/BG/CloseBtn");
        Assert.Contains($"1/{Season.Ladder.ProgressAt(points).curMaxExp}", game.Texts(Season.GetDialogName()));
    }

    [Fact]
    public void The_ticket_is_paid_even_if_a_booster_that_is_being_bought_leaves_no_room_to_say_so()
    {
        const int Dear = 999;
        PurchaseItemDialog.Offer((int)EProp.EP_PropCandy, Dear, QuickBuyType.FromLevSelect);
        game.TapWhenReady($"{Common.PurchaseItemDialog}/BG/EnterBtn");
        UIManager.OpenPanel(Season.GetPurchaseDialogName());
        game.TapWhenReady($"{Season.GetPurchaseDialogName()}/BG/Price");
        game.TapWhenReady(GameDriver.PayButton);
        game.Seconds(1);
        // The absent message proves that the case was really met; the ticket must be granted
        // without waiting for it.
        Assert.False(game.IsShown(Common.BuyResultDialog));
        Assert.True(Season.GetBattlePassDataTicksState());
    }

    [Fact]
    public void The_next_treasure_stands_in_the_dialog_and_is_heard_now_and_then()
    {
        PlayerRuntimeData.SaveOptionalBeginnerGuide(2350, 1);
        // The first round runs without points and the second with the 120 that the first adds at
        // its end, which is enough to move on to the next treasure.
        foreach ((string treasure, int sound) in new[] { ("Basket", SoundIds.Cat1), ("Cat", SoundIds.Cat2) })
        {
            UIManager.OpenPanel(Season.GetDialogName());
            game.WaitUntil(() => VoiceManager.GetAudioSourceByIndex(sound) is { IsPlaying: true }, timeout: 8);
            Assert.Equal([treasure], game.Find("Treasure/Pieces").Children.Where(piece => piece.Active).Select(piece => piece.Name));
            UIManager.ClosePanel(Season.GetDialogName());
            game.Seconds(1);
            PlayerRuntimeData.AddBattlePassScore(120);
        }
    }

    /// <summary>
    /// The first ticket is used up at once, the second finds the season open and stays in the
    /// wallet. Unlike a purchase, a given ticket brings no diamonds, so that balance doesn't move.
    /// </summary>
    [Fact]
    public void A_ticket_that_was_given_opens_the_season_and_a_second_one_waits_for_the_next()
    {
        const int Ticket = Common.SeasonTicketItem;
        int diamonds = Wallet.Balance(Reward.Diamonds);
        Wallet.Pay([new(Ticket, 1)]);
        Assert.True(Season.GetBattlePassDataTicksState());
        Assert.Equal(0, Wallet.Balance(Ticket));
        Wallet.Pay([new(Ticket, 1)]);
        Assert.Equal((diamonds, 1), (Wallet.Balance(Reward.Diamonds), Wallet.Balance(Ticket)));
        game.Restart(TimeSpan.FromDays(30));
        Begin();
        Assert.True(Season.GetBattlePassDataTicksState());
        Assert.Equal(0, Wallet.Balance(Ticket));
    }

    [Fact]
    public void A_ticket_that_was_bought_for_a_replaced_save_opens_the_season_of_the_one_that_counts()
    {
        TmSaveData.TableItem record = PlayerRuntimeData.SaveDataRef!;
        TmSaveData.BattlePassPlayerData? season = record.BattlePassPlayerData;
        // The older save is taken while the season part is empty, and the live record gets its own
        // part back at once. The purchase then happens in a save that is about to be replaced.
        record.BattlePassPlayerData = new();
        OlderSave older = OlderSave.Take();
        record.BattlePassPlayerData = season;
        Season.BuyBattlePassTicks();

        older.PutInPlace();
        // The ticket arrives only after the replacement, so it must open the season of the save
        // now in place and leave no spare ticket behind.
        Season.GrantLate(BattlePassActivity.GoldTicket);
        Announcing.Resume("season");
        game.Seconds(1);
        Assert.True(Season.GetBattlePassDataTicksState());
        Assert.Equal(0, Wallet.Balance(Common.SeasonTicketItem));
    }

    [Fact]
    public void A_clock_that_once_ran_ahead_costs_neither_the_season_nor_a_ticket()
    {
        PlayerRuntimeData.AddBattlePassScore(24);
        Season.BuyBattlePassTicks();
        Season.Claim(0, isTicket: false, Flight.Scattered);
        // The clock jumps to 3 March 2028, where another season starts from nothing, and then
        // comes back by the same span. The first season must return with its 24 points, its ticket
        // and its claim, while the ticket bought in between comes back as an item in the wallet.
        game.Restart(TimeSpan.FromDays(364));
        Begin();
        Assert.Equal(0, Season.Score);
        Assert.False(Season.GetBattlePassDataTicksState());
        Season.BuyBattlePassTicks();

        game.Restart(TimeSpan.FromDays(-364));
        Begin();
        Assert.Equal(24, Season.Score);
        Assert.True(Season.GetBattlePassDataTicksState());
        Assert.Equal(1, Wallet.Balance(Common.SeasonTicketItem));
        Assert.True(Season.CheckIfNotTimeOut());
        Assert.False(Season.CanClaim(0, isTicket: false));
    }

    [Fact]
    public void A_season_that_ends_in_a_level_takes_the_points_of_that_level()
    {
        // Ten seconds are fewer than the level takes, so the season ends during play. The points
        // still count, SecondsLeft stops at 0, and the button is gone once the map is back.
        ComeToEnd(secondsBefore: 10);
        new EventLevel(LevelType.LT_Normal).Win(game);
        Assert.Equal(0, Season.SecondsLeft);
        Assert.True(Season.Score > 0);
        game.TapWhenReady("tocontinue/Button");
        game.WaitUntil(() => MainSceneManager.instance is not null);
        game.WaitForQuietMap();
        Assert.False(game.IsShown("BattlePassBtn"));
    }

    [Fact]
    public void A_dialog_that_outlives_its_season_sells_no_ticket_but_pays_what_was_reached()
    {
        PlayerRuntimeData.SaveOptionalBeginnerGuide(2350, 1);
        UIManager.OpenPanel(Season.GetDialogName());
        game.TapAndSettle("TicketBtn");
        // One second past the end, with the purchase dialog still open. The tap on the buy button
        // must lead to no store.
        ComeToEnd(secondsBefore: -1);
        game.TapAndSettle("BuyBtn");
        game.Seconds(1);
        Assert.False(game.IsShown("StoreDialog") || game.IsShown("TicketBtn") || game.IsShown(Season.GetPurchaseDialogName()));

        int gold = Wallet.Balance(Reward.Gold);
        game.Tap("Stage0/Free");
        // Two frames are too few for the reward to finish its flight, so the gold is there after
        // the restart only if it was booked with the tap. Stage 0 needs no points, hence 40 gold
        // at a score of 0.
        game.Frames(2);
        game.Restart();
        game.WaitForTitle();
        Assert.Equal(gold + 40, Wallet.Balance(Reward.Gold));
        Assert.True(PlayerRuntimeData.CheckBattlePassRewardIsReceived(0, false));
    }

    [Fact]
    public void A_season_comes_as_soon_as_the_server_can_be_relied_on()
    {
        // Without the stored file the season can come only from the server. Begin would wait in
        // vain here, so its steps are taken singly.
        game.Restart(whileClosed: () => File.Delete(Path.Combine(game.DataFolder, "data", "BattlePassInfo.bin")));
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (ServiceCondition condition in new[] { ServiceCondition.Offline, ServiceCondition.Failing, ServiceCondition.Nonsense })
        {
            ServiceSwitches.Set(OutsideService.GameServer, condition);
            Announcing.Resume("season");
            game.Seconds(1);
            Assert.Null(Season.Ladder);
            // A failed attempt must also leave the input unlocked, or the player would be stuck on
            // the map.
            Assert.False(game.IsShown("BattlePassBtn") || Input.IsLocked);
        }
        ServiceSwitches.Set(OutsideService.GameServer, ServiceCondition.Slow);
        Announcing.Resume("season");
        game.WaitFor("BattlePassBtn");
    }

    [Fact]
    public void The_seasons_lesson_keeps_the_shop_closed_and_ends_with_its_scene()
    {
        UIManager.OpenPanel(Season.GetDialogName());
        game.Seconds(1);
        Assert.True(BeginnerGuideManager.IsTutorialOpening);
        Assert.False(game.CanTap("DiamonsBGImg"));

        // Leaving in the middle of the lesson must end it with the scene, otherwise the tutorial
        // would still count as open on the yacht.
        Global.JumpSceneToHome();
        game.WaitUntil(() => Scenes.Kind == SceneKind.Yacht);
        Assert.False(BeginnerGuideManager.IsTutorialOpening);
    }

    /// <summary>
    /// A positive number leaves that many seconds, a negative one goes past the end: with 500
    /// seconds left, 10 gives an absence of 490 seconds and -1 one of 501.
    /// </summary>
    private void ComeToEnd(int secondsBefore) => game.Minimise(TimeSpan.FromSeconds(Season.SecondsLeft - secondsBefore));

    /// <summary>
    /// The place of a score in the list becomes the number of its stage. The stages carry no
    /// rewards, so such a ladder serves only for the arithmetic of scores.
    /// </summary>
    private static SeasonLadder LadderOf(params int[] scores) => new(new GetSeasonDataResult(
        1, "", 0, 1, 1, [.. scores.Select((score, stage) => new SeasonStage(stage, score, ticketReward: null, freeReward: null))]));

    /// <summary>
    /// The announcement is resumed only on a quiet map after login, and the wait lasts until the
    /// season is running. The last half second lets what then appears settle before a test taps.
    /// </summary>
    private void Begin()
    {
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Announcing.Resume("season");
        game.WaitUntil(() => Season.CheckIfActivityNotTimeOut());
        game.Seconds(0.5);
    }
}
