/*
 * Declares the ids that can be named, each under its kind, and then walks through the rows of all
 * tables to refer to the ids they hold. RefersToAttribute on a property tells Follow which kind
 * its numbers are. Follow calls itself for lists and nested objects, and hands the outermost row
 * along so that each reference stays tied to it.
 */
using System.Collections;
using System.Reflection;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Whatever a row names exists: a text, an item, a package, a level, a dish. Rows can be named by templates too.</summary>
public sealed class CheckReferences : TableCheck
{
    protected override void Check()
    {
        Declare(Referent.Item, Rows<BoosterInfo>().Select(row => row.id));
        Declare(Referent.Package, Rows<DailyBonusInfo>().Select(row => row.id));
        Declare(Referent.Level, Rows<LevelInfo>().Select(row => row.id));
        Declare(Referent.Dish, Rows<DishInfo>().Select(row => row.id));
        Declare(Referent.Ingredient, Rows<IngredientInfo>().Select(row => row.id));
        Declare(Referent.Machine, Rows<MachineInfo>().Select(row => row.id));
        // Disabled steps are left out, so this declares no id for them.
        Declare(Referent.Tutorial, Rows<TutorialInfo>().Where(row => row.flag != TutorialInfoTable.DisabledFlag).Select(row => row.id));
        Declare(Referent.Voice, Rows<CustomerSoundInfo>().Select(row => row.id).Append(0));
        Declare(Referent.HomeTask, Rows<TaskInfo>().Select(row => row.id));

        // The festival has no row among the cities.
        Declare(Referent.City, Rows<CityInfo>().Select(row => row.id).Append((int)EActivityCityType.Christmas));
        Declare(Referent.Restaurant,
            Rows<CityInfo>().SelectMany(row => row.regions, (_, at) => at.id).Append((int)EActivityRegionType.Christmas));

        foreach (var row in Sources.Tables.SelectMany(table => table.RowList.Cast<object>()))
            Follow(row, kind: null, row);
    }

    private void Declare(string kind, IEnumerable<int> ids)
    {
        foreach (var id in ids)
            Build.Declare(kind, $"{id}");
    }

    private void Follow(object? value, string? kind, object row)
    {
        // Zero and negative numbers count as naming nothing, and a number without a kind is plain
        // data.
        if (value is int id and > 0 && kind is not null)
        {
            Refer(kind, id, row);
        }
        else if (value is IList list)
        {
            // Entries inherit the kind of their list, at any depth: [[11, 12], [13]] under a
            // marked property gives three references.
            foreach (var entry in list)
                Follow(entry, kind, row);
        }
        else if (value?.GetType() is { IsClass: true } type && type.Namespace == typeof(ConfigTable).Namespace)
        {
            // Only classes from the namespace of ConfigTable are opened, which keeps strings and
            // library types out. Each property starts with the kind from its own attribute, or
            // with null, and does not inherit that of the object around it.
            foreach (var property in type.GetProperties())
                Follow(property.GetValue(value), property.GetCustomAttribute<RefersToAttribute>()?.Kind, row);
        }
    }
}
