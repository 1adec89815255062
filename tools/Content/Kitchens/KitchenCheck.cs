using Harborbite.Content.Tables;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Content.Kitchens;

/// <summary>Checks that a kitchen's parts fit together, that every dish can be made, and that no slot can get stuck.</summary>
internal sealed class KitchenCheck(ContentBuild build, KitchenDescription kitchen, RowReader reader)
{
    private bool holds = true;

    /// <summary>Whether the kitchen is sound enough to be built.</summary>
    public bool Run()
    {
        CheckNumbers();
        CheckReferences();
        CheckPictures();
        if (!holds)
            return false;
        CheckDevices();
        CheckTouches();
        CheckFlow();
        return holds;
    }

    /// <summary>Leaves out the settings that are 0.</summary>
    private static List<int> Named(params int[] numbers) => [.. numbers.Where(number => number != 0)];

    private void CheckNumbers()
    {
        foreach (var item in kitchen.Devices.Concat<UpgradeSpec>(kitchen.Ingredients))
        {
            int steps = item is DeviceSpec device ? device.Portions.Count - 1 : Common.MaxValidIngredientLv - 1;
            Require(item.Gold.Count == steps && item.Recommended.Count == steps && item.Diamonds.Count >= steps, item,
                $"Gold, Diamonds and Recommended have an entry for each of its {steps} steps");
        }
        foreach (var device in kitchen.Devices)
        {
            Require(Math.Min(device.CookSeconds.Count, device.BurnSeconds.Count) >= device.Portions.Count, device,
                "CookSeconds and BurnSeconds have an entry for each of its Portions");
        }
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
        RequireIngredients(kitchen, kitchen.SpecialIngredients);
        foreach (var layout in kitchen.Layouts)
        {
            RequireIngredients(layout, [.. layout.Ignores, .. Named([.. layout.Places.Select(place => place.Ingredient)])]);
            Require(layout.Places.TrueForAll(place => place.Ingredient == 0 != (place.Rank == 0)), layout,
                "a Place has an Ingredient or a Rank");
        }
        if (kitchen.Tower is { } tower)
            Require(tower.Stands.Count == tower.Groups.Count, tower, "Stands needs a picture for each of the Groups");
        foreach (var fixture in kitchen.Fixtures.Where(fixture => fixture.LevelOf != 0))
            RequireIngredients(fixture, [fixture.LevelOf]);
        foreach (var station in kitchen.Stations)
            RequireIngredients(station, [station.Ingredient]);
        foreach (var source in kitchen.Stations.Concat<SourceSpec>(kitchen.Rows))
        {
            RequireIngredients(source, [.. source.Needs, .. source.Not]);
            RequireRow(source, source.Onto);
        }
        foreach (var row in kitchen.Rows)
        {
            RequireDevices(row, [row.Device]);
            Require(!row.Stacks || kitchen.Tower is not null, row, "a row that stacks needs a Tower");
            RequireIngredients(row, Named(row.Refills));
        }
        foreach (var machine in kitchen.Machines)
        {
            RequireDevices(machine, [machine.Device]);
            RequireIngredients(machine, Named(machine.Makes));
            RequireRow(machine, machine.Row);
            Require(machine.Row is not null || machine is { Makes: 0, Pours: null }, machine, "a machine that makes or pours needs a Row");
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
        foreach (var item in kitchen.Devices.Concat<UpgradeSpec>(kitchen.Ingredients))
            RequirePictures(item, item.Icon);
        foreach (var fixture in kitchen.Fixtures)
            RequirePictures(fixture, fixture.Picture, fixture.Working, (fixture as RowSpec)?.Cover);
        foreach (var part in kitchen.Fixtures.SelectMany(fixture => fixture.Parts).Concat(kitchen.Parts))
            RequirePictures(part, part.Picture);
    }

    private void CheckLayer(LayerSpec layer)
    {
        RequirePictures(layer, layer.Picture, layer.Raw, layer.Cooking, layer.Burnt);
        foreach (string path in layer.Puppet is null ? [] : kitchen.PathsByLevel(layer.Puppet))
            build.Refer(Rig.Kind, path, reader.PlaceOf(layer));
        RequireDevices(layer, Named(layer.LevelOfDevice, layer.SecondLevelOfDevice));
        RequireIngredients(layer, [.. Named(layer.LevelOf, layer.SecondLevelOf), .. layer.Unless]);
    }

    private void CheckDevices()
    {
        foreach (var row in kitchen.Rows)
        {
            Require(row.At.Count >= kitchen.Device(row.Device).Portions.Max(), row, "At needs a place for each of the device's Portions");
            Require(!row.Cooks || HasWorkTime(row.Device), row, "its device needs CookSeconds from 1 up");
        }
        foreach (var machine in kitchen.Machines.Where(machine => machine is { Makes: > 0, Clock: not null }))
            Require(HasWorkTime(machine.Device), machine, "its device needs CookSeconds from 1 up");

        bool HasWorkTime(int device) => kitchen.Device(device).CookSeconds.Min() > 0;
    }

    private void CheckTouches()
    {
        HashSet<TmTouchData> touches = [];
        HashSet<string> names = [];
        foreach (var fixture in kitchen.Fixtures)
        {
            Require(fixture.Name != "" && names.Add(fixture.Name), fixture, "it needs a Name of its own");
            Require(
                fixture.Tap is null || touches.Add(fixture.TouchOf(0)), fixture, "its taps are like another's: change Touch or TouchGroup");
        }
    }

    private void CheckFlow()
    {
        var plates = kitchen.ReachablePlates();
        foreach (var dish in kitchen.Dishes.Where(dish => dish is { Of.Count: > 0, ByHand: false }))
            Require(plates.Exists(plate => (plate.Row.Serves || plate.Row.Stacks) && plate.Is(dish)), dish,
                "no order of taps puts this dish into a row that serves");
        foreach (var plate in plates.Where(plate => plate.Row is not { Throws: true, Tap: not null }))
        {
            bool leaves = plate.Row.Serves ? kitchen.Dishes.Any(plate.Is) : kitchen.Device(plate.Row.Device).BurnSeconds.Max() == 0;
            Require(leaves, plate.Row, $"ingredients {string.Join(' ', plate.Held)} can get stuck here: neither served nor thrown away");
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

    private void RequireRow(object record, string? name) =>
        Require(name is null || kitchen.Rows.Exists(row => row.Name == name), record, $"there is no row \"{name}\"");

    private void RequirePictures(object record, params string?[] pictures)
    {
        foreach (string path in pictures.OfType<string>().SelectMany(kitchen.PathsByLevel))
            Require(build.Find<Sprite>(path) is not null, record, $"there is no sprite \"{path}\"");
    }

    private void Require(bool condition, object record, string message)
    {
        if (condition)
            return;
        holds = false;
        build.Fault(reader.PlaceOf(record), message);
    }
}
