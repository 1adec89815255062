using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.Tests.Core.Language;

public sealed class LanguageTests : EngineTest
{
    private static LanguageManager Manager => LanguageManager.Instance;

    [Theory]
    [InlineData("nl-NL", LanguageType.English)]
    [InlineData(null, LanguageType.English)]
    [InlineData("es_MX.UTF-8", LanguageType.Spain)]
    [InlineData("zh", LanguageType.ChineseSimplified)]
    [InlineData("zh-Hans-HK", LanguageType.ChineseSimplified)]
    [InlineData("zh-TW", LanguageType.ChineseTraditional)]
    public void The_device_proposes_a_language(string? tag, LanguageType expected) => Assert.Equal(expected, Languages.OfDevice(tag));

    [Fact]
    public void Only_a_missing_text_falls_back_and_the_first_row_of_a_key_wins()
    {
        CDManager.Put(new MultiLanguageInfoTable
        {
            Rows = [new() { id = 1, zh = "A" }, new() { id = 2, zh = "B", en = "" },
                new() { id = 3, en = "C" }, new() { id = 3, zh = "D", en = "D" }],
        });

        Assert.Equal(["3  D"], TakeErrors());
        Assert.Equal(["A", "", "C", ""], TextsIn(LanguageType.English));
        Assert.Equal(["", "", "C", ""], TextsIn(LanguageType.German));
        Assert.Equal(["A", "B", "", ""], TextsIn(LanguageType.ChineseTraditional));

        static string[] TextsIn(LanguageType language)
        {
            Manager.CurrentLanguage = language;
            Manager.ChangeLanguageDic();
            return [.. Enumerable.Range(1, 4).Select(Manager.GetText)];
        }
    }

    [Fact]
    public void Tips_are_the_keys_of_their_thousand_and_are_found_even_if_asked_for_too_early()
    {
        Assert.Empty(Manager.GetTipsLanguageIdList());
        int[] keys = [401999, 401000, 402001, 401001];
        CDManager.Put(new MultiLanguageInfoTable { Rows = [.. keys.Select(key => new MultiLanguageInfo { id = key })] });
        Manager.LoadLanguageConfig();

        Assert.Equal([401001, 401999], Manager.GetTipsLanguageIdList());
    }

    [Fact]
    public void A_change_of_language_reaches_the_texts_that_are_shown()
    {
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        Manager.LoadLanguageConfig();
        Label label = Template.Parse("""<Label><UIText Key="300031" IsNoPlace="true"/></Label>""").Instantiate().Require<Label>();
        Assert.Equal("Not\u00A0enough\u00A0gold", label.Text);

        Manager.CurrentLanguage = LanguageType.Japanese;
        Manager.ChangeAllActiveTxt();

        Assert.Equal(("ゴールド不足", "ja"), (label.Text, Session.Get<Fonts>().Language));
    }

    [Theory]
    [InlineData(59, "0m 59s", "0分59秒")]
    [InlineData(3600, "1h 0m", "1時間0分")]
    [InlineData(86399, "23h 59m", "23時間59分")]
    [InlineData(90000, "1d 1h", "1日1時間")]
    public void A_duration_shows_its_two_largest_units(int seconds, string english, string japanese)
    {
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        Manager.LoadLanguageConfig();
        Assert.Equal(english, Common.GetFormatTimeFromSecond(seconds));

        Manager.CurrentLanguage = LanguageType.Japanese;
        Manager.ChangeLanguageDic();
        Assert.Equal(japanese, Common.GetFormatTimeFromSecond(seconds));
    }

    [Fact]
    public void The_chosen_language_holds_after_a_restart_although_the_save_loads_after_the_texts()
    {
        CDManager.Load();
        PlayerRuntimeData.Load();
        PlayerRuntimeData.PlayerLanguage((int)LanguageType.German);
        App.Dispose();

        using App restarted = HarborbiteGame.Create(new AppOptions { DataFolder = DataFolder });
        CDManager.Load();
        Manager.LoadLanguageConfig();
        Label label = Template.Parse("""<Label><UIText Key="200004"/></Label>""").Instantiate().Require<Label>();
        Assert.Equal("Play", label.Text);

        PlayerRuntimeData.Load();
        Assert.Equal("Spielen", label.Text);
    }

    [Fact]
    public void Every_text_can_be_drawn_in_every_language_that_is_offered()
    {
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        Fonts fonts = Session.Get<Fonts>();

        Assert.False(fonts.CanDraw("\U000FFFFD", "en"));
        foreach (LanguageType language in Languages.All.Where(Languages.CanBeDrawn))
            Assert.DoesNotContain(CDManager.Data<MultiLanguageInfoTable>()!.GetLanguageDic(language),
                text => !fonts.CanDraw(text.Value, language.Tag()));
    }

    [Fact]
    public void Nobody_is_asked_to_change_his_real_name()
    {
        CDManager.Load();
        Assert.All(["Siriporn", "Pornchai", "Slutsky", "Merdan", "Cazzola", "Salopek"],
            name => Assert.Equal(EWordError.EWE_Success, SpecialWordManager.Instance.Check(name)));
        Assert.Equal(EWordError.EWE_Shielding, SpecialWordManager.Instance.Check("Porn King"));
    }

    [Theory]
    [InlineData("Mia: 25 units fit in here", EWordError.EWE_Success)]
    [InlineData("bad, and one unit too many", EWordError.EWE_LengthErr)]
    [InlineData("MyBadName", EWordError.EWE_Shielding)]
    [InlineData("Evilia", EWordError.EWE_Success)]
    [InlineData("so_EVIL1", EWordError.EWE_Shielding)]
    [InlineData("", EWordError.EWE_illegal)]
    [InlineData("   ", EWordError.EWE_illegal)]
    [InlineData("a\tb", EWordError.EWE_illegal)]
    [InlineData(@"a\b", EWordError.EWE_illegal)]
    [InlineData("a;HB14;", EWordError.EWE_illegal)]
    public void Names_are_checked(string name, EWordError expected)
    {
        CDManager.Put(new ShieldingWordInfoTable
        {
            Rows = [new(), new() { shieldingWord = "bad" }, new() { shieldingWord = "evil", wholeWord = true }],
        });

        Assert.Equal(expected, SpecialWordManager.Instance.Check(name));
    }

    [Fact]
    public void Signs_in_a_name_become_tokens() => Assert.Equal("a;hb14;b;hb1;c;", SpecialWordManager.Instance.ReplSpecialSign("a.b:c;"));
}
