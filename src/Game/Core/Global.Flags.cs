using Harborbite.Core.Gating;

namespace Harborbite.Core;

// What subsystems leave here for each other across scenes.
public sealed partial class Global
{
    /// <summary>
    /// The marks in the save: the player has gone to the store's page, has declined after a win, has declined at a building.
    /// </summary>
    public const byte RateUsDone = 0x80, RateUsDeclinedAfterWin = 0x10, RateUsDeclinedAtBuilding = 0x20;

    private const string LimitItemName = "LimitItem";

    /// <summary>Start-up has made tables, texts and the save ready. It stays so for the rest of the run.</summary>
    public static ref bool GameInitialized => ref Flags.GameInitialized;

    /// <summary>The title is built.</summary>
    public static ref bool LoginAnimLoaded => ref Flags.LoginAnimLoaded;

    /// <summary>The player has come back to the title in this run.</summary>
    public static ref bool IsBackToStart => ref Flags.IsBackToStart;

    /// <summary>From an accepted jump until the next scene may enter.</summary>
    public static ref bool IsJumpingScene => ref Flags.IsJumpingScene;

    /// <summary>Where the running or the last jump goes.</summary>
    public static string NextSceneName { get => Flags.NextSceneName; private set => Flags.NextSceneName = value; }

    /// <summary>Where the running or the last jump came from.</summary>
    public static string PreSceneName { get => Flags.PreSceneName; private set => Flags.PreSceneName = value; }

    /// <summary>A map's camera is on its way to something that the player should see.</summary>
    public static bool IsCityCameraMoving => Flags.CameraMove.IsHeld;

    public static bool IsCityCameraScale => Flags.CameraScale.IsHeld;

    /// <summary>For the camera that moves.</summary>
    internal static Held CameraMove => Flags.CameraMove;

    /// <inheritdoc cref="CameraMove"/>
    internal static Held CameraScale => Flags.CameraScale;

    /// <summary>The last restaurant that the player could select, where the ship lies.</summary>
    public static ref int LastCanSelectShopType => ref Flags.LastCanSelectShopType;

    public static string ClientCountryCode { get => Flags.ClientCountryCode; private set => Flags.ClientCountryCode = value; }

    /// <summary>The dialog that compares two saves is open.</summary>
    public static bool IsReplaceDialogOpne => Flags.SaveChoice.IsHeld;

    /// <summary>For that dialog.</summary>
    internal static Held SaveChoice => Flags.SaveChoice;

    /// <summary>The cloud copy has to replace the local save.</summary>
    public static ref bool AfterCompareTimeStamp_NeedReplace => ref Flags.NeedsReplace;

    /// <summary>The next change of scene may show one interstitial ad.</summary>
    public static ref bool IsCanShowInterstitialAds => ref Flags.IsCanShowInterstitialAds;

    /// <summary>Upgrades cost diamonds too.</summary>
    public static ref bool IsNeedDiamondUpgrade => ref Flags.IsNeedDiamondUpgrade;

    /// <summary>A developer's switch: the level panel shortens the chosen level.</summary>
    public static ref bool IsSetFastPassLv => ref Flags.IsSetFastPassLv;

    /// <summary>The colour of a price that the player cannot pay.</summary>
    public static Color NotEnoughMoney => new(1, 1, 0);

    private static FlagState Flags => Session.Get<FlagState>();

    /// <summary>Hides the bubble that explains a level's rule, if one is shown.</summary>
    public static void CheckLimitItemExist() => Scenes.Find(LimitItemName)?.Active = false;

    private sealed class FlagState
    {
        public bool GameInitialized, LoginAnimLoaded, IsBackToStart, IsJumpingScene;
        public readonly Held CameraMove = new(), CameraScale = new(), SaveChoice = new();
        public bool NeedsReplace, IsCanShowInterstitialAds, IsNeedDiamondUpgrade, IsSetFastPassLv;
        public string NextSceneName = "", PreSceneName = "", ClientCountryCode = "";
        public int LastCanSelectShopType;
    }
}
