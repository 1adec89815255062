/*
 * Builds a restaurant's upgrade cards on a device page and an ingredient page, and decides which
 * page is shown first. Init reads the restaurant from the panel's name and creates the cards; Fill
 * needs them, as it refreshes them and picks the page. Recommendations appear only when the
 * opening animation has finished. A clicked card becomes CurSelectObj through Select, and
 * ShowUpgradAnim later plays the upgrade on it. Page changes, new selections and closing all force
 * a running animation to its end first.
 */
using Harborbite.City.Buildings;
using Harborbite.City.Upgrades.IngredientSystem;
using Harborbite.City.Upgrades.Item;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>
/// A restaurant's devices and ingredients on two pages. One template serves all restaurants; the panel's name ends in the number.
/// </summary>
public sealed class DeviceUpgradePanel : StandardPanel
{
    private const string CardName = nameof(UpgradableObject);
    private const string CardTemplate = Template.Folder + "UpgradableObject/" + CardName;
    private const string WideCardTemplate = Template.Folder + "UpgradableObject/WideCard";
    private const int TutorialPanelID = 12;
    /// <summary>
    /// The lowest advice that opens the ingredient page: 1 still leads to the devices, 2 to the
    /// ingredients.
    /// </summary>
    private const int IngredientsFirst = 2;

    private static readonly PerStart<List<int>> unlockItemIDs = new(() => []);

    [Child("BG/DeviceToggle")] private readonly Toggle DeviceToggle = null!;
    [Child("BG/IngredientToggle")] private readonly Toggle IngredientToggle = null!;
    [Child("BG/DeviceToggle/DeviceGroup")] private readonly Node DeviceGroup = null!;
    [Child("BG/IngredientToggle/IngredientGroup")] private readonly Node IngredientGroup = null!;
    [Child("BG/UpgradeAnim")] private readonly DeviceUpgradeAnimHandle UpgradeAnimHandle = null!;
    private List<UpgradableObject> DeviceObjList = [];
    private List<UpgradableObject> IngredientObjList = [];
    private Action? closeCallback;

    /// <summary>The table ids of what has just become usable; the map fills it.</summary>
    public static List<int> UnlockItemIDs => unlockItemIDs.Value;

    /// <summary>The restaurant.</summary>
    public int Region { get; private set; }

    /// <summary>The card that was clicked last.</summary>
    public UpgradableObject? CurSelectObj { get; private set; }

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    /// <summary>
    /// Joined afresh at each use, so it follows the lists that Init assigns.
    /// </summary>
    private IEnumerable<UpgradableObject> Cards => DeviceObjList.Concat(IngredientObjList);

    /// <summary>Gives what is to run, once, when the panel has closed.</summary>
    public void SetCloseCallback(Action? closeAction) => closeCallback = closeAction;

    /// <summary>
    /// A page without cards counts as full, because TrueForAll holds for an empty list.
    /// </summary>
    public bool CheckDeviceYesOrNoFull() => DeviceObjList.TrueForAll(card => card.Upgrade.IsAtMax);

    public bool CheckFoodYesOrNoFull() => IngredientObjList.TrueForAll(card => card.Upgrade.IsAtMax);

    public void RefreshInfo()
    {
        foreach (UpgradableObject card in Cards)
            card.RefreshItem();
    }

    public void HideRecomentdTips()
    {
        foreach (UpgradableObject card in Cards)
            card.ShowRecommended(false);
    }

    public void RefreshRecommendTips()
    {
        Recommend(DeviceObjList);
        Recommend(IngredientObjList);
    }

    public void Select(UpgradableObject card)
    {
        // The running animation still belongs to the card selected before, so it is finished
        // before the selection moves on.
        UpgradeAnimHandle.ForceClose();
        CurSelectObj = card;
    }

    /// <summary>Shows the step that was just bought for the card that was clicked last.</summary>
    public void ShowUpgradAnim()
    {
        if (CurSelectObj is not null && Node.IsActiveInTree)
            UpgradeAnimHandle.StartUpgradeAnim(CurSelectObj);
    }

    public void OnIngredientToggleValueChange(bool isOn)
    {
        UpgradeAnimHandle.ForceClose();
        // Silent while the panel itself is animating.
        if (!IsAnimationing)
            VoiceManager.PlayTurnOver();
        SwitchPage(isDevice: !isOn);
    }

    public void SwitchPage(bool isDevice)
    {
        DeviceGroup.Active = isDevice;
        IngredientGroup.Active = !isDevice;
        // Only the cards of the page now shown are checked; those of the other page wait until it
        // is turned to.
        CheckHaveNewItemUnlock(isDevice);
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        RefreshRecommendTips();
        if (Region != 1)
            return;
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, TutorialPanelID);
        // A lesson that has just opened begins on the device page, whichever page Fill had chosen.
        if (BeginnerGuideManager.IsTutorialOpening)
            DeviceToggle.IsOn = true;
    }

    protected override void Init()
    {
        base.Init();
        // The name must be the common prefix followed by a whole number, as Args composes it;
        // anything else makes int.Parse throw.
        Region = int.Parse(Node.Name[Common.DeviceUpgradePanel.Length..]);
        DeviceObjList = AddCards<UpgradableDevice>(DeviceGroup, "Device", Upgrade.DevicesOf(Region));
        IngredientObjList = AddCards<IngredientUpgrade>(IngredientGroup, "Ingredient", Upgrade.IngredientsOf(Region));
        IngredientToggle.Changed.Add(OnIngredientToggleValueChange);
    }

    protected override void Fill()
    {
        PlayerRuntimeData.MakeShopInfoIfNull(Region);
        // Old marks go at once, so that none shows during the opening; OpenAnimFinishCallback sets
        // the new ones.
        HideRecomentdTips();
        RefreshInfo();
        bool isDevice = BeginsWithDevices(Given<Args>());
        DeviceToggle.SetQuietly(isDevice);
        IngredientToggle.SetQuietly(!isDevice);
        // The toggles were set quietly, so the page is switched here and not left to the listener.
        SwitchPage(isDevice);
    }

    protected override void Closing()
    {
        // Comes first, so that a card whose upgrade was still playing is refreshed before the
        // callback runs.
        UpgradeAnimHandle.ForceClose();
        Action? callback = closeCallback;
        // Emptied before the call, so it runs once, and a callback set during the call is kept for
        // the next closing.
        closeCallback = null;
        callback?.Invoke();
        if (!CheckDeviceYesOrNoFull() || !CheckFoodYesOrNoFull())
            return;
        PlayerRuntimeData.SetStoreDic($"{Region}", 1);
        // Reached only when both pages are at their maximum. If no building of this restaurant is
        // found, only the stored mark remains.
        Scenes.FindAll<CityBuilding>().Find(building => building.ShopType == Region)?.CheckYesOrNo();
    }

    private static void Recommend(List<UpgradableObject> page)
    {
        // An index that matches no card leaves the whole page unmarked.
        int best = UpgradeAdvice.GetRecomentItemIndex(page.ConvertAll(card => card.Upgrade));
        foreach ((int index, UpgradableObject card) in page.Index())
            card.ShowRecommended(index == best);
    }

    /// <summary>
    /// The checks run from strongest to weakest. A full ingredient page leads to the devices, even
    /// if these are full too, and a full device page leads to the ingredients. Next comes the page
    /// of the best affordable upgrade, then the level's advice. Without arguments the devices come
    /// first.
    /// </summary>
    private bool BeginsWithDevices(Args? args)
    {
        if (CheckFoodYesOrNoFull())
            return true;
        if (CheckDeviceYesOrNoFull())
            return false;
        if (args?.Best is { } best)
            return best.IsDevice;
        return args is null || args.Advice < IngredientsFirst;
    }

    private void CheckHaveNewItemUnlock(bool isDevice) =>
        (isDevice ? DeviceObjList : IngredientObjList).ForEach(card => card.CheckUnlock());

    private List<UpgradableObject> AddCards<TCard>(Node page, string namePrefix, List<Upgrade> upgrades)
        where TCard : UpgradableObject, new()
    {
        // CardGrid cannot be built for no cards, so an empty page ends here.
        if (upgrades.Count == 0)
            return [];
        var grid = new CardGrid(upgrades.Count, page.Size);
        if (Assets.Load<Template>(grid.HasWideCards ? WideCardTemplate : CardTemplate) is not { } template)
            return [];

        List<UpgradableObject> cards = [];
        foreach (Upgrade upgrade in upgrades)
        {
            var holder = new Node($"{namePrefix}_{upgrade.Number}", page);
            // The number of cards made so far is the index of this one, so the grid follows the
            // order of the upgrades.
            grid.Place(holder, cards.Count);
            Node face = template.Instantiate(holder);
            // Both templates give a face of the same name, stretched over the holder that the grid
            // has sized, so narrow and wide cards are reached by the same path.
            face.Name = CardName;
            face.Stretch();
            TCard card = holder.Add<TCard>();
            card.Init(this, upgrade);
            cards.Add(card);
        }
        return cards;
    }

    /// <param name="Advice">What a level recommends, which decides the page that is shown first.</param>
    /// <param name="Best">What helps in that level and can be paid now. If there is any, it is on the first page.</param>
    public sealed record Args(int Restaurant, int Advice, Upgrade? Best = null) : PanelArgs(Common.DeviceUpgradePanel + Restaurant);
}
