using Harborbite.Content.Texts;
using Harborbite.Tests.Architecture;

namespace Harborbite.Tests.Content;

public class PhraseMarksTests
{
    [Theory]
    [InlineData("jp", "お皿を_クリックして_お出ししよう！")]
    [InlineData("jp", "ホットドッグ_トレー")]
    [InlineData("jp", "飲み物が_もらえます。{0}個受け取ろう")]
    [InlineData("jp", "ここでは_クリアできます")]
    [InlineData("jp", "このレベルでは_焦がしちゃ_ダメ")]
    [InlineData("jp", "お出しすると_「いいね」がもらえるよ")]
    [InlineData("jp", "機嫌が_下がる_前に")]
    [InlineData("jp", "昔からの_夢は25文字までです")]
    [InlineData("zh", "点击_蛋糕_把它取出来！")]
    [InlineData("zh", "本关_游戏不消耗_爱心")]
    [InlineData("BIG5", "這座_城市_使用自己的_金幣！")]
    [InlineData("BIG5", "果汁機_會自動_裝滿空杯。")]
    public void Lines_may_end_between_phrases_and_never_inside_a_word(string language, string marked)
    {
        string list = Path.Combine(Repository.Root, "content", "text", "phrases.txt");
        PhraseMarks marks = PhraseMarks.Read(File.ReadLines(list))[language];

        Assert.Equal(marked, marks.Add(marked.Replace("_", "")).Replace(PhraseMarks.Mark, '_'));
    }
}
