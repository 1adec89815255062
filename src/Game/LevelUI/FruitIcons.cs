using System.Collections.Frozen;

namespace Harborbite.LevelUI;

/// <summary>The pictures of the fruits and drinks that a level may ask for.</summary>
internal static class FruitIcons
{
    private static readonly FrozenDictionary<int, string> names = new Dictionary<int, string>
    {
        [1] = "mihoutao",
        [2] = "pingguo",
        [3] = "caomei",
        [4] = "yingtao",
        [5] = "juzi",
        [6] = "ningmeng",
        [7] = "shiliu",
        [8] = "putao",
        [30] = "qishui",
        [31] = "guojiu",
        [32] = "guozhi",
        [33] = "jiweijiu",
    }.ToFrozenDictionary();

    /// <param name="kind">The number that the level table has for it.</param>
    public static string? PathOf(int kind) => names.TryGetValue(kind, out string? name) ? $"UI/Icons/Target/target_{name}" : null;
}
