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
        using var game = new GameDriver(new DriverOptions { SystemLanguage = language });
        game.WaitForTitle();

        IEnumerable<string> sizes = new long[] { 1023, 1536, 1 << 20, 1 << 30 }.Select(ResourceManager.TransferSizeToE);
        Assert.Equal(texts, string.Join(' ', sizes.Append(LocalNumbers.ExactPercent(0.7087f))));
    }
}
