using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Level.Customers;

/// <summary>Hands out the level's customers with their orders, and knows who sits and who wants what.</summary>
public sealed class CustomerManager : Component
{
    private const string ActivityFolder = "Assets/Animations/Spin_Customers/Activity/";
    private const string RetiredCustomer = "character_common_1";
    private const float WalkOffDelay = 0.5f;
    private const int LastTowerDishGroup = 5;
    private const int SlowDrainTutorial = 2340;

    /// <summary>Customers leave these seats to the left, and the others to the right.</summary>
    private const int LeftSeats = 2;

    private static readonly IReadOnlyList<string> activityCustomers = ["character_activity_2", "character_activity_3"];

    private readonly List<Template> absent = [];
    private readonly List<Customer> inScene = [];
    private readonly List<Customer> seated = [];
    private bool isNotTheFirstCustomer;

    /// <summary>The people who come here. None of them is ever in the room twice.</summary>
    public Template[] CustomerTemplates { get; set; } = [];

    /// <summary>The left and the right door.</summary>
    public Vector2[] CustomerPresentPositions { get; set; } = [];

    public GameLogicManager CurLogicManager { get; set; } = null!;

    /// <summary>The orders stand to the left of the customers.</summary>
    public bool CustomUIChangeSide { get; set; }

    /// <summary>Those who wait for food, in the order in which they sat down.</summary>
    public IReadOnlyList<Customer> CurOnSeatCustomer => seated;

    /// <summary>Everybody in the room, walking or sitting.</summary>
    public IReadOnlyList<Customer> InSceneCustomer => inScene;

    public bool HasCustomers => inScene.Count > 0;

    /// <summary>How many customers have come in since the level began.</summary>
    public int CustomerSuffixID { get; private set; }

    /// <summary>How many of the next customers order nothing but drinks.</summary>
    public int OnlyDrinkNum { get; private set; }

    /// <summary>How many of the next tips are doubled.</summary>
    public int DoubleTipNum { get; private set; }

    /// <summary>The booster effect that slows the loss of patience.</summary>
    internal PropEffectForSatAllBou musicPlayerHandle { get; private set; } = null!;

    protected override void Created()
    {
        musicPlayerHandle =
            PropManager.GetPropEffectHandle<PropEffectForSatAllBou>(PropEffectDefine.PropEffectType.Satisfaction_All_Double)!;
        musicPlayerHandle.eventList.Add(MusicPlayerTutorialFromUseProp);
    }

    protected override void Destroyed() => musicPlayerHandle.eventList.Remove(MusicPlayerTutorialFromUseProp);

    /// <summary>Invites the festival's guests while it runs.</summary>
    public void AddActivityCustomer()
    {
        if (FeatureList.Of<IGuestHost>().Any(host => host.SendsGuests))
            CustomerTemplates = [.. CustomerTemplates, .. activityCustomers.Select(name => Assets.Load<Template>(ActivityFolder + name)!)];
    }

    /// <summary>Builds everybody before play begins, so that no entrance costs a frame.</summary>
    public void CacheCustomers()
    {
        absent.AddRange(CustomerTemplates.Where(template => !template.Name.Contains(RetiredCustomer)));
        absent.ForEach(template => PoolTools.GetInstance().CachePools(template, 1));
    }

    /// <summary>Puts somebody at a door with the next order. Returns null when everybody is already in the room.</summary>
    public Customer? GenerateCustomer(EShopType shop)
    {
        if (absent.Count == 0)
            return null;
        var template = SimpleRandomCustomer();
        var customer = PoolTools.GetInstance().GetObj(template).Require<Customer>();
        customer.Node.SetParent(null);
        customer.Init(this, template, CreateDemandFromCustomer(shop));

        var side = IsVeryFirstCustomer() ? 0 : SimpleRandomPresentIdx();
        customer.Node.Position = CustomerPresentPositions[side];
        customer.WillExitPosition = CustomerPresentPositions[1 - side];
        customer.ID = CustomerSuffixID++;
        customer.Node.Name = $"Customer{customer.ID}";
        customer.Body.Node.Order = Common.CustomerSortOrder - customer.ID;
        inScene.Add(customer);
        GameInstance.OnCustomerPresent();
        return customer;
    }

    /// <summary>The least patient of those who still want this dish; of equals, the one who sat down first.</summary>
    public Customer? GetDemandCustomerBySatisfaction(int dishId, DemandType type = DemandType.Normal)
    {
        Customer? neediest = null;
        foreach (var customer in seated)
        {
            if (customer.HaveDemand(dishId, type) && (neediest is null || customer < neediest))
                neediest = customer;
        }
        return neediest;
    }

    /// <summary>The same for all the dishes of a tower.</summary>
    public Customer? GetDemandCustomerBySatisfaction(IReadOnlyList<int> dishIds, out List<int> Indexs, DemandType type)
    {
        Indexs = [];
        if (dishIds.Count == 0)
            return null;
        var neediest = seated
            .Where(customer => customer.HaveDemand(dishIds, out _, type))
            .MinBy(customer => customer.Satisfaction);
        neediest?.HaveDemand(dishIds, out Indexs, type);
        return neediest;
    }

    public Customer? GetDemandCustomerByMinSatisfaction() => seated.MinBy(customer => customer.Satisfaction);

    public void WalkOffAllCustomer()
    {
        Log.Info($" WalkOffAllCustomer  CurOnSeatCustomer.Count:{seated.Count}");
        seated.Clear();
        After(WalkOffDelay, () =>
        {
            seated.Clear();
            inScene.ForEach(customer => customer.OnGameOver());
        });
    }

    /// <summary>Sends everybody who sits away content.</summary>
    public void ChangeCustomersDemandStatusOnSeat()
    {
        for (var i = seated.Count - 1; i >= 0; i--)
            seated[i].WaitLeave(ECustomerLeaveReason.CLR_MaxCombo2);
    }

    public void ChangeOnlyDrinkNum() => OnlyDrinkNum = CDManager.Table<BoosterInfoTable>().GetOnlyDrinkCount();

    public void ChangeDoubleTipNum() => DoubleTipNum = CDManager.Table<BoosterInfoTable>().GetMoreTip();

    internal bool TakeDoubleTip()
    {
        if (DoubleTipNum <= 0)
            return false;
        DoubleTipNum--;
        LevelScreens.Boosters?.ChangeTipBtnStatus(DoubleTipNum);
        return true;
    }

    internal void AddCurOnSeatCustomer(Customer customer)
    {
        seated.Add(customer);
        if (!isNotTheFirstCustomer && musicPlayerHandle.Status)
            ExplainSlowDrain(customer);
        isNotTheFirstCustomer = true;
    }

    internal void OnCustomerLeave(Customer customer)
    {
        customer.WillExitPosition = CustomerPresentPositions[customer.CurSeatIdx < LeftSeats ? 0 : 1];
        customer.calculateLeaveDirection();
        seated.Remove(customer);
    }

    internal void DestroyCustomer(Customer customer)
    {
        inScene.Remove(customer);
        absent.Add(customer.Template);
        PoolTools.GetInstance().RecycleObj(customer.Template.Name, customer.Node);
    }

    private static int SimpleRandomPresentIdx() => Rng.Range(0, Common.CustomerBornPosiCount);

    private static bool IsVeryFirstCustomer() =>
        GameInstance.CustomerPresentCount == 0
        && PlayerRuntimeData.PlayerSelectedLevel == 1
        && PlayerRuntimeData.GetCityLevelStatus(1) == (int)ELevelStatus.LS_Usable;

    private static void ExplainSlowDrain(Customer customer)
    {
        if (!PlayerRuntimeData.IsOptionalBegginerGuideFinished(SlowDrainTutorial))
            BeginnerGuideManager.CheckTutorial(TriggerType.PropUsingInLevel, (int)EProp.EP_PropMusicPlayer, customer.Display.Node);
    }

    private Template SimpleRandomCustomer()
    {
        var template = Rng.Pick(absent);
        absent.Remove(template);
        return template;
    }

    private void MusicPlayerTutorialFromUseProp(bool isOn, float rate)
    {
        if (isOn && Enumerable.Reverse(seated).MinBy(customer => customer.GetCurrentSatisfaction()) is { } neediest)
            ExplainSlowDrain(neediest);
    }

    private List<DemandData> CreateDemandFromCustomer(EShopType shop)
    {
        if (CurLogicManager.LevelController.Generate() is not { } dishes)
        {
            Log.Error("error: Get Dish demand error.");
            return [];
        }

        var table = CDManager.Table<DishInfoTable>();
        var drink = OnlyDrinkNum > 0 ? table.GetDrinkTypeFoodID((int)shop) : 0;
        if (drink != 0)
        {
            OnlyDrinkNum--;
            if (OnlyDrinkNum == 0)
                LevelScreens.Boosters?.ChangeOnlyDrinkBtnStatus(true);
            return [.. dishes.Select(_ => new DemandData(drink))];
        }
        return [.. dishes.Select(dish => new DemandData(dish, IsTower(dish) ? DemandType.Special_Tower : DemandType.Normal))];

        bool IsTower(int dish) => shop == EShopType.EST_AfternoonTea && table.GetDishgroup(dish) <= LastTowerDishGroup;
    }
}
