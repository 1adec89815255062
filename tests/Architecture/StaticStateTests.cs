/*
 * Guards against static fields whose contents could outlive one start of the game. The test
 * reflects over the types of each assembly in its inline data, gathers their static fields and
 * fails with a list of offenders. A field passes when it is a literal, when it is marked
 * process-wide, or when it is read-only and IsConstant accepts its declared type.
 */
using System.Collections.Frozen;
using System.Collections.Immutable;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Harborbite.Tests.Architecture;

public class StaticStateTests
{
    /// <summary>
    /// Generic types stand here in open form because IsConstant compares generic definitions: a
    /// FrozenSet of strings matches FrozenSet&lt;&gt;, and its type argument is not examined.
    /// </summary>
    private static readonly Type[] constantTypes =
    [
        typeof(string), typeof(Type), typeof(Regex), typeof(Encoding), typeof(UTF8Encoding), typeof(JsonSerializerOptions), typeof(Version),
        typeof(PerStart<>), typeof(FrozenDictionary<,>), typeof(FrozenSet<>), typeof(ImmutableDictionary<,>), typeof(ImmutableList<>),
        typeof(ImmutableHashSet<>), typeof(IReadOnlyList<>), typeof(IReadOnlyDictionary<,>), typeof(IReadOnlySet<>),
        typeof(System.Buffers.SearchValues<>), typeof(CompositeFormat),
    ];

    [Theory]
    [InlineData("Harborbite.Engine")]
    [InlineData("Harborbite.Game")]
    [InlineData("Harborbite.Services")]
    public void No_static_field_carries_state_from_one_start_to_the_next(string assembly)
    {
        // A '<' in the name marks types that the compiler makes, such as closure classes, whose
        // static caches of lambdas would otherwise be reported.
        string[] offenders =
        [
            .. Assembly.Load(assembly).GetTypes()
                .Where(type => !type.FullName!.Contains('<') && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
                .SelectMany(type =>
                    type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                .Where(field => !field.IsLiteral && !field.IsDefined(typeof(ProcessWideAttribute)))
                .Where(field => !field.IsInitOnly || !IsConstant(field.FieldType))
                .Select(field => $"{field.DeclaringType}.{field.Name}"),
        ];

        Assert.True(
            offenders.Length == 0, $"Keep these in the Session or a PerStart, or make them constant:\n{string.Join('\n', offenders)}");
    }

    /// <summary>
    /// Judges the declared type, not the value held. A class of the game's own passes when its
    /// instance fields are read-only and themselves constant; the comparison with the type itself
    /// stops a self-referring class from recursing forever. Arrays are refused because their
    /// elements stay writable.
    /// </summary>
    private static bool IsConstant(Type type) =>
        type.IsValueType
        || type.IsSubclassOf(typeof(Delegate))
        || constantTypes.Contains(type.IsGenericType ? type.GetGenericTypeDefinition() : type)
        || (type.Assembly.FullName!.StartsWith("Harborbite") && !type.IsArray && type
            .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .All(field => field.IsInitOnly && (field.FieldType == type || IsConstant(field.FieldType))));
}
