using Harborbite.Content.Tables;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Description;

namespace Harborbite.Content.Kitchens;

/// <summary>
/// No counter is bare: where a kitchen says nothing else, a cloth lies over the machines that are still to come, covered baskets, jars and
/// herbs stand in for the stations, and plates lie upside down. A kitchen's own pictures of these names go before the shared ones.
/// </summary>
internal sealed class UsualCovers(ContentBuild build, KitchenDescription kitchen, RowReader reader)
{
    private const string MachineCover = "cover-machine";
    private const string PlateCover = "cover-plate";

    /// <summary>A cloth hangs lower than what crowns a machine.</summary>
    private const float ClothHeight = 0.84f;

    private static readonly string[] stationCovers = ["cover-basket", "cover-jar", "cover-herbs"];

    public void Add()
    {
        int opening = kitchen.Fixtures.Min(kitchen.FirstLevelOf);
        bool IsBare(FixtureSpec fixture) =>
            kitchen.FirstLevelOf(fixture) > opening && !kitchen.Parts.Exists(part => part.Until == fixture.Name);

        foreach (var row in kitchen.Rows.Where(row => row.Cover is null && (row.Serves || row.Stacks) && !IsInMachine(row)))
            row.Cover = Find(PlateCover);
        foreach (var machine in kitchen.Machines.Where(machine => IsBare(machine) && machine.IsSeen))
        {
            Vector2 size = SizeOf(machine);
            var cloth = size with { Y = size.Y * ClothHeight };
            Cover(machine, machine.At + (size - cloth) / 2 * machine.Scale, MachineCover, cloth);
        }
        foreach (var (index, station) in kitchen.Stations.FindAll(IsBare).Index())
            Cover(station, station.At, stationCovers[index % stationCovers.Length]);
    }

    /// <summary>Its cups stand inside a machine, which has plugs or a cloth of its own.</summary>
    private bool IsInMachine(RowSpec row) => kitchen.Machines.Exists(machine =>
        Vector2.Abs(row.At[0] - machine.At) * 2 is var apart
        && SizeOf(machine) * machine.Scale is var size
        && apart.X < size.X && apart.Y < size.Y);

    private void Cover(FixtureSpec fixture, Vector2 at, string cover, Vector2? size = null)
    {
        if (Find(cover) is not { } picture)
            return;
        var part = new PartSpec
        {
            Name = fixture.Name + "Cover",
            Picture = picture,
            At = at,
            Scale = fixture.Scale,
            Size = size,
            Until = fixture.Name,
        };
        reader.Derive(part, kitchen);
        kitchen.Parts.Add(part);
    }

    private string? Find(string cover) =>
        new[] { kitchen.PicturePath(cover), $"kitchen/{cover}" }.FirstOrDefault(path => build.Find<Sprite>(path) is not null);

    private Vector2 SizeOf(FixtureSpec fixture) => (fixture.Picture ?? fixture.Puppet) is { } look
        && build.Find<Sprite>(kitchen.PicturePath(look)) is { } sprite ? Sprite.SizeOf(sprite.Data) : default;
}
