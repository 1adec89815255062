using Harborbite.Core.Language;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;

namespace Harborbite.Tests.Core.Language;

public class LocalNumbersTests
{
    [Theory]
    [InlineData("en", "1023B 1.5KB 1.00MB 1.00GB 70.87%")]
    [InlineData("fr", "1023 o 1,5 Ko 1,00 Mo 1,00 Go 70,87\u00a0%")]
    public void Sizes_and_shares_are_written_as_the_language_does(string language, string texts)
    {
        using GameDriver game = StartIn(language);

        IEnumerable<string> sizes = new long[] { 1023, 1536, 1 << 20, 1 << 30 }.Select(ResourceManager.TransferSizeToE);
        Assert.Equal(texts, string.Join(' ', sizes.Append(LocalNumbers.ExactPercent(0.7087f))));
    }

    [Theory]
    [InlineData("en", "$1.99 −50% 1.2m 999.9m Earn 150,000 gold.")]
    [InlineData("de", "1,99_$ −50_% 1,2_Mio. 999,9_Mio. Verdiene 150.000 Gold.")]
    [InlineData("es", "1,99_$ −50_% 1,2_M 999,9_M Gana 150_000 de oro.")]
    [InlineData("ja", "$1.99 −50% 123.4万 99,999万 ゴールドを150,000稼ごう。")]
    public void Prices_discounts_and_large_amounts_are_written_as_the_language_does(string language, string texts)
    {
        using GameDriver game = StartIn(language);

        string[] written =
        [
            LocalNumbers.Dollars(1.99m), LocalNumbers.Discount(50),
            LocalNumbers.Abbreviated(1_234_567), LocalNumbers.Abbreviated(999_999_999),
            LanguageManager.Instance.GetText(511002, 150_000),
        ];
        Assert.Equal(texts.Replace('_', '\u00A0'), string.Join(' ', written));
    }

    /// <summary>The language is chosen late, as the start takes none that this machine has no font for.</summary>
    private static GameDriver StartIn(string language)
    {
        var game = new GameDriver();
        game.WaitForTitle();
        LanguageManager.Instance.CurrentLanguage = Languages.OfDevice(language);
        LanguageManager.Instance.ChangeLanguageDic();
        return game;
    }
}
