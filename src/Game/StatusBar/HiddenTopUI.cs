using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI;

namespace Harborbite.StatusBar;

/// <summary>The counters of a status bar.</summary>
public enum HUDType { Gold = 1, Diamond, Power, Ticket, Multifarious, Num = Ticket }

/// <summary>Chooses which counters a status bar shows, and takes the scene's side menus away while any is hidden.</summary>
public sealed class HiddenTopUI : Component, ICounterChoice
{
    private const string ExtraCounterTemplate = Template.Folder + "Common/MultifariousHUDItem";
    private const float ActivityMapTempHUDPosX = -231;
    private const float AwayY = 300;
    private const float ChangeSeconds = 0.4f;
    private const float SidewaysDistance = 50;
    private const float ColumnsAway = 400;
    private const float ColumnSeconds = 0.5f;

    /// <summary>A bar that is higher than this has not come down yet.</summary>
    private const float BarAwayY = 50;

    /// <summary>No veil lifts by so much in one frame; but the bar may come to lie before it.</summary>
    private const float SuddenLight = 0.25f;

    private const float BrightenSeconds = 0.25f;

    private static readonly PerStart<HiddenTopUI?> newest = new();

    [Child("BGImg/GoldsBGImg")] private readonly Node GoldsGO = null!;
    [Child("BGImg/DiamonsBGImg")] private readonly Node DiamondsGO = null!;
    [Child("BGImg/PowerBGImg")] private readonly Node PowerGO = null!;
    [Child("BGImg/StarBGImg")] private readonly Node ShipTicktGO = null!;
    [Child("BGImg/MultifariousBGImg")] private readonly Node MultifariousHUDParentGo = null!;
    private readonly OrderedDictionary<HUDType, Node> HUDPairsDic = [];
    private readonly List<Vector2> PosList = [];
    private readonly List<(Node Column, Vector2 Place, float Outwards)> eventColumns = [];
    private TemporaryHUDInfo? tempHUDInfo;
    private float darkness;

    /// <summary>The one of the present scene's bar, if it has made one.</summary>
    public static HiddenTopUI? _instance => newest.Value.Alive();

    public bool isHome => Scenes.Kind.IsHome;

    public bool isCity => Scenes.Kind == SceneKind.City;

    public bool isActivityMap => Scenes.Kind == SceneKind.FestivalMap;

    /// <summary>Nobody has to see how a bar that is only about to come is put in order.</summary>
    private bool IsBarSeen => GoldsGO.IsActiveInTree && GoldsGO.Parent!.AnchoredPosition.Y < BarAwayY;

    private static int FestivalItem => Common.ActivityCurrencyArray[0];

    /// <summary>
    /// Notes the places of the counters, once. A bar may be given orders before it has opened, so all orders begin with this.
    /// </summary>
    public void ReFreshALl()
    {
        if (PosList.Count > 0)
            return;
        newest.Value = this;
        HUDPairsDic[HUDType.Gold] = GoldsGO;
        HUDPairsDic[HUDType.Diamond] = DiamondsGO;
        HUDPairsDic[HUDType.Power] = PowerGO;
        HUDPairsDic[HUDType.Ticket] = ShipTicktGO;
        if (isActivityMap || Scenes.Kind == SceneKind.FestivalFloor)
            MultifariousHUDParentGo.AnchoredPosition = MultifariousHUDParentGo.AnchoredPosition with { X = ActivityMapTempHUDPosX };
        PosList.AddRange(HUDPairsDic.Values.Append(MultifariousHUDParentGo).Select(slot => slot.AnchoredPosition));

        if (isCity && UIManager.Exists(Common.ActivityPanelNew) && UIManager.GetPanelByName(Common.ActivityPanelNew) is { } events)
        {
            Node left = events.Node.Child("LeftPanel");
            Node right = events.Node.Child("RightPanel");
            eventColumns.AddRange((left, left.AnchoredPosition, -ColumnsAway), (right, right.AnchoredPosition, ColumnsAway));
        }
    }

    /// <summary>Shows the counters that an open panel declares.</summary>
    public void PanelNameToHidde2(string PanelName)
    {
        if (UIManager.GetExistencePanelByName<WinBase>(PanelName)?.Counters is { } counters)
            ShowCounters(counters);
    }

    /// <summary>Shows the bar and the side menus as a scene has them while no panel is open.</summary>
    public void ShowFor(SceneKind scene)
    {
        switch (scene)
        {
            case SceneKind.Level:
                HideTopUi();
                break;
            case SceneKind.City:
                ChoseImg(HudMask.All);
                UIManager.OpenPanel(Common.MenuPanel);
                CityScenceActivityPanel(isOpen: true);
                break;
            case SceneKind.Yacht:
                ChoseImg(HudMask.All);
                UIManager.OpenPanel(Common.HomeMenuPanel);
                break;
            case SceneKind.FestivalFloor:
                ShowCounters(HudMask.Diamonds | HudMask.FestivalTokens);
                break;
            case SceneKind.FestivalMap:
                ShowCounters(HudMask.Diamonds | HudMask.Energy | HudMask.FestivalTokens);
                UIManager.OpenPanel(Common.MenuPanel);
                break;
        }
    }

    public void ChoseImg(HudMask HideFlag, bool isHideMultifariousHUD = true) =>
        ShowOnly(TypesOf(HideFlag, withExtra: !isHideMultifariousHUD));

    /// <summary>Shows these counters, at most four, in this order.</summary>
    public void ChoseImgByType(IReadOnlyList<HUDType> Types)
    {
        if (Types.Count <= (int)HUDType.Num)
            ShowOnly(Types);
    }

    /// <summary>As <see cref="ChoseImgByType"/>, with the extra counter counting this item.</summary>
    public void ChoseImgIncludeSpecial(int propID, IReadOnlyList<HUDType> Types)
    {
        ReFreshALl();
        if (tempHUDInfo?.propID != propID && Assets.Load<Template>(ExtraCounterTemplate)?.Instantiate(MultifariousHUDParentGo) is { } made)
        {
            tempHUDInfo?.HUDGo.Destroy();
            tempHUDInfo = new(propID, made, made.Child<Image>("Img"), made.Child<Label>("CountTxt"));
            HUDPairsDic[HUDType.Multifarious] = MultifariousHUDParentGo;
            Node.Get<PlayerInfoPanel>()?.SetMultifarious(tempHUDInfo);
        }
        ChoseImgByType(Types);
    }

    /// <summary>Shows these counters, at most four, without any movement.</summary>
    public void SetHUDDisPlay(IReadOnlyList<HUDType> Types)
    {
        if (Types.Count > (int)HUDType.Num)
            return;
        ReFreshALl();
        Arrange([.. Types], slides: false);
    }

    /// <summary>Shows the counters of the amounts that are above 0.</summary>
    public void RewardsHidden(int gold, int diamond, int ticket, int power) => ChoseImg(
        (gold > 0 ? HudMask.Gold : 0) | (diamond > 0 ? HudMask.Diamonds : 0)
        | (ticket > 0 ? HudMask.Tickets : 0) | (power > 0 ? HudMask.Energy : 0));

    public void ShowDimandAndHeartOnly() => ChoseImg(HudMask.Diamonds | HudMask.Energy);

    public void HideTopUi() => ChoseImg(HudMask.None);

    /// <summary>Slides the side bars of the yacht's menu away, or back.</summary>
    public void HomeHideSpecial(bool hide)
    {
        var menu = UIManager.GetExistencePanelByName<WinBase>(Common.HomeMenuPanel) as IYachtMenu;
        if (hide)
            menu?.SpecialRevive();
        else
            menu?.SpecialOpen();
    }

    /// <summary>Slides the columns of a city's event buttons in or out.</summary>
    public void CityScenceActivityPanel(bool isOpen)
    {
        if (isOpen)
            (UIManager.GetExistencePanelByName<WinBase>(Common.MenuPanel) as IMapMenu)?.DailyTaskBtnInit();
        foreach ((Node column, Vector2 place, float outwards) in eventColumns)
        {
            Tween.StopAll(column);
            column.MoveAnchoredTo(isOpen ? place : place + Vector2.UnitX * outwards, ColumnSeconds).Eased(Ease.InOutBack);
        }
    }

    protected override void Created() => newest.Value = this;

    protected override void Deactivated()
    {
        darkness = 0;
        Node.Opacity = 1;
    }

    /// <summary>A bar that steps out from behind a veil brightens as softly as the veil would have lifted.</summary>
    protected override void AfterUpdate()
    {
        float before = darkness;
        darkness = DarknessOver();
        if (before - darkness < SuddenLight)
            return;
        Node.Opacity = 1 - before;
        Node.FadeTo(1, BrightenSeconds);
    }

    private static List<HUDType> TypesOf(HudMask mask, bool withExtra)
    {
        (HUDType Type, bool IsShown)[] counters =
        [
            (HUDType.Gold, mask.HasFlag(HudMask.Gold)), (HUDType.Diamond, mask.HasFlag(HudMask.Diamonds)),
            (HUDType.Power, mask.HasFlag(HudMask.Energy)), (HUDType.Ticket, mask.HasFlag(HudMask.Tickets)),
            (HUDType.Multifarious, withExtra),
        ];
        return [.. counters.Where(counter => counter.IsShown).Select(counter => counter.Type)];
    }

    /// <summary>The yacht's bar does not count the festival's tokens, and stays as it is for a panel that asks for them.</summary>
    private void ShowCounters(HudMask counters)
    {
        if (!counters.HasFlag(HudMask.FestivalTokens))
            ChoseImg(counters);
        else if (Scenes.Kind != SceneKind.Yacht)
            ChoseImgIncludeSpecial(FestivalItem, TypesOf(counters, withExtra: true));
    }

    private void ShowOnly(IReadOnlyList<HUDType> types)
    {
        ReFreshALl();
        Node.MoveToFront();
        List<HUDType> shown = [.. types.Where(HUDPairsDic.ContainsKey)];

        Arrange(shown, slides: IsBarSeen);

        // The extra counter does not count here, or a bar that has one could never show the menus.
        if (HUDPairsDic.Keys.Any(type => type != HUDType.Multifarious && !shown.Contains(type)))
            CloseSideMenus();
    }

    private void Arrange(List<HUDType> shown, bool slides)
    {
        foreach ((HUDType type, Node slot) in HUDPairsDic)
        {
            bool isShown = shown.Contains(type);
            Vector2 place = PlaceOf(type, shown);
            Tween.StopAll(slot);

            // One that is on its way out would open the shop over what comes.
            slot.TakesInput = isShown ? null : false;
            if (!slides)
                slot.AnchoredPosition = place;
            else if (isShown)
                ShowTopImg(slot, place);
            else
                HideTopImg(slot, place);
        }
    }

    /// <summary>The tickets and the extra counter keep their own places; the others move up into the first free ones.</summary>
    private Vector2 PlaceOf(HUDType type, List<HUDType> shown)
    {
        if (!shown.Contains(type))
            return HUDPairsDic[type].AnchoredPosition with { Y = AwayY };
        bool hasOwnPlace = type >= HUDType.Ticket;
        return PosList[hasOwnPlace ? (int)type - 1 : shown.IndexOf(type)];
    }

    /// <summary>
    /// A counter that comes down waits until those that leave have made room. One that changes its place leaves too, since on the way
    /// there it would slide through others.
    /// </summary>
    private static void ShowTopImg(Node slot, Vector2 place)
    {
        Vector2 start = slot.AnchoredPosition;
        bool changesPlace = Math.Abs(start.X - place.X) > SidewaysDistance;
        Vector2 waitingPlace = changesPlace ? start with { Y = AwayY } : start;
        slot.MoveAnchoredTo(waitingPlace, ChangeSeconds / 2).Eased(Ease.InBack).OnComplete(() =>
        {
            slot.AnchoredPosition = place with { Y = slot.AnchoredPosition.Y };
            slot.MoveAnchoredTo(place, ChangeSeconds / 2).Eased(Ease.OutBack);
        });
    }

    private static void HideTopImg(Node slot, Vector2 place) => slot.MoveAnchoredTo(place, ChangeSeconds / 2).Eased(Ease.InBack);

    /// <summary>What the panels that lie over the bar take from its light.</summary>
    private float DarknessOver()
    {
        float light = 1;
        IReadOnlyList<Node> layer = Node.Parent!.Children;
        for (int i = Node.SiblingIndex + 1; i < layer.Count; i++)
            light *= 1 - (layer[i].Get<WinBase>()?.ShadeShown ?? 0);
        return 1 - light;
    }

    private void CloseSideMenus()
    {
        string menu = isHome ? Common.HomeMenuPanel : Common.MenuPanel;
        if (UIManager.CheckPanelOpeningByName(menu))
            UIManager.ClosePanel(menu);
        CityScenceActivityPanel(isOpen: false);
    }
}
