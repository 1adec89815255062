using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every dish is in one group of its restaurant, and every group has devices to make it.</summary>
public sealed class CheckDishGroups : TableCheck
{
    protected override void Check()
    {
        foreach (var group in Rows<DishGroupInfo>())
            Require(group is { machines: [_, ..], dishes: [_, ..], weight: >= 0 }, group, "it needs machines, dishes and a weight >= 0");

        var groupsOf = Rows<DishGroupInfo>()
            .SelectMany(group => group.dishes, (group, dish) => (group, dish))
            .ToLookup(at => at.dish, at => at.group);
        foreach (var dish in Rows<DishInfo>())
        {
            // A tower is put together from plates that are ordered, so it need not be in a group itself.
            var groups = groupsOf[dish.id].ToList();
            bool isInOneGroup = groups is [var group] && group.region == dish.region;
            bool isTowerWithoutGroup = groups is [] && dish.dishes is not null;
            Require(isInOneGroup || isTowerWithoutGroup, dish,
                "a dish is in exactly one dish group of its restaurant");
        }
    }
}
