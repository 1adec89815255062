using Harborbite.Content.Tables;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Description;

namespace Harborbite.Content.Kitchens;

/// <summary>
/// No counter is bare: where a kitchen says nothing else, a cloth lies over the machines that are still to come, and a flat one over the
/// places of slots and stations.
/// </summary>
internal sealed class DefaultCovers(ContentBuild build, KitchenDescription kitchen, RowReader reader)
{
    /// <summary>A cloth hangs lower than what crowns a machine.</summary>
    private const float ClothHeight = 0.84f;

    public void Add()
    {
        foreach (var row in kitchen.Rows.Where(row => row.Cover is null && (row.Serves || row.Stacks) && !IsInMachine(row)))
            row.Cover = kitchen.Covers.Place;
        foreach (var row in kitchen.Rows.Where(row => row.Cover is { } cover && IsStretched(cover)))
            row.CoverSize ??= PlaceOf(row);
        foreach (var machine in kitchen.Machines.Where(machine => IsBare(machine) && machine.IsSeen))
        {
            Vector2 size = SizeOf(machine);
            var cloth = size with { Y = size.Y * ClothHeight };
            Cover(machine, machine.At + (size - cloth) / 2 * machine.Scale, kitchen.Covers.Machine, cloth * machine.Scale);
        }
        foreach (var station in kitchen.Stations.Where(IsBare))
            Cover(station, station.At + station.TapAt, kitchen.Covers.Place, PlaceOf(station));
    }

    /// <summary>Whether nothing would be seen in the place of a fixture until it comes.</summary>
    private bool IsBare(FixtureSpec fixture)
    {
        int opening = kitchen.Fixtures.Min(kitchen.FirstLevelOf);
        return kitchen.FirstLevelOf(fixture) > opening && !kitchen.Parts.Exists(part => part.Until == fixture.Name);
    }

    /// <summary>Its cups stand inside a machine, which has plugs or a cloth of its own.</summary>
    private bool IsInMachine(RowSpec row) => kitchen.Machines.Exists(machine => IsInside(row.At[0], machine));

    private bool IsInside(Vector2 place, MachineSpec machine)
    {
        Vector2 distance = Vector2.Abs(place - machine.At);
        Vector2 size = SizeOf(machine) * machine.Scale;
        return distance.X * 2 < size.X && distance.Y * 2 < size.Y;
    }

    private bool IsStretched(string cover) =>
        build.Find<Sprite>(kitchen.PicturePath(cover)) is { } sprite && Sprite.ShapeOf(sprite.Data).Slice != default;

    /// <summary>The room that a fixture takes on the counter.</summary>
    private Vector2 PlaceOf(FixtureSpec fixture) => fixture.Tap ?? SizeOf(fixture) * fixture.Scale;

    private void Cover(FixtureSpec fixture, Vector2 at, string cover, Vector2 size)
    {
        var part = new PartSpec
        {
            Name = fixture.Name + "Cover",
            Picture = cover,
            At = at,
            Size = size,
            Until = fixture.Name,
        };
        reader.CopyPlace(from: kitchen, to: part);
        kitchen.Parts.Add(part);
    }

    private Vector2 SizeOf(FixtureSpec fixture)
    {
        string? look = fixture.Picture ?? fixture.Puppet;
        CompiledAsset? sprite = look is null ? null : build.Find<Sprite>(kitchen.PicturePath(look));
        return sprite is null ? default : Sprite.ShapeOf(sprite.Data).Size;
    }
}
