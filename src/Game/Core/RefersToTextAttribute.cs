using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;

namespace Harborbite.Core;

/// <summary>Marks a number that is the key of a text. Content may write the text's name in its place.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class RefersToTextAttribute() : RefersToAttribute(Referent.Text)
{
    public static int? KeyOf(string name) => (int?)typeof(TextIds).GetField(name)?.GetRawConstantValue();

    protected override string Resolve(string entry)
    {
        if (int.TryParse(entry, out _))
            return entry;
        int key = KeyOf(entry) ?? throw new FormatException($"there is no text \"{entry}\"");
        return $"{key}";
    }
}
