/*
 * Checks the winter market kitchen and what its festival does beyond cooking: guests in other
 * levels and reports to its tasks after a win. The constructor opens the kitchen before each test,
 * and tests that need another level enter it over that one. FestivalActivityData holds shared
 * state, and the guests are counted in a level entered after it was set.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Events.Festival;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

public sealed class FestivalTests : KitchenPlay
{
    private const int WinterMarket = 701;
    /// <summary>
    /// The first tap starts the bake and the second, after 3.2 seconds, takes it out.
    /// </summary>
    private const string Bake = "HouseOven1 3.2 HouseOven1";

    public FestivalTests() => Visit(WinterMarket);

    [Theory]
    [InlineData("Roasters2 4.2 Roasters2 Cranberries Sprouts Cranberries Potatoes", "Platters", "1 2 3 6||")]
    [InlineData($"{Bake} Rack Canes Icing Canes Snowmen Rack Snowmen Icing", "Boards", "5 7 8 9|5 7|")]
    [InlineData("Hats Biscuits Biscuits Scarves Scarves Biscuits", "Tins", "10 11 12|10 11|10")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_bake_fills_what_is_missing_on_the_rack_and_waits_in_the_oven_while_that_is_full()
    {
        // One panel leaves by Rack, so the second bake fills that gap and the oven is empty; the
        // third, below, finds the rack full and stays in.
        Play($"{Bake} Rack {Bake}");
        Assert.Equal(("5|5|5", "5||", ""), (Contents("Panels"), Contents("Boards"), Contents("HouseOven")));

        Play(Bake);
        Assert.Equal(("5|5|5", "5"), (Contents("Panels"), Contents("HouseOven")));
    }

    [Fact]
    public void While_the_festival_runs_two_of_its_people_also_eat_elsewhere()
    {
        Assert.Equal(0, VisitorsIn(new LevelStart(1)));
        // Starts the festival for the levels entered from here on, so the count of 0 has to be
        // taken before it.
        FestivalActivityData.Instance.MapInitialzed("""{"eventId":0,"starTime":"2020-02-12","endTime":"2090-02-26"}""");
        Assert.Equal((2, 0), (VisitorsIn(new LevelStart(1)), VisitorsIn(Places.LevelOf(WinterMarket))));

        int VisitorsIn(LevelStart level)
        {
            Game.EnterLevel(level);
            return Shop.CusManager.CustomerTemplates.Count(person => person.Name.Contains("activity"));
        }
    }

    /// <summary>An amount of 0 would take away what a task has counted in earlier levels.</summary>
    [Fact]
    public void A_win_tells_the_festivals_tasks_of_the_dishes_that_were_served_and_of_no_others()
    {
        const int Chicken = 6780101, House = 6780108;
        EActivityTaskType[] dishTasks =
        [
            EActivityTaskType.Christmas_SweetHouse, EActivityTaskType.Christmas_Chicken,
            EActivityTaskType.Christmas_Gingersnap, EActivityTaskType.Christmas_GrenadineJuice,
        ];
        var heard = new ListeningFeature();
        Game.EnterLevel(Places.LevelOf(WinterMarket) with { Change = ThreeDishes });
        new Cook(Game, CookSkill.Good).Play();
        Game.WaitUntil(() => GameModeBase.GameWin);

        // Results follow the order of dishTasks, not that of the reports. Tasks without a served
        // dish must be missing, as a report with amount 0 would add a pair and fail.
        Assert.Equal(
            [(EActivityTaskType.Christmas_SweetHouse, 2), (EActivityTaskType.Christmas_Chicken, 1)],
            dishTasks.SelectMany(task => heard.Deeds.Where(deed => deed.Task.Equals(task)), (task, deed) => (task, deed.Amount)));

        void ThreeDishes(LevelInfo level)
        {
            // The goal equals the number of dishes ordered, one chicken and two houses, so the win
            // needs them all.
            level.goals = new Goals { dishes = 3 };
            level.limits = new Limits { visitors = 2 };
            level.orders.fixedOrders = [[Chicken, House], [House]];
            FeatureList.Add(heard);
        }
    }
}
