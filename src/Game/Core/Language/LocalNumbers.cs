using System.Globalization;

namespace Harborbite.Core.Language;

/// <summary>Writes numbers with the sign and the spaces of the player's language.</summary>
public static class LocalNumbers
{
    private static LanguageManager Texts => LanguageManager.Instance;

    public static string Percent(int percent) => Texts.GetText(TextIds.Percent, percent);

    /// <summary>A share from 0 to 1 as a percentage with two decimals.</summary>
    public static string ExactPercent(float share) => Texts.GetText(TextIds.Percent, Decimal(share * 100, 2));

    /// <summary>The number in a text that adds its unit.</summary>
    public static string Quantity(int textWithUnit, float number, int decimals) => Texts.GetText(textWithUnit, Decimal(number, decimals));

    private static string Decimal(float number, int decimals)
    {
        var format = (NumberFormatInfo)NumberFormatInfo.InvariantInfo.Clone();
        if (Texts.IsLoaded)
            format.NumberDecimalSeparator = Texts.GetText(TextIds.DecimalSign);
        return number.ToString($"F{decimals}", format);
    }
}
