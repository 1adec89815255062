using System.Collections.Immutable;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.Core.Language;

/// <summary>Holds the language in use and gives every text in it.</summary>
public sealed class LanguageManager
{
    public const int TipsMask = 1000;
    public const int TipKeyMain = 401;
    public const int contCityIDBase = 310000;
    public const int contNetErrorID = 300018;
    public const int contRankContinueButNetErrorID = 300008;
    public const int contPurchaseSuccessID = 200291;
    public const int contPurchaseFailureID = 200292;
    public const int contBuyTitleID = 200291;
    public const int contNotEnoughCoinInfoID = 300030;
    public const int contNotEnoughCoinTitleID = 300031;
    public const int contNotEnoughDiamondsInfoID = 300033;
    public const int contNotEnoughDiamondsTitleID = 300032;
    public const int contAchievementShowInfoID = 200315;
    public const int contNetConnectFailed = 200164;

    private List<int> tipKeys = [];

    /// <summary>Raised when a key is asked for that the loaded texts do not have.</summary>
    public event Action<int>? TextMissed;

    public static LanguageManager Instance => Session.Get<LanguageManager>();

    /// <summary>A new value takes effect with <see cref="ChangeAllActiveTxt"/>.</summary>
    public LanguageType CurrentLanguage { get; set; } = LanguageType.English;

    /// <summary>The texts of the language in use; empty until it is loaded.</summary>
    public IReadOnlyDictionary<int, string> LanguageDic { get; private set; } = ImmutableDictionary<int, string>.Empty;

    /// <summary>Takes the language that the player chose, or else the device's; English if this machine cannot draw that one.</summary>
    public void LoadLanguageConfig()
    {
        var stored = (LanguageType)PlayerRuntimeData.PlayerLanguage();
        LanguageType wanted = Languages.All.Contains(stored) ? stored : Languages.OfDevice(HostDevice.Language);
        CurrentLanguage = wanted.CanBeDrawn() ? wanted : LanguageType.English;
        Log.Info($"CurrentLanguage is:{CurrentLanguage}");
        ChangeLanguageDic();
    }

    /// <summary>Runs when the save has been loaded: until then only the device's language was known.</summary>
    public void ApplyStoredLanguage()
    {
        var stored = (LanguageType)PlayerRuntimeData.PlayerLanguage();
        if (stored == CurrentLanguage || !Languages.All.Contains(stored))
            return;
        LoadLanguageConfig();
        RefreshActiveTexts();
    }

    public void ChangeLanguageDic()
    {
        LanguageDic = CDManager.Data<MultiLanguageInfoTable>()?.GetLanguageDic(CurrentLanguage) ?? ImmutableDictionary<int, string>.Empty;
        if (Languages.All.Contains(CurrentLanguage))
            Session.Get<Fonts>().Language = CurrentLanguage.Tag();
    }

    /// <summary>Shows all that is on the screen in <see cref="CurrentLanguage"/>.</summary>
    public void ChangeAllActiveTxt()
    {
        ChangeLanguageDic();
        RefreshActiveTexts();
        RefreshFullEnergyText();
    }

    /// <summary>The text of a key; empty if there is none.</summary>
    public string GetText(int key)
    {
        if (!LanguageDic.TryGetValue(key, out string? text) && key > 0 && LanguageDic.Count > 0)
            TextMissed?.Invoke(key);
        return text ?? "";
    }

    /// <summary>The text of a key with the values in place of its {0}, {1} and so on.</summary>
    public string GetText(int key, params ReadOnlySpan<object?> values) => string.Format(GetText(key), values);

    public string GetCityName(int city) => GetText(contCityIDBase + city);

    /// <summary>
    /// The keys of the loading tips not yet shown, ascending. The loading panel takes from this very list; empty, it is refilled.
    /// </summary>
    public List<int> GetTipsLanguageIdList()
    {
        if (tipKeys.Count == 0)
            tipKeys = [.. LanguageDic.Keys.Where(key => key / TipsMask == TipKeyMain && key % TipsMask > 0).Order()];
        return tipKeys;
    }

    private static void RefreshActiveTexts() => Scenes.FindAll<UIText>().ForEach(text => text.ChangeTxt());

    /// <summary>With full energy, has the top bar of the city or the yacht write its "Full" anew.</summary>
    private static void RefreshFullEnergyText() => Global.ChangeHubAddTimeBtnStatus();
}
