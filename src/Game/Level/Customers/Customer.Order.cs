using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Hud;
using Harborbite.Tutorial;

namespace Harborbite.Level.Customers;

// What the customer has ordered, and what it pays.
public sealed partial class Customer
{
    /// <summary>The share of patience that each dish but the last gives back.</summary>
    private const float SatisfactionRenewRate = 1 / 3f;

    private const float TickGivesWaySeconds = 0.15f;

    /// <summary>The tip and the like are to be shown in the next frame of play.</summary>
    private bool mToPlayPayAnima;

    /// <summary>How long the dish that was handed over last flies.</summary>
    private float foodSeconds;

    /// <summary>The order, as its bubble shows it from the top.</summary>
    public IReadOnlyList<DemandData> DemandList { get; private set; } = [];

    /// <summary>The bubble is open, so the customer can be served.</summary>
    public bool IsShowMenu { get; private set; }

    /// <summary>The bubble has finished popping up.</summary>
    public bool IsShowMenuOver { get; private set; }

    /// <summary>A dish is being handed over: the customer stays even without patience.</summary>
    public bool IsPassingProduct { get; private set; }

    /// <summary>The whole order has been served, and <see cref="IsAllDemandOK"/> has said so.</summary>
    public bool IsCanGetPrice { get; private set; }

    public int Tip { get; private set; }

    /// <summary>Its children are the entries of the order.</summary>
    public Node Menu => ui.Bubble.Menu;

    private bool HasOpenDemand => DemandList.Any(demand => !demand.IsOK);

    public bool HaveDemand(int dishId, DemandType type = DemandType.Normal) => IndexOfOpen(dishId, type) >= 0;

    /// <summary>Whether these dishes are all that the customer has ordered of their type.</summary>
    /// <param name="Indexs">Their places in the order.</param>
    public bool HaveDemand(IReadOnlyList<int> dishIds, out List<int> Indexs, DemandType type)
    {
        Indexs = [.. dishIds.Select(id => IndexOfOpen(id, type)).Where(index => index >= 0)];
        return Indexs.Count == dishIds.Count && Indexs.Count == DemandList.Count(demand => demand.Type == type);
    }

    public int GetTowerFoodCount() => DemandList.Count(demand => demand.Type == DemandType.Special_Tower);

    /// <summary>The entry to which a wanted dish flies.</summary>
    public Node MenuEntryOf(int dishId, DemandType type = DemandType.Normal) => Menu.Children[IndexOfOpen(dishId, type)];

    public void ChangeDemandStatus(int dishId, bool IsOK)
    {
        if (DemandList.FirstOrDefault(demand => demand.DemandProductID == dishId && demand.IsOK != IsOK) is not { } changed)
            return;
        changed.IsOK = IsOK;
        IsPassingProduct = false;
        if (HasOpenDemand)
            ChangeSatisfaction(SatisfactionRenewRate * MaxSatisfaction, IsInc: true);
    }

    /// <summary>A dish flies to the customer for these seconds.</summary>
    public void AwaitFood(float seconds)
    {
        IsPassingProduct = true;
        foodSeconds = seconds;
    }

    /// <summary>True once in a visit: for the first to ask after the last dish, who then has to take the payment.</summary>
    public bool IsAllDemandOK()
    {
        if (IsCanGetPrice || HasOpenDemand)
            return false;
        IsCanGetPrice = true;
        return true;
    }

    /// <summary>Works out the tip, and adds it to the level's earnings.</summary>
    public void CalTips()
    {
        if (!IsGetGood || !GameModeBase.IsTips)
            return;
        if (Share >= AngryBelow)
        {
            var bill = DemandList.Sum(demand =>
                CDManager.Table<DishInfoTable>().GetDishPrice(GameModeBase.ShopType, demand.DemandProductID));
            Tip = (int)MathF.Round(CusManager.CurLogicManager.LevelController.TipsRate * Share * bill);
        }
        if (CusManager.TakeDoubleTip())
            Tip *= 2;
        PlayerLevelData.CurTip += Tip;
    }

    /// <summary>Ticks off an entry to which a dish is flying or, with -1, puts the bubble and the bar away.</summary>
    /// <param name="dishT">Where the coin or dish that counts for the goal starts its flight.</param>
    public void ClearChildren(int Idx, Node? dishT = null)
    {
        if (Idx < 0)
        {
            ui.Hide();
        }
        else
        {
            body.Take(isOnLeft: CusManager.CustomUIChangeSide);
            ui.Bubble.TickOff(Idx, shown: () => FlyEarnings(dishT), done: ui.Close);
        }
    }

    private static void PayProductAnimation(Node from) => LevelScreens.FlyToGoal(DemondType.Dish, from.Position);

    private static void PlayGoldFlyAnim(Node from) => LevelScreens.FlyToGoal(DemondType.Gold, from.Position);

    private static void FlyEarnings(Node? from)
    {
        if (!from.IsAlive() || (GameModeBase.DemandProduct <= 0 && GameModeBase.DemandGold <= 0))
            return;
        if (GameModeBase.DemandProduct > 0)
            PayProductAnimation(from);
        if (GameModeBase.DemandGold > 0)
            PlayGoldFlyAnim(from);

        // The goal's icon pops up in the tick's place.
        from.ScaleTo(0, TickGivesWaySeconds);
    }

    private int IndexOfOpen(int dishId, DemandType type)
    {
        for (var i = 0; i < DemandList.Count; i++)
        {
            if (DemandList[i].IsOpenFor(dishId, type))
                return i;
        }
        return -1;
    }

    private void ResetOrder(List<DemandData> order)
    {
        DemandList = order;
        Tip = 0;
        IsCanGetPrice = false;
        IsPassingProduct = false;
        mToPlayPayAnima = false;
        foodSeconds = 0;
        IsShowMenu = false;
        IsShowMenuOver = false;
    }

    private void ShowDemandMenu()
    {
        if (IsShowMenu)
            return;
        IsShowMenu = true;
        ui.Open(opened: OnMenuShown);
        body.Node.Order += SeatedOrder;
        LevelScreens.Boosters?.AllPropBtnCanUse(true);
    }

    private void OnMenuShown()
    {
        IsShowMenuOver = true;
        var dishes = CDManager.Table<DishInfoTable>();
        foreach (int food in DemandList.SelectMany(demand => dishes.GetComponentIngredient(demand.DemandProductID)))
            BeginnerGuideManager.CheckTutorialInTurn(TriggerType.FoodOrdered, food);
    }

    private void RequestPayAnim() => mToPlayPayAnima = true;

    private void PlayPayAnim()
    {
        mToPlayPayAnima = false;
        if (Tip > 0)
        {
            VoiceManager.PlayPay(from: Node);
            ui.PayTipAnimation(Tip);
        }
        if (IsDemandGood && IsGetGood)
            PayGoodAnimation();
    }

    private void PayGoodAnimation() => LevelScreens.FlyToGoal(DemondType.Good, ui.Bar.TakeLike());
}
