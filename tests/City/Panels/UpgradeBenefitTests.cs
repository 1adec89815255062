/*
 * Buys upgrades in rounds and measures the kitchen before and after each one. TryOut enters the
 * restaurant's last level and makes a Found for each upgrade: its numbers in the dialog's wording
 * and the names of its pictures. Buy reads the dialog as it pays, and both sides pass through
 * Describe, so that plain strings can be compared. The measurements tap and time real devices in
 * the running kitchen, so they depend on the order in which they are taken.
 */
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Text;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;

namespace Harborbite.Tests.City.Panels;

/// <summary>Buys every step of every restaurant on the panel, and holds what the dialog promised against the kitchen.</summary>
public sealed class UpgradeBenefitTests : CityPanelTest
{
    /// <summary>Those that a player can come to.</summary>
    public static TheoryData<int> Restaurants =>
        [.. Places.ReadList(() => Places.Restaurants().Intersect(CDManager.Table<LevelInfoTable>().Rows.Select(level => level.region)))];

    /// <summary>
    /// Looked up at each use, so it gives the kitchen of the latest entry. It needs a running
    /// level; the cast fails without a kitchen.
    /// </summary>
    private KitchenController Shop => (KitchenController)Game.Level;

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Every_step_brings_what_its_dialog_promises_and_shows_in_the_kitchen(int restaurant)
    {
        // There is at least one such row, because Restaurants keeps only regions that occur in
        // this table.
        LevelInfo last = CDManager.Table<LevelInfoTable>().Rows.Where(row => row.region == restaurant).MaxBy(row => row.lvl)!;
        var level = new LevelStart(last.lvl, City: last.cityId)
        {
            Change = row =>
            {
                row.orders.startWait = 1000;
                row.limits = new Limits { visitors = 10 };
            },
        };
        List<Upgrade> all = [.. Upgrade.DevicesOf(restaurant), .. Upgrade.IngredientsOf(restaurant)];

        Dictionary<Upgrade, Found> before = TryOut(level, all);
        // The devices are ahead by a step, so that none changes its looks only because of its food, and no food because of its device.
        List<Upgrade> onSale = all.FindAll(upgrade => !upgrade.IsAtMax && upgrade.IsDevice);
        // Each purchase raises a level by one, so the rounds come to an end. With three levels
        // each, devices go to 2, then devices to 3 and ingredients to 2, then ingredients to 3.
        while (onSale.Count > 0)
        {
            Game.EnterBareCity(level);
            // Filled up again in each round, so that a lack of gold cannot be why a step is not
            // bought.
            Purse = (100000, 0);
            Open(Common.DeviceUpgradePanel + restaurant);

            // One purchase may raise another ingredient too, which then waits for the next round.
            Dictionary<Upgrade, int> levels = onSale.ToDictionary(upgrade => upgrade, upgrade => upgrade.Level);
            // The filter runs lazily, just before each purchase, because ToDictionary draws one
            // upgrade at a time. An ingredient that an earlier purchase has raised is therefore
            // skipped; making a list of the filtered items first would lose that.
            Dictionary<Upgrade, (string Now, string Next)> promises =
                onSale.Where(upgrade => upgrade.Level == levels[upgrade]).ToDictionary(upgrade => upgrade, Buy);

            Dictionary<Upgrade, Found> after = TryOut(level, all);
            Assert.All(promises.Keys, upgrade =>
            {
                // The dialog's present values must match the kitchen before the purchase, and its
                // next values the kitchen after it. The lines below add that numbers and looks did
                // change.
                Assert.Equal(promises[upgrade], (before[upgrade].Numbers, after[upgrade].Numbers));
                Assert.NotEqual(before[upgrade].Numbers, after[upgrade].Numbers);
                Assert.NotEqual(before[upgrade].Look, after[upgrade].Look);
            });
            // The last measurement becomes the next starting point, which also takes in
            // ingredients that were raised along with another.
            before = after;
            onSale = all.FindAll(upgrade => !upgrade.IsAtMax);
        }
    }

    /// <summary>
    /// Leaves out zeros, so a measurement that does not apply to a device vanishes: a time of 0s
    /// and 3 portions give "Portions 3". The order of the pairs counts, since the results are
    /// compared as text.
    /// </summary>
    private static string Describe(params IEnumerable<(string Name, string Value)> numbers) =>
        string.Join(", ", numbers.Where(number => number.Value is not ("0" or "0s")).Select(number => $"{number.Name} {number.Value}"));

    /// <summary>The pictures that are there. A further slot that looks like the others is no new look.</summary>
    private static string LookOf(IEnumerable<Node> nodes) =>
        string.Join(' ', nodes.SelectMany(node => node.AllBelow<Graphic>()).Select(PictureOf).Distinct());

    /// <summary>
    /// An image is known by its sprite and a puppet by its rig; other graphics give null, which
    /// string.Join writes as nothing.
    /// </summary>
    private static string? PictureOf(Graphic graphic) => (graphic as Image)?.Sprite?.Name ?? (graphic as Puppet)?.Rig?.Name;

    private (string Now, string Next) Buy(Upgrade upgrade)
    {
        string kind = upgrade.IsDevice ? "Device" : "Ingredient";
        int level = upgrade.Level;
        Game.TapWhenReady($"{kind}Toggle");
        Game.TapAndSettle($"{kind}_{upgrade.Number}/UpgradableObject");
        // Read before paying, while the dialog still describes the step about to be bought.
        List<List<string>> lines = LinesOfDialog();
        Game.TapAndSettle("GoldUpgradeBtn");
        Assert.Equal(level + 1, upgrade.Level);
        // The first label is the name, the second the present value and the last the next one. A
        // line with a single number gives it for both, as it does not change.
        return (Describe(lines.Select(line => (line[0], line[1]))), Describe(lines.Select(line => (line[0], line[^1]))));
    }

    /// <summary>Each has a name, and one number or two.</summary>
    private List<List<string>> LinesOfDialog() =>
        [.. Game.Find("UpdateBenefitInfo").Children.Select(line => line.AllBelow<Label>().Select(label => label.Text).ToList())];

    private Dictionary<Upgrade, Found> TryOut(LevelStart level, List<Upgrade> upgrades)
    {
        Game.EnterLevel(level);
        return upgrades.ToDictionary(upgrade => upgrade, upgrade => upgrade.IsDevice ? TryDevice(upgrade.Number) : TryIngredient(upgrade));
    }

    /// <summary>
    /// Measures a device by the first case that fits, and the order counts: a fire or freezer with
    /// a gauge, then a block that is struck, then a chore at a station, then whatever TimeWork
    /// finds.
    /// </summary>
    private Found TryDevice(int device)
    {
        List<TmProductContainer> slots = [.. Shop.Rows.Where(row => row.Spec.Device == device).SelectMany(row => row.Slots)];
        // Also takes machines whose gauge this device stocks, so one machine can serve two
        // devices: one decides how long it lasts, the other how long stocking takes.
        List<MachineSpec> machines =
            Shop.Kitchen.Machines.FindAll(machine => machine.Device == device || machine.Gauge?.StockedBy == device);
        var parts = Shop.Kitchen.Parts.Where(part => part.Device == device)
            .Select(part => $"{KitchenDescription.SceneObject}/{part.Name}").Where(Game.IsShown).Select(Game.Find);
        // Taken before any timing, because the measurements below tap machines and empty slots and
        // could change the pictures.
        string look = LookOf([.. slots.Select(slot => slot.Node), .. machines.Select(machine => Shop.NodeOf(machine)!), .. parts]);
        // Counts slots only in rows that have more than one at some level. Other rows give 0,
        // which Describe leaves out.
        int portions = Shop.Rows.Max(row => row.Spec.Device == device && Shop.Kitchen.SlotsOf(row.Spec).Max() > 1 ? row.Slots.Count : 0);
        double seconds;
        if (machines.Find(machine => machine.Gauge is not null) is { } fire)
        {
            return new Found(fire.Device == device
                ? Describe(("How long it lasts", $"{TimeFire(Shop.NodeOf(fire)!):0}s"))
                : Describe(("Cooking time", $"{TimeStocking(Shop.NodeOf(fire)!):0}s")), look);
        }
        if (Shop.Rows.FirstOrDefault(row => row.Spec.Device == device && row.Spec is { Finishes: Trigger.ByTap, Chore: not null })
            is { } block)
            return new Found(Describe(("Blows", $"{CountBlows(block)}")), look);
        // Read from the kitchen's description rather than timed. The lists start at 0, so level 1
        // is entry 0.
        if (Shop.Kitchen.Stations.Find(station => station.Chore?.Device == device)?.Chore is { } tub)
        {
            seconds = tub.Seconds[KitchenState.DeviceLevel(device) - 1];
            portions = tub.Uses[KitchenState.DeviceLevel(device) - 1];
        }
        else
        {
            seconds = TimeWork(device, machines);
        }
        return new Found(Describe(("Cooking time", $"{seconds:0}s"), ("Portions", $"{portions}")), look);
    }

    /// <summary>The seconds that the device needs for its work, whichever kind of device it is.</summary>
    private double TimeWork(int device, List<MachineSpec> machines)
    {
        if (machines.Find(machine => machine.Tends is not null) is { } brush)
            return TimeScrub(brush);
        if (machines.Find(machine => machine is { Makes: > 0, Clock: not null }) is { } maker)
            return TimeBatch(maker);
        // Without a brush or maker, the longest work time among the slots that this device times
        // counts. DefaultIfEmpty turns an empty set into 0, where Max alone would throw, and
        // Describe then drops the time.
        return Shop.Rows.Where(row => row.Spec.Seconds == 0 && KitchenDescription.TimerOf(row.Spec) == device)
            .SelectMany(row => row.Slots).Select(slot => slot.GetDeviceWorkTime()).DefaultIfEmpty().Max();
    }

    private int CountBlows(SlotRow block)
    {
        SlotRow next = Shop.Row(block.Spec.Onto[0]);
        Game.Seconds(0.5);
        int blows = 0;
        // Strikes until something lies in the next row. The half second after each tap lets the
        // result arrive before the row is looked at, or a blow too many could be counted.
        while (next.IsEmpty)
        {
            Game.Tap(block.Slots[0].Node);
            Game.Seconds(0.5);
            blows++;
        }
        return blows;
    }

    private double TimeFire(Node wood)
    {
        var gauge = wood.Require<Gauge>();
        // Burning is timed from a full gauge, so the tap has to wait until it is fresh.
        Game.WaitUntil(() => gauge.IsFresh);
        Game.Tap(wood);
        return TimeUntil(() => gauge.Left <= 0);
    }

    private double TimeStocking(Node freezer)
    {
        freezer.Require<Gauge>().Restock();
        return TimeUntil(() => freezer.Require<Gauge>().IsFresh);
    }

    private double TimeScrub(MachineSpec brush)
    {
        Chore scrub = Shop.Row(brush.Tends!).Slots[0].Node.Require<Chore>();
        // Comes before the tap so that there is something to scrub; with nothing due the wait
        // would end at once and give 0.
        scrub.Use();
        Game.Tap(Shop.NodeOf(brush)!);
        return TimeUntil(() => !scrub.IsDue);
    }

    private double TimeBatch(MachineSpec maker)
    {
        Node machine = Shop.NodeOf(maker)!;
        var work = machine.Require<CountDownMachine>();
        // Lets a running batch finish first, since its start was not seen. The row is then cleared
        // to make room for a new one.
        Game.WaitUntil(() => !work.IsWorking);
        foreach (var slot in Shop.Row(maker.Row!).Slots)
            slot.DestroyCurrentProduct(IsDouble: false);
        // A repeating machine starts again by itself; the others need the tap. Timing begins only
        // once work is seen to start, so that one whole batch is measured.
        if (!maker.Repeats)
            Game.Tap(machine);
        Game.WaitUntil(() => work.IsWorking);
        return TimeUntil(() => !work.IsWorking);
    }

    private double TimeUntil(Func<bool> condition)
    {
        // The end is noticed only when the condition is next checked, so the result can be
        // slightly long; the callers round to whole seconds.
        double start = Game.SecondsPlayed;
        Game.WaitUntil(condition, timeout: 100);
        return Game.SecondsPlayed - start;
    }

    /// <summary>An ingredient is worth what a dish with it brings, less the listed prices of the others in it.</summary>
    private Found TryIngredient(Upgrade ingredient)
    {
        KitchenDescription kitchen = Shop.Kitchen;
        DishSpec dish = kitchen.Dishes.First(each => each.Of.Contains(ingredient.Number));
        // Prices of the other ingredients at their present levels, level 1 being entry 0. If the
        // dish brings 30 and the others are listed at 12 and 5, this ingredient is worth 13.
        int others = Upgrade.IngredientsOf(kitchen.Restaurant).Where(other => other != ingredient && dish.Of.Contains(other.Number))
            .Sum(other => kitchen.Ingredient(other.Number).Price[other.Level - 1]);
        int price = CDManager.Table<DishInfoTable>().GetDishPrice(kitchen.Restaurant, kitchen.DishId(dish.Number)) - others;
        // An ingredient with a station of its own is judged by how that looks; for any other, the
        // finished dish is created and its pictures are taken.
        Node shown = kitchen.Stations.Find(station => station.Ingredient == ingredient.Number) is { } supply
            ? Shop.NodeOf(supply)!
            : TmProductManager.InScene.CreateMenu(kitchen.DishId(dish.Number), null);
        return new Found(Describe(("Selling price", $"{price}")), LookOf([shown]));
    }

    private sealed record Found(string Numbers, string Look);
}
