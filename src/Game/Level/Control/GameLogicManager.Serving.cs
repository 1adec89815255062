using Harborbite.ConfigureTable;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.LevelUI.Hud;

namespace Harborbite.Level.Control;

// Handing a finished dish to a customer, and all that it earns.
public partial class GameLogicManager
{
    private const float BounceStepSeconds = 0.05f;

    private static readonly IReadOnlyList<Vector2> bounce = [new(1.07f, 0.93f), new(0.95f, 1.05f), new(1.02f, 0.98f), Vector2.One];

    protected static ComboInfoTable Combo => CDManager.ExtraHandle<ComboInfoTable>()!;

    /// <summary>Squashes and stretches an object, unless it is already moving.</summary>
    public static void PlayElasticAnimation(Node? Trans)
    {
        if (!Trans.IsAlive() || Tween.IsRunning(Trans))
            return;
        var chain = new Chain(Trans);
        foreach (var step in bounce)
            chain.Then(Trans.ScaleTo(Trans.Scale * step, BounceStepSeconds));
    }

    public static void PlayTapAnimation(Node? Trans) => PlayElasticAnimation(Trans);

    /// <summary>Gives a slot's dish to the least patient customer who wants it. False only means that there is no slot.</summary>
    /// <param name="TargetTrans">Set to the order's entry if the dish was served.</param>
    /// <param name="elasticTran">What bounces if nobody wants the dish, if not the dish itself.</param>
    public bool AfterPassedCustomer(
        TmProductContainer? TargetContainer, ref Node? TargetTrans, bool IsAutoServer = false, Node? elasticTran = null)
    {
        if (TargetContainer is null)
            return false;
        var dishId = TargetContainer.GetIngredientGroupID();
        var dish = TargetContainer.IngredientGroup;
        if (dish is null || CusManager.GetDemandCustomerBySatisfaction(dishId) is not { IsShowMenu: true } customer)
        {
            if (!IsAutoServer)
                PlayElasticAnimation(elasticTran ?? dish?.Node);
            return true;
        }

        // The booster lets the player see an order, and the food come to its place, before it ticks it off.
        if (IsAutoServer && (!customer.IsShowMenuOver || dish.IsArriving))
            return true;

        TargetTrans = customer.MenuEntryOf(dishId);
        dish.ChangeIsCanPresent(true);
        dish.PresentProductToCusAnim(TargetTrans);
        TargetContainer.DestroyCurrentProduct(false);
        DishSales.Sell(dishId, customer);
        ComboAnimationHandle(TargetTrans);
        return true;
    }

    /// <summary>Shows the badge of the present combo, if it has one, beside an order's entry.</summary>
    public void ComboAnimationHandle(Node TTrans)
    {
        if (ComboBadge.ShowAt(TTrans) is { } badge)
            PlayComboGoldFlyAnim(badge.Node);
    }

    /// <summary>Sends a coin from a combo's badge to the goal, in levels that ask for combo gold.</summary>
    public void PlayComboGoldFlyAnim(Node from)
    {
        if (GameModeBase.LevelGoal == GoalType.ForComboGolds)
            LevelScreens.FlyToGoal(DemondType.Gold, from.Position);
    }

    public void ResponseGenCombo() => Log.Info("Generate combo!!!!!!!");

    public void ResponseUpdateMaxCombo(int CurMaxCombo) => PlayerLevelData.CurMaxCombo = Math.Max(PlayerLevelData.CurMaxCombo, CurMaxCombo);
}
