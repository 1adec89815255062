using System.Reflection;
using System.Text.Json.Nodes;
using Harborbite.Core.Features;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Monkey;

/// <summary>
/// All that has to outlast a restart, by name. Nothing of it is listed by hand, so that a new switch or reward is watched from its
/// first day.
/// </summary>
public sealed class KeptState
{
    private const int MaxListed = 8;
    private const BindingFlags OfClass = BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;
    private const BindingFlags OfObject = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>What begins anew with each start, or goes on with the clock.</summary>
    private static readonly IReadOnlyList<string> passing =
    [
        "save.Version", "save.LastSaveTime", "save.LastPlayedTime", "save.Clock.", // when it was written, and when the game was started
        "save.LActData.", "save.Aside.LocalActivities[", // each start looks which activities the day has
        "save.DDNACtrlSalePackData.", // each start hears anew what is on sale
        "SecondsLeft", "SecondsToStart",
        "FruitRunDataMgr.playerDataList", "FruitRunDataMgr.previousPlayerDataList", // the others run on
        ".SelfRank", ".TempUserGroupList[", // the others in a contest have gone on, of which the game hears when it asks again
        ".LastSelfRank", ".VezevShownIntroducePanel", // what this visit has shown
        "BattlePassActivity.localAddScore", "BattlePassActivity.lastSumScore", // how much of the season's score was shown
        ".startTime", // of a contest that is not announced: the server told it, and is not asked again
    ];

    private static readonly IReadOnlyList<(string Name, Func<object?> Read)> switches =
    [
        .. typeof(HarborbiteGame).Assembly.GetExportedTypes()
            .Where(type => type is { ContainsGenericParameters: false, IsSpecialName: false }).SelectMany(SwitchesOf),
    ];

    private static readonly IReadOnlyList<string> nothing = ["", "0", "0.0", "-1", $"{false}"];

    private readonly Dictionary<string, string> values = [];

    /// <summary>The save, the stored settings, and the switches that the game goes by, whatever the save says of them.</summary>
    public static KeptState Take(GameDriver game)
    {
        string settings = Path.Combine(game.DataFolder, "settings.json");
        StoredSettings.Save();
        FileWriter.For(settings).Wait();

        // Achievements are counted beside the record, which gets them with the next save.
        PlayerRuntimeData.SaveAchievement();
        var kept = new KeptState();
        kept.Add("save", JsonNode.Parse(SaveJson.Write(PlayerRuntimeData.SaveDataRef!)));
        kept.Add("settings", JsonNode.Parse(File.ReadAllText(settings)));
        foreach ((string name, Func<object?> read) in switches)
            kept.Add(name, $"{read()}");
        return kept;
    }

    /// <summary>What the features answer on a map: what runs, what can be claimed, how far the player has come.</summary>
    public static KeptState TakeFeatures()
    {
        var kept = new KeptState();
        foreach (Feature feature in FeatureList.Of<Feature>())
        {
            kept.AddAnswers(feature.GetType().Name, feature);
            foreach (PropertyInfo list in feature.GetType().GetProperties(OfObject).Where(IsListOfRecords))
            {
                foreach ((int index, object record) in ((IEnumerable<object>?)list.GetValue(feature) ?? []).Index())
                    kept.AddAnswers($"{feature.GetType().Name}.{list.Name}[{index}]", record);
            }
        }
        return kept;
    }

    /// <summary>What the features answer, and all that the save has.</summary>
    public static KeptState TakeFeaturesAndSave()
    {
        KeptState kept = TakeFeatures();
        kept.Add("save", JsonNode.Parse(SaveJson.Write(PlayerRuntimeData.SaveDataRef!)));
        return kept;
    }

    /// <summary>Tells what is different now; null if nothing is.</summary>
    public string? DescribeChanges(KeptState now)
    {
        List<string> changed = [.. values.Keys.Union(now.values.Keys).Where(name => IsDifferent(name, now))];
        return changed is [] ? null : string.Join('\n', changed.Take(MaxListed).Select(name => Describe(name, now)));
    }

    /// <summary>Tells what was there and is not as it was; what is new does not count.</summary>
    public IReadOnlyList<string> FindLosses(KeptState now) =>
        [.. values.Where(kept => !nothing.Contains(kept.Value) && IsDifferent(kept.Key, now)).Select(kept => Describe(kept.Key, now))];

    /// <summary>
    /// Whatever a class both tells and lets be set. <see cref="PlayerRuntimeData"/> only tells of the save, for wherever the player is.
    /// </summary>
    private static IEnumerable<(string Name, Func<object?> Read)> SwitchesOf(Type type)
    {
        if (type == typeof(PlayerRuntimeData))
            yield break;
        foreach (PropertyInfo property in type.GetProperties(OfClass).Where(IsSwitch))
            yield return ($"{type.Name}.{property.Name}", () => property.GetValue(null));

        MethodInfo[] methods = type.GetMethods(OfClass);
        foreach (MethodInfo getter in methods.Where(method => IsGetter(method) && methods.Any(other => Sets(other, method))))
            yield return ($"{type.Name}.{getter.Name}", () => getter.Invoke(null, null));

        PropertyInfo? instance = type.GetProperty("Instance", OfClass);
        if (instance is null || instance.PropertyType != type || type.IsSubclassOf(typeof(Component)))
            yield break;
        foreach (PropertyInfo property in type.GetProperties(OfObject).Where(IsSwitch))
            yield return ($"{type.Name}.{property.Name}", () => property.GetValue(instance.GetValue(null)));
    }

    private static bool IsGetter(MethodInfo method) => method is { IsSpecialName: false, ContainsGenericParameters: false }
        && method.GetParameters() is [] && IsSimple(method.ReturnType);

    private static bool IsSwitch(PropertyInfo property) =>
        IsSimple(property.PropertyType) && property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true };

    /// <summary>"GetSound" is set by "SetSound" or "ChangeSound", and "Sound" by another "Sound".</summary>
    private static bool Sets(MethodInfo setter, MethodInfo getter)
    {
        string stem = getter.Name.StartsWith("Get") ? getter.Name["Get".Length..] : getter.Name;
        return (setter.Name == getter.Name || setter.Name == $"Set{stem}" || setter.Name == $"Change{stem}")
            && setter.GetParameters() is [var first, ..] && first.ParameterType == getter.ReturnType;
    }

    private static bool IsSimple(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    /// <summary>Such as today's tasks.</summary>
    private static bool IsListOfRecords(PropertyInfo property) =>
        property.PropertyType is { IsGenericType: true, GenericTypeArguments: [{ IsClass: true } record] }
        && property.PropertyType.IsAssignableTo(typeof(IEnumerable<object>))
        && record.Assembly == typeof(HarborbiteGame).Assembly && !record.IsSubclassOf(typeof(Component));

    private bool IsDifferent(string name, KeptState now) =>
        values.GetValueOrDefault(name) != now.values.GetValueOrDefault(name) && !passing.Any(name.Contains);

    private string Describe(string name, KeptState now) =>
        $"{name} was \"{values.GetValueOrDefault(name)}\" and is \"{now.values.GetValueOrDefault(name)}\"";

    private void AddAnswers(string name, object answering)
    {
        foreach (PropertyInfo property in answering.GetType().GetProperties(OfObject).Where(property => IsSimple(property.PropertyType)))
            Add($"{name}.{property.Name}", $"{property.GetValue(answering)}");
    }

    private void Add(string name, JsonNode? value)
    {
        if (value is JsonObject fields)
        {
            foreach ((string field, JsonNode? inner) in fields)
                Add($"{name}.{field}", inner);
        }
        else if (value is JsonArray list)
        {
            foreach ((int index, JsonNode? inner) in list.Index())
                Add($"{name}[{index}]", inner);
        }
        else
        {
            Add(name, $"{value}");
        }
    }

    private void Add(string name, string value) => values[name] = value;
}
