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
    public const int contCityIDBase = 310_000;
    public const int contNetErrorID = TextIds.CheckConnection;
    public const int contRankContinueButNetErrorID = TextIds.ContestNeedsConnection;
    public const int contPurchaseSuccessID = TextIds.PurchaseComplete;
    public const int contPurchaseFailureID = TextIds.PurchaseFailed;
    public const int contBuyTitleID = TextIds.PurchaseComplete;
    public const int contNotEnoughCoinInfoID = TextIds.NotEnoughGold;
    public const int contNotEnoughCoinTitleID = TextIds.NotEnoughGoldTitle;
    public const int contNotEnoughDiamondsInfoID = TextIds.NotEnoughDiamonds;
    public const int contNotEnoughDiamondsTitleID = TextIds.NotEnoughDiamondsTitle;
    public const int contAchievementShowInfoID = TextIds.AchievementUnlocked;
    public const int contNetConnectFailed = TextIds.NoConnection;

    private List<int> tipKeys = [];

    /// <summary>Raised when a key is asked for that the loaded texts do not have.</summary>
    public event Action<int>? TextMissed;

    public static LanguageManager Instance => Session.Get<LanguageManager>();

    /// <summary>A new value takes effect with <see cref="ChangeAllActiveTxt"/>.</summary>
    public LanguageType CurrentLanguage { get; set; } = LanguageType.English;

    /// <summary>The texts of the language in use; empty until it is loaded.</summary>
    public IReadOnlyDictionary<int, string> LanguageDic { get; private set; } = ImmutableDictionary<int, string>.Empty;

    /// <summary>Until then a panel would open without its texts.</summary>
    public bool IsLoaded => LanguageDic.Count > 0;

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

    /// <summary>For those who write a text by hand and stay on the screen while the language changes.</summary>
    public Signal Changed { get; } = new();

    /// <summary>Shows all that is on the screen in <see cref="CurrentLanguage"/>.</summary>
    public void ChangeAllActiveTxt()
    {
        ChangeLanguageDic();
        RefreshActiveTexts();
        Changed.Raise();
    }

    /// <summary>The text of a key; empty if there is none.</summary>
    public string GetText(int key)
    {
        if (!LanguageDic.TryGetValue(key, out string? text) && key > 0 && IsLoaded)
            TextMissed?.Invoke(key);
        return text ?? "";
    }

    /// <summary>The text of a key with the values in place of its {0}, {1} and so on.</summary>
    public string GetText(int key, params ReadOnlySpan<object?> values) => string.Format(LocalNumbers.Format, GetText(key), values);

    /// <summary>Names one after the other, with the comma that the language has for them.</summary>
    public string List(IEnumerable<string> names) => string.Join(GetText(TextIds.ListSeparator), names);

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
}
