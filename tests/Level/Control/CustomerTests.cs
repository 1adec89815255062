/*
 * Follows customers through a visit in a small running level: sitting down, losing patience, being
 * served, paying, leaving and coming back. Start takes one list of dishes per customer,
 * WaitForSeated returns those who sit, and Serve tells whether anybody took the dish. Game then
 * moves the time on, so each expectation depends on how many seconds or frames were played before
 * it. Results are read from the guest himself and from the totals in PlayerLevelData.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;

namespace Harborbite.Tests.Level.Control;

public sealed class CustomerTests : LevelTest
{
    private static int PriceOf(int dish) => CDManager.Table<DishInfoTable>().GetDishPrice(1, dish);

    [Theory]
    [InlineData(1f, true)]
    [InlineData(0.5f, true)]
    [InlineData(0.45f, false)]
    public void Half_of_the_patience_is_the_border_for_like_and_tip(float share, bool isContent)
    {
        Start(Orders(1, Cream));
        var guest = WaitForSeated(1)[0];
        // ChangeSatisfaction sets the value and does not add to it, so the guest now stands at
        // exactly this share of his patience.
        guest.ChangeSatisfaction(share * guest.MaxSatisfaction);

        Assert.False(Serve(Plain));
        Assert.True(Serve(Cream));

        Assert.Equal(PriceOf(Cream), PlayerLevelData.CurEarnGolds);
        Assert.Equal(isContent ? 1 : 0, PlayerLevelData.CurGoodCount);
        // The tip is the rate times the share of patience left times the price, rounded. At a
        // share of 0.5 it is half of what a fully patient guest gives, and at 0.45 it drops to
        // nothing.
        Assert.Equal(isContent ? (int)MathF.Round(Level.LevelController.TipsRate * share * PriceOf(Cream)) : 0, PlayerLevelData.CurTip);
        Assert.Equal(isContent, guest.Tip > 0);
        // The two waits enclose the moment of leaving: at 1.9 s he still sits, and by 2.1 s the
        // seat is free.
        Game.Seconds(1.9);
        Assert.Equal(ECustomerStatus.CS_WaitLeave, guest.MyStatus);
        Game.Seconds(0.2);
        Assert.True(Level.Seating.AllSeatsEmpty());
    }

    [Fact]
    public void A_guest_pays_when_the_last_dish_is_there()
    {
        Start(Orders(1, Cream));
        WaitForSeated(1);
        Serve(Cream);
        // The payment popup waits for the dish to land, so there is none 0.05 s before the end of
        // the flight and one 0.05 s after it.
        Game.Seconds(IngredientGroup.FlightSeconds - 0.05);
        Assert.Empty(Scenes.FindAll<TipPopup>());
        Game.Seconds(0.1);
        Assert.Single(Scenes.FindAll<TipPopup>());
    }

    [Fact]
    public void A_dish_goes_to_the_least_patient_who_wants_it_and_wins_back_a_third()
    {
        Start([[Plain, Plain], [Plain, Cream, Plain], [Cream]]);
        // Sorting by ID brings the guests into the order of their lists above, whatever order they
        // sat down in.
        var guests = WaitForSeated(3).OrderBy(guest => guest.ID).ToArray();
        foreach (var (guest, patience) in guests.Zip([8, 5, 2]))
            guest.ChangeSatisfaction(patience);

        // Guest 2 has the least patience but wants only Cream, so Plain goes to guest 1 with 5 and
        // not to guest 0 with 8.
        Serve(Plain);
        Assert.Equal([true, false, false], guests[1].DemandList.Select(demand => demand.IsOK));
        Assert.Equal(5 + Patience / 3, guests[1].Satisfaction, 0.01);
        Assert.True(guests[1].IsGetGood);

        // The third won back has lifted guest 1 above the 8 of guest 0, so the second Plain goes
        // to guest 0 although guest 1 still wants one.
        Serve(Plain);
        Assert.Equal([true, false], guests[0].DemandList.Select(demand => demand.IsOK));
        Game.Seconds(2.1);
        // Guest 1 began with three entries; the one for the served dish has been switched off by
        // now and two remain.
        Assert.Equal(2, guests[1].Menu.Children.Count(entry => entry.Active));
    }

    [Fact]
    public void A_customer_left_waiting_shows_every_stage_and_counts_as_lost_on_walking_off()
    {
        Start(Orders(1, Plain));
        var guest = WaitForSeated(1)[0];
        List<(Mood, ESatisColorType)> stages = [];
        while (guest.IsSeated)
        {
            // One sample is taken per frame, at 60 frames a second. Distinct keeps the order of
            // first appearance, so the list below checks the sequence of the stages as well, and
            // the number of samples divided by 60 gives the seconds he sat.
            stages.Add((guest.Body.Mood, guest.Display.Bar.Band));
            Game.Frames();
        }

        Assert.Equal(
            [
                (Mood.Calm, ESatisColorType.ESCT_Green), (Mood.Impatient, ESatisColorType.ESCT_Green),
                (Mood.Angry, ESatisColorType.ESCT_Yellow), (Mood.Angry, ESatisColorType.ESCT_Red),
            ],
            stages.Distinct());
        Assert.Equal(Patience, stages.Count / 60f, 0.1);
        Assert.False(Serve(Plain));
        Assert.Equal(0, PlayerLevelData.CurLastCustomerCount);
        // He refuses dishes as soon as he gives up his seat, but is counted as lost only about a
        // second later.
        Game.Seconds(1.1);
        Assert.Equal(1, PlayerLevelData.CurLastCustomerCount);
    }

    [Fact]
    public void An_order_s_bubble_is_never_empty_and_closes_before_the_customer_gets_up()
    {
        Start([[Plain, Cream]]);
        var guest = WaitForSeated(1)[0];
        Serve(Plain);
        Game.Seconds(1);
        Serve(Cream);

        // Checks every frame in which the bubble is open. The status after the loop proves that it
        // closed while the guest was still sitting.
        while (guest.Display.Node.Active)
        {
            Assert.Contains(guest.Menu.Children, entry => entry.Active);
            Game.Frames();
        }
        Assert.Equal(ECustomerStatus.CS_WaitLeave, guest.MyStatus);
    }

    [Fact]
    public void Others_pass_behind_a_guest_until_he_walks_off_himself()
    {
        Start(Orders(1, Plain));
        var guest = WaitForSeated(1)[0];
        Game.WaitUntil(() => guest.IsShowMenu);
        // The draw order is noted while he sits. It has to stay the same through the wait after
        // the meal and fall only when he starts to walk.
        int? seated = guest.Body.Node.Order;
        Serve(Plain);
        Game.Seconds(1);
        Assert.Equal(ECustomerStatus.CS_WaitLeave, guest.MyStatus);
        Assert.Equal(seated, guest.Body.Node.Order);
        Game.WaitUntil(() => guest.MyStatus == ECustomerStatus.CS_Leaving);
        Assert.True(guest.Body.Node.Order < seated);
    }

    [Fact]
    public void The_body_slows_down_after_the_customer_has_arrived_and_catches_up_on_the_way_out()
    {
        Start(Orders(1, Plain));
        var guest = WaitForSeated(1)[0];
        // The body's X is relative to the customer, so a sign opposite to Speed means that it
        // trails behind the direction of walking. It has closed the gap 0.3 s after he sits down.
        var behind = guest.Body.Node.LocalPosition.X;
        Game.Seconds(0.3);
        Assert.True(behind * guest.Speed < 0);
        Assert.Equal(0, guest.Body.Node.LocalPosition.X);

        Serve(Plain);
        Game.WaitUntil(() => guest.MyStatus == ECustomerStatus.CS_Leaving);
        // On the way out the body trails again at 0.2 s and has caught up by 0.65 s.
        Game.Seconds(0.2);
        Assert.True(guest.Body.Node.LocalPosition.X * guest.Speed < 0);
        Game.Seconds(0.45);
        Assert.Equal(0, guest.Body.Node.LocalPosition.X);
    }

    [Fact]
    public void A_candy_restores_patience_once_and_does_not_call_back_who_was_served_meanwhile()
    {
        Start([[Plain], [Cream]]);
        var guests = WaitForSeated(2).OrderBy(guest => guest.ID).ToArray();
        Array.ForEach(guests, guest => guest.ChangeSatisfaction(4));
        PropManager.AddProp((int)EProp.EP_PropCandy, 1);
        var candies = PropManager.GetPropCount((int)EProp.EP_PropCandy);

        Level.Boosters.UsePropInRestaurant((int)EProp.EP_PropCandy);
        // The second use comes while the first candy is still at work and must not take another
        // from the stock.
        Level.Boosters.UsePropInRestaurant((int)EProp.EP_PropCandy);
        // Guest 1 is served before the candy has taken effect, so its effect must not put him back
        // on his seat.
        Serve(Cream);
        Game.WaitUntil(() => guests[0].GetCurrentSatisfaction() > 0.999f);
        Game.Seconds(1);

        Assert.Equal(candies - 1, PropManager.GetPropCount((int)EProp.EP_PropCandy));
        // Patience drains by one point a second, so one second after being full he is one point
        // down.
        Assert.Equal(Patience - 1, guests[0].Satisfaction, 0.1);
        Assert.False(guests[1].IsSeated);
    }

    [Fact]
    public void Boosters_slow_the_drain_double_the_price_and_turn_orders_into_drinks()
    {
        Start(Orders(2, Plain, Cream), boosters: [EProp.EP_PropMusicPlayer, EProp.EP_PropGreenFood, EProp.EP_PropOnlyDrink]);
        var guest = WaitForSeated(1)[0];
        Game.Seconds(5);

        // Five seconds cost four points here, where they would cost five without boosters.
        Assert.Equal(Patience - 4, guest.Satisfaction, 0.1);
        Assert.Equal([Juice, Juice], guest.DemandList.Select(demand => demand.DemandProductID));
        Serve(Juice);
        Game.Seconds(1);
        Assert.Equal(2 * PriceOf(Juice), PlayerLevelData.CurEarnGolds);
    }

    [Fact]
    public void The_tip_booster_doubles_as_many_tips_as_it_has_charges()
    {
        Start(Orders(5, Cream), boosters: EProp.EP_PropAddMoreTip);
        List<int> tips = [];
        while (tips.Count < 5)
        {
            var guest = WaitForSeated(1)[0];
            // Full patience makes the share 1 for each guest, so the tips differ only by the
            // booster's doubling.
            guest.ChangeSatisfaction(Patience);
            Serve(Cream);
            tips.Add(guest.Tip);
        }

        var single = (int)MathF.Round(TipRate * PriceOf(Cream));
        // Five guests against four charges: the last one gives a single tip.
        Assert.Equal([2 * single, 2 * single, 2 * single, 2 * single, single], tips);
    }

    [Fact]
    public void Somebody_else_comes_for_each_customer_whom_the_bomb_sends_away()
    {
        Start(Orders(2, Plain));
        WaitForSeated(2);
        Level.BombClick();
        Assert.Empty(Seated);

        WaitForSeated(2);
        // Two orders led to four arrivals, because both guests sent away were replaced, and
        // neither counts as lost.
        Assert.Equal((4, 0), (GameInstance.CustomerPresentCount, PlayerLevelData.CurLastCustomerCount));
    }

    [Fact]
    public void Nobody_is_in_the_room_twice_and_people_come_back_fresh()
    {
        // The long startWait keeps the level's own arrivals away while the test calls customers in
        // itself.
        Start(Orders(40, Plain), level => level.orders.startWait = 1000);
        var manager = Level.CusManager;
        // Forty are asked for, more than there are templates. OfType drops the nulls that come
        // back once nobody is left to send.
        var crowd = Enumerable.Range(0, 40).Select(_ => manager.GenerateCustomer(EShopType.EST_CupCake)).OfType<Customer>().ToList();
        Assert.Equal(manager.CustomerTemplates.Length, crowd.Distinct().Count());
        Assert.InRange(crowd.Count, 12, manager.CustomerTemplates.Length);

        var guest = crowd[0];
        string[] fresh = StateOf(guest);
        guest.OnGotoSeat(0, Level.Seats[0]);
        crowd.Skip(1).ToList().ForEach(other => other.Enabled = false);
        Game.WaitUntil(() => guest.IsShowMenu);
        Assert.True(Serve(Plain) && guest.Tip > 0);
        Game.WaitUntil(() => !guest.Node.Active);
        // The rest of the crowd is still in the room, so the guest who has just left is the only
        // one who can come.
        Assert.Same(guest, manager.GenerateCustomer(EShopType.EST_CupCake));
        // Each primitive or enum property must read as it did before his first visit; a value left
        // over from it shows up by name.
        Assert.Equal(fresh, StateOf(guest));
        guest.OnGotoSeat(3, Level.Seats[3]);
        Game.WaitUntil(() => guest.IsShowMenu);

        Assert.Equal(Mood.Calm, guest.Body.Mood);
        Assert.True(guest.Display.Bubble.Node.IsActiveInTree);
        // One entry for one wish: nothing of the first visit's menu is left.
        Assert.Single(guest.Menu.Children);
        Assert.True(Serve(Plain));
    }

    /// <summary>All that a guest and its parts tell of this visit.</summary>
    private static string[] StateOf(Customer guest) =>
    [
        .. new object[] { guest, guest.Body, guest.Display, guest.Display.Bar, guest.Display.Bubble }.SelectMany(part =>
            part.GetType().GetProperties().Where(property => property.PropertyType.IsPrimitive || property.PropertyType.IsEnum)
                .Where(property => property.Name is not (nameof(Customer.ID) or nameof(Customer.Speed)))
                .Select(property => $"{part.GetType().Name}.{property.Name} = {property.GetValue(part)}")),
    ];

    [Fact]
    public void A_combo_shows_its_badges_from_the_third_dish_to_the_eighth()
    {
        Start(Orders(3, Plain, Plain, Plain));
        WaitForSeated(3);
        // Nine dishes fill all nine wishes. The first two and the ninth bring no badge, so six are
        // expected.
        for (var i = 0; i < 9; i++)
            Serve(Plain);

        Assert.Equal(
            ["x3", "x4", "x5", "x6", "x7", "x8"], Scenes.FindAll<ComboBadge>().Select(badge => badge.Node.GetBelow<Label>()!.Text));
        Game.Seconds(2.7);
        Assert.False(Game.IsShown("combo"));
    }
}
