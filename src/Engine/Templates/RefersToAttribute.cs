using System.Reflection;
using System.Text.RegularExpressions;

namespace Harborbite.Engine.Templates;

/// <summary>
/// Marks a setting, or the argument of an operation, whose value names content of some kind, such as a text. The content compiler
/// checks that it exists.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public partial class RefersToAttribute(string? kind) : Attribute
{
    /// <summary>Null if <see cref="Resolve"/> leaves nothing to check.</summary>
    public string? Kind { get; } = kind;

    /// <summary>What content has written for a property or parameter, with numbers in place of its names.</summary>
    /// <exception cref="FormatException">There is no such name.</exception>
    public static string WithNumbers(ICustomAttributeProvider member, string text) =>
        member.GetCustomAttributes(typeof(RefersToAttribute), inherit: false) is [RefersToAttribute reference]
            ? Entry().Replace(text, entry => reference.Resolve(entry.Value))
            : text;

    /// <summary>A kind whose things have names gives the number of one here.</summary>
    protected virtual string Resolve(string entry) => entry;

    [GeneratedRegex(@"[^\s,;]+")]
    private static partial Regex Entry();
}
