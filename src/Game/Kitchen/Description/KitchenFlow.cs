namespace Harborbite.Kitchen.Description;

/// <summary>What can lie in a slot of a row: ingredient numbers, rising.</summary>
public sealed record Plate(RowSpec Row, IReadOnlyList<int> Held)
{
    public bool Is(DishSpec dish) => dish.Of.Count == Held.Count && dish.Of.TrueForAll(Held.Contains);
}

/// <summary>Follows a kitchen's rules to see what a player can make in it.</summary>
public static class KitchenFlow
{
    /// <summary>Everything that some order of taps puts into a slot, with all devices and stations there.</summary>
    public static List<Plate> ReachablePlates(this KitchenDescription kitchen)
    {
        List<Plate> plates = [.. kitchen.Rows.Select(row => new Plate(row, []))];
        for (int known = 0; known < plates.Count;)
        {
            known = plates.Count;
            foreach (var next in plates.SelectMany(plate => Successors(kitchen, plate, plates)).ToList())
            {
                if (!plates.Exists(plate => plate.Row == next.Row && plate.Held.SequenceEqual(next.Held)))
                    plates.Add(next);
            }
        }
        return plates.FindAll(plate => plate.Held.Count > 0);
    }

    private static IEnumerable<Plate> Successors(KitchenDescription kitchen, Plate plate, List<Plate> known)
    {
        var (row, held) = plate;
        var fromStations = kitchen.Stations.Where(station => station.Onto == row.Name && station.Fits(station.Ingredient, held))
            .Select(station => station.Ingredient);
        var fromMachines = kitchen.Machines.Where(machine => machine.Row == row.Name).Select(machine => machine.Makes).Append(row.Refills)
            .Where(ingredient => ingredient > 0 && held.Count == 0);
        var fromRows = known.Where(other => other.Row.Onto == row.Name && other.Held is [var first, ..] && other.Row.Fits(first, held))
            .Select(other => other.Held);
        return fromStations.Concat(fromMachines).Select(IReadOnlyList<int> (ingredient) => [ingredient]).Concat(fromRows)
            .Select(added => new Plate(row, [.. held.Union(added).Order()]));
    }
}
