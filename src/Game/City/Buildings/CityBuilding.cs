using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Resources;
using Harborbite.Resources.Dialogs;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Buildings;

/// <summary>
/// A restaurant or a landmark, which opens ten more levels. Whether it is locked follows from the levels that are on the map.
/// </summary>
public sealed partial class CityBuilding : Component, IAwaitsDownload
{
    public const string NamePrefix = "Building";

    private const float ShadowFadeSeconds = 2;

    /// <summary>So long the old building takes to sink into the dust, from which the new one springs a little earlier.</summary>
    private const float SinkSeconds = 0.26f, RiseDelay = 0.16f;

    [Child("BuildingImg")]
    private readonly Image buildingImg = null!;

    [Child("AnimPos")]
    private readonly Node animPos = null!;

    [Child("UnlockGo")]
    private readonly Node unlockGo = null!;

    [Child("Shadow", Optional = true)]
    private readonly Node? shadow = null;

    [Child("LockGo", Optional = true)]
    private readonly Node? lockGo = null;

    [Child("UnlockGo/UpLogo", Optional = true)]
    private readonly Node? upLogo = null;

    [Child("UnlockGo/RDownloadItem", Optional = true)]
    private readonly RDownloadItem? download = null;

    private Node? BuildingTip;
    private Node? lockDecoration;
    private CityBuildingSpineAnimHandle? animObj;
    private bool isLock = true;

    /// <summary>Its keys are won, but the ship has not reached it or, for a landmark, the last key has not landed.</summary>
    private bool isDelayShowAnim;

    public enum BuildingType
    {
        None,

        /// <summary>A landmark.</summary>
        BT_Building,
        BT_Restaurant,
    }

    public BuildingType buildingType { get; set; }

    /// <summary>The restaurant's number.</summary>
    public int ShopType { get; set; }

    /// <summary>The keys that it needs, and the last level before those that it opens.</summary>
    public int UnlockLevel { get; set; }

    [RefersToText]
    public int NameId { get; set; }

    /// <summary>The heroine faces the other way here.</summary>
    public bool IsFx { get; set; }

    /// <summary>The picture of the open building, for one without a moving figure.</summary>
    public Sprite? NomaleBuildingSpr { get; set; }

    /// <summary>Shown once the keys suffice and the building no longer waits for the ship.</summary>
    public Node? NormalSubGo { get; set; }

    /// <summary>Raised when the building is found open, and when it opens.</summary>
    public Signal OnUnlock { get; } = new();

    public int Id { get; private set; }

    /// <summary>The keys suffice.</summary>
    public bool GetCanUnLock { get; private set; }

    /// <summary>Only its ribbon is left to cut.</summary>
    public bool IsReadyToOpen => UnlockEnable() && !isDelayShowAnim;

    public bool IsRestaurant => buildingType == BuildingType.BT_Restaurant;

    /// <summary>Where the camera looks, and where new level buttons come from.</summary>
    [Child("LevelBtnFlyPos")]
    public Node Middle { get; private set; } = null!;

    /// <summary>What it takes up on the map, its emblem included.</summary>
    public Rect Outline => new Rect(new Vector2(-310, 0), new Vector2(310, 680)).Transform(buildingImg.Node.ToWorld);

    /// <summary>Where a key lands: the count on the key tip.</summary>
    public Node? KeyTarget => TipText?.Node;

    private static MainSceneManager City => MainSceneManager.instance!;

    private static int CityId => City.CurrentCityID;

    private Label? TipText => BuildingTip?.GetBelow<Label>(includeHidden: true);

    private bool IsUnopenedFirstRestaurant => UnlockLevel == 0 && !City.CheckFirstRestauantUnlocked();

    /// <summary>False for what lies beyond the last restaurant that the game has.</summary>
    private bool IsCanNormalUnlock
    {
        get
        {
            int restaurant = IsRestaurant ? ShopType : CDManager.Table<LevelInfoTable>().GetRestaurant(CityId, UnlockLevel, 1);
            return restaurant <= Common.CanUnlockMaxShopID;
        }
    }

    /// <summary>The number by which the tutorial knows a building.</summary>
    public static int TutorialParameter(int city, int building) => city * 100 + building;

    protected override void Created()
    {
        Id = int.Parse(Node.Name[NamePrefix.Length..]);
        isLock = PlayerRuntimeData.PlayerMaxLevel() <= UnlockLevel && UnlockLevel > 0;
        GetCanUnLock = UnlockLevel < Math.Max(PlayerRuntimeData.PlayerCanSelectedMaxLevel(), PlayerRuntimeData.PlayerCanWatchMaxLevel());
        isDelayShowAnim = UnlockEnable() && ShopType > PlayerRuntimeData.ShipShopType();
        download?.Id = ShopType;
        download?.SetDownLoadCallBack(RefreshDownloadState);
        BuildingTip = Node.Parent!.Find($"KeyTips/Pos_{Id}");
    }

    protected override void Start()
    {
        bool isReady = GetCanUnLock && !isDelayShowAnim;
        if (!isLock || (IsRestaurant && isReady))
            PlayBuildingAnim(appears: false);
        if (!isLock)
            OnUnlock.Raise();
        NormalSubGo?.Active = isReady;
        if (lockGo is not null && isLock && !isReady)
            lockDecoration = Assets.TryLoad<Template>(BuildingAssets.LockDecoration(CityId, Id))?.Instantiate(lockGo);
        Assets.TryLoad<Template>(BuildingAssets.Decoration(CityId, Id))?.Instantiate(unlockGo);
        ShowDecorations(isOpen: !isLock && !IsUnopenedFirstRestaurant);
        if (IsReadyToOpen || (IsUnopenedFirstRestaurant && !City.IsFirstEnterMap))
            LoadUnlockAnimHandle();
        if (IsReadyToOpen)
            lockGo?.Get<BuildingQuest>()?.Show();
        CheckYesOrNo();
    }

    public bool UnlockEnable() => GetCanUnLock && isLock && ShopType <= Common.CanUnlockMaxShopID;

    /// <summary>A click on the building or its scissors.</summary>
    public void UnlockClick()
    {
        if (!IsCanNormalUnlock)
        {
            City.Path.PlayHintBubbleAnim(Middle);
            return;
        }

        if (isDelayShowAnim || IsInCeremony)
            return;
        VoiceManager.PlayTouch();
        if (UnlockEnable() || IsUnopenedFirstRestaurant)
            Run(UnlockBuilding());
        else if (isLock)
            ExplainLock();
        else
            OnClick();
    }

    /// <summary>A click on the key tip, which never begins the ceremony.</summary>
    public void ClickTip()
    {
        if (!IsCanNormalUnlock)
        {
            City.Path.PlayHintBubbleAnim(Middle);
            return;
        }

        VoiceManager.PlayTouch();
        if (isLock && !IsInCeremony)
            ExplainLock();
    }

    public void OnClick()
    {
        if (IsRestaurant && !isLock)
            MapShopBtnClick();
    }

    public void MapShopBtnClick()
    {
        if (PlayerRuntimeData.PlayerCanSelectShopType() != Common.InvalidValue)
            PlayerRuntimeData.MakeShopInfoIfNull(ShopType);
        UIManager.OpenPanel(Common.DeviceUpgradePanel + ShopType);
    }

    /// <summary>Shows the keys that have landed. After the last one the key tip goes.</summary>
    public void RefreshTipText()
    {
        ShowKeys(PlayerRuntimeData.PlayerKeys());
        if (GetCanUnLock && BuildingTip is { Active: true })
            FadeTip();
    }

    /// <summary>An open restaurant offers its upgrades or, while its kitchen is not on the disk, the download.</summary>
    public void RefreshDownloadState()
    {
        if (!IsRestaurant || isLock)
            return;
        bool isThere = AssetsManager.IsExistGameSceneRes(ShopType);
        upLogo?.Active = isThere && !PlayerRuntimeData.HasAllUpgrades(ShopType);
        download?.Node.Active = !isThere && AssetsManager.HasRestaurant(ShopType);
    }

    /// <summary>A restaurant that has every upgrade has nothing more to offer, and takes no clicks.</summary>
    public void CheckYesOrNo()
    {
        if (!IsRestaurant || !PlayerRuntimeData.HasAllUpgrades(ShopType))
            return;
        upLogo?.Active = false;
        StopTakingClicks();
    }

    /// <summary>Puts the heroine here or, while this restaurant is locked, at the one before it.</summary>
    /// <param name="isPassAllLevel">False acts only for the newest restaurant.</param>
    public void ChangeRuzPos(bool isPassAllLevel)
    {
        if (!IsRestaurant || City.Ruz is not { } ruz)
            return;
        if (!isPassAllLevel && ShopType != PlayerRuntimeData.PlayerCanSelectShopType())
            return;
        CityBuilding? host = isLock ? City.GetCityBuildingByShopId(ShopType - 1) : this;
        if (host is null)
            return;
        ruz.SetParent(host.unlockGo.Child("RuzPos"));
        ruz.LocalPosition = Vector2.Zero;
        ruz.Scale = ruz.Scale with { X = float.CopySign(ruz.Scale.X, host.IsFx ? -1 : 1) };
        ruz.Active = true;
    }

    /// <summary>Keeps the figure in front of a building that the tutorial has raised.</summary>
    public void ResetSortingOrder() => animPos.Order = Node.EffectiveOrder + 1;

    /// <summary>A key that the last level brought has not landed yet, so even a full tip stays to receive it.</summary>
    internal void InitBuildingTip()
    {
        int keys = PlayerRuntimeData.PlayerKeys();
        bool isKeyOnItsWay = City.LastLevel?.Keys > 0;
        int landed = keys > 0 && isKeyOnItsWay ? keys - 1 : keys;
        if (!IsRestaurant && isKeyOnItsWay && landed < UnlockLevel && UnlockEnable())
        {
            isDelayShowAnim = true;
            Run(ShowGift());
        }
        BuildingTip?.Active = isLock && (landed < UnlockLevel || isKeyOnItsWay);
        BuildingTip?.Get<Button>()?.Clicked.Set(ClickTip);
        ShowKeys(landed);
    }

    private void RemoveLock() => isLock = false;

    /// <summary>Neither the ship nor a key is waited for any more; only the ribbon is left to cut.</summary>
    private void ShowAsReady()
    {
        isDelayShowAnim = false;
        NormalSubGo?.Active = true;
    }

    private void ExplainLock() =>
        UIManager.OpenPanel(Common.LockBuildingDialog)?.Node.Require<LockBuildingDialog>().FileInfo(this);

    private void FadeTip() => BuildingTip?.FadeTo(0, 0.5f).OnComplete(() => BuildingTip.Active = false);

    private void ShowKeys(int keys) => TipText?.Text = $"{keys}/{UnlockLevel}";

    private void StopTakingClicks()
    {
        Node.Require<Button>().Enabled = false;
        Node.Require<BuildPolColliderPress>().Enabled = false;
    }

    /// <summary>Replaces the muted picture by the finished building.</summary>
    private void PlayBuildingAnim(bool appears)
    {
        if (appears)
            SinkOldBuilding();
        animObj ??= Assets.TryLoad<Template>(BuildingAssets.Idle(CityId, Id))?.Instantiate(animPos).Get<CityBuildingSpineAnimHandle>();
        buildingImg.Sprite = NomaleBuildingSpr;
        buildingImg.Enabled = animObj is null;
        shadow?.Active = true;
        if (!appears)
        {
            animObj?.SwitchAnimation(1);
            return;
        }

        animPos.Active = false;
        After(RiseDelay, () =>
        {
            animPos.Active = true;
            animObj?.SwitchAnimation(0, () => animObj.SwitchAnimation(1), endDelay: -0.2f);
        });
        shadow?.Opacity = 0;
        shadow?.FadeTo(1, ShadowFadeSeconds);
    }

    /// <summary>A picture of its own: the ribbon and the dust hang on the building's.</summary>
    private void SinkOldBuilding()
    {
        Node old = buildingImg.Node.Copy(Node);
        old.Require<Image>().Sprite = buildingImg.Sprite;
        old.SiblingIndex = buildingImg.Node.SiblingIndex;
        old.ScaleTo(new Vector2(1.12f, 0), SinkSeconds).Eased(Ease.InQuad).OnComplete(old.Destroy);
    }

    /// <summary>A landmark's present jumps up when its last key has landed.</summary>
    private IEnumerator<Wait> ShowGift()
    {
        yield return Wait.Until(() => City.Entry.AreWinningsShown);
        ShowAsReady();
        lockDecoration?.ScaleTo(0, 0.2f).Eased(Ease.InBack).OnComplete(lockDecoration.Destroy);
        lockGo?.Get<BuildingQuest>()?.Show(delay: 0.2f);
        LoadUnlockAnimHandle()?.FadeIn(ribbonDelay: 0, scissorsDelay: 0.6f);
    }

    private void ShowDecorations(bool isOpen)
    {
        lockGo?.Active = isLock;
        unlockGo.Active = isOpen;
        RefreshDownloadState();
        if (isOpen && !IsRestaurant)
            StopTakingClicks();
    }
}
