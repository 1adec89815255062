using System.Text.RegularExpressions;
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Tests.Architecture;

namespace Harborbite.Tests.Content;

/// <summary>The texts keep to the forms of address and the words of docs/texts.md.</summary>
public class VoiceTests
{
    [Theory]
    [InlineData("en", @"\b(guests?|appliances?|trophy|trophies|prawns?)\b|(harb|parl|col|flav)our|’")]
    [InlineData("zh", "您|客人|厨具")]
    [InlineData("BIG5", "您|客人|廚具")]
    [InlineData("de", @"Kombo|\bKunden?\b|\bLevels\b(?<!(eines|des) (\w+ )?Levels)|Yacht")]
    [InlineData("ru", @"\b(ты|теб[яе]|тво[йяёеию])\b|усилител|клиент|ингредиент")]
    [InlineData("jp", "(?<!ヨット)コイン|鍵|アップグレード|調理器具|ミッション|サインイン")]
    [InlineData("kr", "임무|고객|조리 기구|(?<!동)영상")]
    [InlineData("pt", @"\b(nível|níveis|recompensas?|aparelhos?|[nd]?a caça-níqueis)\b")]
    [InlineData("es", @"\b(usted|boletos?|recompensas?|aparatos?)\b|(?<!¡[^!]*)!|(?<!¿[^?]*)\?")]
    [InlineData("fr", @"\b(vous|votre|vos|(?!chez|assez|nez)\w+ez|(un|ce|ton|des) bonus)\b|’")]
    [InlineData("it", @"\b(potenziament[oi]|ricompens[ae]|apparecchi|clicca (il|lo|la|i|gli|le))\b|clicca l'|’")]
    public void No_text_uses_a_word_that_its_language_has_ruled_out(string language, string ruledOut)
    {
        string[] texts =
        [
            .. from file in Directory.EnumerateFiles(Path.Combine(Repository.Root, "content", "text"), "*.xml")
               from text in XDocument.Load(file).Descendants("Text")
               select text.Attribute(language)!.Value.Replace(@"\n", " "),
        ];

        Assert.NotEmpty(texts);
        Assert.DoesNotContain(texts, text => Regex.IsMatch(text, ruledOut, RegexOptions.IgnoreCase));
    }

    [Fact]
    public void No_line_of_a_French_text_can_begin_with_a_punctuation_mark()
    {
        List<string> texts = Places.ReadList(() => CDManager.Table<MultiLanguageInfoTable>().Rows.Select(text => text.fr!));

        Assert.Contains(texts, text => text.Contains("\u00A0!"));
        Assert.DoesNotContain(texts, text => Regex.IsMatch(text, " [!?:;%»]|« "));
    }
}
