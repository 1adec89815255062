using System.Globalization;

namespace Harborbite.Core.Language;

/// <summary>Writes numbers with the signs and the spaces of the player's language.</summary>
public static class LocalNumbers
{
    private const int MinGrouped = 10_000;

    /// <summary>With a fraction, a number from here on would be longer than it is precise.</summary>
    private const int MinWithoutFraction = 1000;

    /// <summary>Groups the digits of the large whole numbers among a text's values.</summary>
    public static IFormatProvider Format => new GroupedFormat();

    private static LanguageManager Texts => LanguageManager.Instance;

    public static string Whole(int number) => Decimal(number, 0);

    public static string Percent(int percent) => Texts.GetText(TextIds.Percent, percent);

    public static string Discount(int percent) => $"−{Percent(percent)}";

    /// <summary>A share from 0 to 1 as a percentage with two decimals.</summary>
    public static string ExactPercent(float share) => Texts.GetText(TextIds.Percent, Decimal((decimal)(share * 100), 2));

    /// <summary>The number in a text that adds its unit.</summary>
    public static string Quantity(int textWithUnit, float number, int decimals) =>
        Texts.GetText(textWithUnit, Decimal((decimal)number, decimals));

    public static string Dollars(decimal price) => Texts.GetText(TextIds.Dollars, Decimal(price, 2));

    /// <summary>A large amount in short, such as "12.3m" or "1230万", and never more than it is.</summary>
    public static string Abbreviated(int amount)
    {
        if (!Texts.IsLoaded)
            return $"{amount}";
        decimal units = amount / decimal.Parse(Texts.GetText(TextIds.LargeUnit), CultureInfo.InvariantCulture);
        int decimals = units < MinWithoutFraction ? 1 : 0;
        decimal rounded = decimal.Round(units, decimals, MidpointRounding.ToZero);
        return Texts.GetText(TextIds.InLargeUnits, Decimal(rounded, decimals));
    }

    private static string Decimal(decimal number, int decimals)
    {
        bool isGrouped = Math.Abs(number) >= MinGrouped;
        return number.ToString($"{(isGrouped ? "N" : "F")}{decimals}", Signs());
    }

    private static NumberFormatInfo Signs()
    {
        var signs = (NumberFormatInfo)NumberFormatInfo.InvariantInfo.Clone();
        if (!Texts.IsLoaded)
            return signs;

        // The sample is "1,234.5" as the language writes it.
        string sample = Texts.GetText(TextIds.SampleNumber);
        if (sample.Length == 7)
        {
            signs.NumberGroupSeparator = $"{sample[1]}";
            signs.NumberDecimalSeparator = $"{sample[5]}";
        }
        return signs;
    }

    private sealed class GroupedFormat : IFormatProvider, ICustomFormatter
    {
        public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

        public string Format(string? format, object? arg, IFormatProvider? formatProvider) => arg switch
        {
            int number when format is null => Whole(number),
            IFormattable other => other.ToString(format, CultureInfo.InvariantCulture),
            _ => $"{arg}",
        };
    }
}
