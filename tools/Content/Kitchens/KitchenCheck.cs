using Harborbite.Content.Tables;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Content.Kitchens;

/// <summary>Checks that a kitchen's numbers, names and pictures fit together, and then that it can be played.</summary>
internal sealed class KitchenCheck(ContentBuild build, KitchenDescription kitchen, RowReader reader)
{
    private const int DrinkGroup = 31;

    private bool isValid = true;

    /// <summary>Whether the kitchen can be built.</summary>
    public bool Run()
    {
        CheckNumbers();
        CheckReferences();
        CheckFixtures();
        CheckPictures();
        if (!isValid)
            return false;
        CheckDevices();
        CheckMechanisms();
        if (!isValid)
            return false;
        foreach (var (record, fault) in new PlayCheck(kitchen).Faults())
            Fault(record, fault);
        return isValid;
    }

    /// <summary>Leaves out the settings that are 0.</summary>
    private static List<int> WithoutZeros(params int[] numbers) => [.. numbers.Where(number => number != 0)];

    private bool IsLoop(int sound) =>
        build.Find<SoundClip>(ClipTable.Paths.Single(clip => clip.Key == sound).Value) is { } asset
        && SoundClip.Decode(asset.Path, asset.Data).Traits.IsLoop;

    private void CheckNumbers()
    {
        int opening = kitchen.Devices.Min(device => device.From);
        foreach (var item in kitchen.Devices.Concat<UpgradeSpec>(kitchen.Ingredients))
        {
            int steps = StepsOf(item);
            int priced = kitchen.SellsUpgrades && item is not IngredientSpec { RisesWith: > 0 } ? steps : 0;
            Require(item.Gold.Count == priced && item.Recommended.Count == steps && item.Diamonds.Count >= priced, item,
                $"Gold and Diamonds have an entry for each of {priced} steps with a price, and Recommended one for each of its {steps}");
            Require(!kitchen.SellsUpgrades || item.Recommended.All(level => level > opening), item,
                "nothing is Recommended for the very first level: the player sees the kitchen there, and upgrades it afterwards");
        }
        foreach (var ingredient in kitchen.Ingredients)
            Require(ingredient.Number is > 0 and <= Food.LastIngredient, ingredient, $"its Number lies from 1 to {Food.LastIngredient}");
        foreach (var device in kitchen.Devices)
        {
            Require(Math.Min(device.CookSeconds.Count, device.BurnSeconds.Count) >= device.Portions.Count, device,
                "CookSeconds and BurnSeconds have an entry for each of its Portions");
        }
    }

    private int StepsOf(UpgradeSpec item)
    {
        if (item is DeviceSpec device)
            return device.Portions.Count - 1;
        return kitchen.SellsUpgrades ? Common.MaxValidIngredientLv - 1 : 0;
    }

    private void CheckReferences()
    {
        foreach (var group in kitchen.Groups)
            RequireDevices(group, group.Devices);
        foreach (var dish in kitchen.Groups.SelectMany(group => group.Dishes))
        {
            RequireIngredients(dish, dish.Of);
            Require(dish is { Of: [_, ..], Stacks: [] }, dish, "a dish needs Of; stacks follow from the Tower");
        }
        foreach (var follower in kitchen.Ingredients.Where(ingredient => ingredient.RisesWith > 0))
        {
            Require(kitchen.Ingredients.Exists(other => other.Number == follower.RisesWith && other.RisesWith == 0), follower,
                "RisesWith needs an ingredient with costs of its own");
        }
        RequireIngredients(kitchen, kitchen.SpecialIngredients);
        Require(kitchen.Groups.Exists(group => group.Number == DrinkGroup), kitchen, $"the drinks-only booster needs a Group {DrinkGroup}");
        foreach (var layout in kitchen.Layouts)
        {
            RequireIngredients(layout, [.. layout.Ignores, .. WithoutZeros([.. layout.Places.Select(place => place.Ingredient)])]);
            Require(layout.Places.TrueForAll(place => (place.Ingredient == 0) != (place.Rank == 0)), layout,
                "a Place has an Ingredient or a Rank");
        }
        if (kitchen.Tower is { } tower)
            Require(tower.Stands.Count == tower.Groups.Count, tower, "Stands needs a picture for each of the Groups");
    }

    private void CheckFixtures()
    {
        HashSet<string> names = [];
        foreach (var fixture in kitchen.Fixtures)
        {
            bool isNew = names.Add(fixture.Name);
            Require(fixture.Name != "" && isNew, fixture, "it needs a Name of its own");
            RequireIngredients(fixture, WithoutZeros(fixture.LevelOf, fixture.ComesWith));
            RequireDevices(fixture, WithoutZeros(fixture.LevelOfDevice));
        }
        foreach (var machine in kitchen.Fixtures.OfType<MachineSpec>().Where(machine => machine.Hum > 0))
            Require(IsLoop(machine.Hum), machine, "the sound that goes on while it works needs a \"loop\" in its recipe");
        foreach (var part in kitchen.Parts.Where(part => part.Until is not null))
            Require(part.Name is not null && names.Contains(part.Until!), part, "it needs a Name, and Until that of a fixture");
        CheckHints(names);
        CheckSources();
        CheckRows();
        CheckMachines();
    }

    private void CheckHints(HashSet<string> fixtures)
    {
        foreach (var hint in kitchen.Hints)
        {
            foreach (string name in hint.Taps.Append(hint.KnownBy).OfType<string>())
                Require(fixtures.Contains(name), hint, $"there is no fixture \"{name}\"");
            RequireRows(hint, hint.First);
            RequireIngredients(hint, [.. hint.Holds, .. hint.Lacks]);
        }
    }

    private void CheckSources()
    {
        foreach (var source in kitchen.Fixtures.OfType<SourceSpec>())
        {
            RequireIngredients(source, [.. source.Needs, .. source.AnyOf, .. source.Not, .. source.Also, .. source.Prefers]);
            RequireDevices(source, WithoutZeros(source.Chore?.Device ?? 0));
        }
        foreach (var station in kitchen.Stations)
        {
            RequireIngredients(station, [station.Ingredient]);
            RequireRows(station, [.. station.Onto]);
        }
    }

    private void CheckRows()
    {
        foreach (var row in kitchen.Rows)
        {
            RequireDevices(row, WithoutZeros(row.Device, row.TimeOf));
            RequireRows(row, [.. row.Onto]);
            RequireIngredients(row, [.. row.Fills, .. row.Refills, .. row.Takes, .. row.ThrowsDone, .. row.Ripens]);
            RequireIngredients(row, WithoutZeros(row.TurnAdds, row.TapAdds, row.Becomes));
            RequireIngredients(row, [.. row.Gathers.SelectMany(set => set)]);
        }
    }

    private void CheckMachines()
    {
        foreach (var machine in kitchen.Machines)
        {
            RequireDevices(machine, [machine.Device, .. WithoutZeros(machine.Gauge?.StockedBy ?? 0)]);
            RequireIngredients(machine, WithoutZeros(machine.Makes));
            RequireRows(machine, machine.Row, machine.Tends, machine.Gauge?.Drives);
            Require(machine.Row is not null || machine is { Makes: 0, Pours: null }, machine, "a machine that makes or pours needs a Row");
            foreach (var time in (PartTime[])[PartTime.Standing, PartTime.Pouring])
            {
                Require(machine.Parts.Exists(part => part.When == time) == (machine.Pours == DrinkMachineType.SingleSpr), machine,
                    $"a bottle that goes from cup to cup, and no other machine, has a part When=\"{time}\"");
            }
        }
    }

    private void CheckPictures()
    {
        foreach (var ingredient in kitchen.Ingredients)
        {
            Require(ingredient.Layers.Count > 0, ingredient, "an ingredient needs a Layer");
            foreach (var layer in ingredient.Layers.Concat(ingredient.MultiLayers))
                CheckLayer(layer);
        }
        RequirePictures(kitchen, kitchen.Covers.Place, kitchen.Covers.Machine, kitchen.Covers.Emblem);
        foreach (var item in kitchen.Devices.Concat<UpgradeSpec>(kitchen.Ingredients))
            RequirePictures(item, item.Icon);
        foreach (var fixture in kitchen.Fixtures)
            RequirePictures(
                fixture, [fixture.Picture, fixture.Working, (fixture as RowSpec)?.Cover, .. (fixture as SourceSpec)?.Chore?.Looks ?? []]);
        foreach (var part in kitchen.Fixtures.SelectMany(fixture => fixture.Parts).Concat(kitchen.Parts))
        {
            RequirePictures(part, part.Picture);
            RequireDevices(part, WithoutZeros(part.Device));
        }
    }

    private void CheckLayer(LayerSpec layer)
    {
        RequirePictures(layer, layer.Picture, layer.Raw, layer.Cooking, layer.Burnt);
        foreach (string path in layer.Puppet is null ? [] : kitchen.PathsByLevel(layer.Puppet))
            build.Refer(Rig.Kind, path, reader.PlaceOf(layer));
        RequireDevices(layer, WithoutZeros(layer.LevelOfDevice, layer.SecondLevelOfDevice));
        RequireIngredients(layer, [.. WithoutZeros(layer.LevelOf, layer.SecondLevelOf, layer.ComesWith), .. layer.Unless, .. layer.With]);
    }

    private void CheckDevices()
    {
        foreach (var row in kitchen.Rows)
        {
            Require(kitchen.SlotsOf(row).Count >= kitchen.Device(row.Device).Portions.Count, row, "Slots has an entry for each level");
            Require(row.At.Count >= kitchen.SlotsOf(row).Max(), row, "At needs a place for each of the device's Portions");
            bool works = row.Cooks || row.Finishes != Trigger.Never;
            Require(!works || row.Seconds > 0 || HasWorkTime(KitchenDescription.TimerOf(row)), row,
                "its device needs CookSeconds from 1 up");
        }
        foreach (var machine in kitchen.Machines.Where(machine => machine is { Makes: > 0, Clock: not null } or { Gauge: not null }))
            Require(HasWorkTime(machine.Device), machine, "its device needs CookSeconds from 1 up");
    }

    private bool HasWorkTime(int device) => kitchen.Device(device).CookSeconds.Min() > 0;

    private void CheckMechanisms()
    {
        foreach (var row in kitchen.Rows)
        {
            Require(!row.Stacks || kitchen.Tower is not null, row, "a row that stacks needs a Tower");
            Require(row.KeepsRaw || row is { Finishes: Trigger.Never, Gathers: [] }, row, "only a row that KeepsRaw gathers and finishes");
            Require(row.Ripens is [] || (row.RipenSeconds > 0 && !kitchen.Burns(row)), row,
                "what Ripens needs RipenSeconds, and does not burn");
            Require(row is not { Piled: true, Cooks: true }, row, "a pile does not cook");
            Require(!row.HandsOnAhead || row is { At: [_], NeedsRoom: true, Finishes: not Trigger.Never }, row,
                "only a row of one slot that Finishes, and NeedsRoom, HandsOnAhead");
            Require(!row.Onto.Contains(row.Name), row, "its food moves Onto other rows");
        }
        foreach (var source in kitchen.Fixtures.OfType<SourceSpec>().Where(source => source.Chore is not null))
        {
            Require(source.Chore is { Uses: [_, ..] uses, Taps: [_, ..], Seconds: [_, ..] } && uses.Min() > 0, source,
                "a Chore has Uses from 1 up");
            Require(
                source.Tap is not null || source.Chore!.Taps.TrueForAll(taps => taps == 0), source, "a Chore with Taps needs a Tap area");
        }
        foreach (var machine in kitchen.Machines.Where(machine => machine.Gauge is not null))
        {
            var gauge = machine.Gauge!;
            Require(machine is { Tap: not null, Makes: 0 }, machine, "a machine with a Gauge needs a Tap area, and makes nothing");
            Require((gauge.Drives is null) != (gauge.Keeps is []), machine, "a Gauge either Drives a row or Keeps stations");
            Require(gauge.Keeps is [] || (gauge.StockedBy > 0 && HasWorkTime(gauge.StockedBy)), machine,
                "a Gauge that Keeps stations is StockedBy a device with CookSeconds from 1 up");
            foreach (string name in gauge.Keeps)
                Require(kitchen.Stations.Exists(station => station.Name == name), machine, $"there is no station \"{name}\"");
        }
    }

    private void RequireDevices(object record, List<int> numbers)
    {
        foreach (int number in numbers)
            Require(kitchen.Devices.Exists(device => device.Number == number), record, $"there is no device {number}");
    }

    private void RequireIngredients(object record, List<int> numbers)
    {
        foreach (int number in numbers)
            Require(kitchen.Ingredients.Exists(ingredient => ingredient.Number == number), record, $"there is no ingredient {number}");
    }

    private void RequireRows(object record, params string?[] names)
    {
        foreach (string name in names.OfType<string>())
            Require(kitchen.Rows.Exists(row => row.Name == name), record, $"there is no row \"{name}\"");
    }

    private void RequirePictures(object record, params string?[] pictures)
    {
        foreach (string path in pictures.OfType<string>().SelectMany(kitchen.PathsByLevel))
            Require(build.Find<Sprite>(path) is not null, record, $"there is no sprite \"{path}\"");
    }

    private void Require(bool condition, object record, string message)
    {
        if (!condition)
            Fault(record, message);
    }

    private void Fault(object record, string message)
    {
        isValid = false;
        build.Fault(reader.PlaceOf(record), message);
    }
}
