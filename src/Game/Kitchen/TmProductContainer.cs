using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Kitchen;

/// <summary>
/// A place for one dish: a tray, a pan, a plate, a cup. It cooks, turns and burns what lies in it. Its time only passes while the level
/// runs, so no pause needs to be reported to it.
/// </summary>
public sealed partial class TmProductContainer : Component
{
    /// <summary>The share of the burn time that a continued level gives back.</summary>
    private const float ContinueGrace = 0.14f;

    /// <summary>The number of its device within the restaurant.</summary>
    public int DeviceID { get; set; }

    /// <summary>Items take the device's time here.</summary>
    public bool Cooks { get; set; }

    /// <summary>A serving slot or a tower's: nothing burns here.</summary>
    public bool IsProduct { get; set; }

    /// <summary>The ingredient with which the slot refills itself; 0 for none.</summary>
    public int AutoProduct { get; set; }

    /// <summary>False leaves completing and burning to a machine that times the dish itself.</summary>
    public bool ctrProduct { get; set; } = true;

    public int workAudioIndex { get; set; }

    /// <summary>The picture that gives way to a finished dish.</summary>
    public Node? EmptyBowl { get; set; }

    /// <summary>The place and the size of the dish.</summary>
    [Child("meatcenter")]
    public Node DishPlace { get; private set; } = null!;

    public IngredientGroup? IngredientGroup { get; private set; }
    public bool Working { get; private set; }
    public bool ProductNeedChangeSide { get; private set; }

    /// <summary>Raised when an item has finished its first half and must be turned.</summary>
    public Signal changeSideCallBack { get; } = new();

    /// <summary>Raised with its seconds when cooking begins.</summary>
    public Signal<float> WorkStarted { get; } = new();

    /// <summary>The clock that shows its time: its own, or one that its machine lends it.</summary>
    [Child("CountDown", Optional = true)]
    public CountDownItem? Clock { get; set; }

    [Child("ChangeSide", Optional = true)] private readonly Node? turnPrompt = null;
    [Child("BurnedSmoke", Optional = true)] private readonly Node? smoke = null;

    /// <summary>The item whose count-down runs: the one that was last put in to cook.</summary>
    private TmProduct? timed;

    private bool isOnHold;

    protected override void Update(float seconds)
    {
        if (timed is null || !ctrProduct || isOnHold || KitchenState.IsHeld)
            return;
        if (Working)
            Cook(timed, seconds);
        else if (timed is { IsCompleted: true, IsCanBurn: true, IsBurn: false })
            Scorch(timed, seconds);
    }

    protected override void FixedStep()
    {
        if (AutoProduct != 0 && IsEmpty() && !KitchenState.IsHeld)
            TmProductManager.InScene.AddTo(this, AutoProduct, finished: KitchenState.TakeTutorialHaste());
    }

    /// <summary>Gives an empty slot its dish; false if it has one.</summary>
    public bool SetIngredientGroup(IngredientGroup IngGroup)
    {
        if (!IsEmpty())
            return false;
        IngredientGroup = IngGroup;
        return true;
    }

    /// <summary>Adds an item to the dish, which thereby becomes another, and cooks it.</summary>
    /// <param name="IsForce">The item is finished at once.</param>
    public void AddProduct(TmProduct item, int NewIngredientGroupID, bool IsForce)
    {
        if (IngredientGroup is not { } dish)
            return;
        dish.ProductGroupID = NewIngredientGroupID;
        dish.AddIngredient2GroupDic(item);

        if (!IsForce && item.IsCanCountDown && GetDeviceWorkTime() > 0)
        {
            item.IsCanBurn = !IsProduct && BurnSeconds > 0;
            StartWork(item);
            return;
        }
        item.OnCompletion();
        FadeBowl(0);
        VoiceManager.PlayProductSound(item.Spec.Sound);
    }

    /// <summary>Adds an item that stays raw.</summary>
    public void AddFreshProduct(TmProduct item)
    {
        IsFreshProduct = !IsEmpty();
        IngredientGroup?.AddIngredient2GroupDic(item);
    }

    /// <summary>Turns the waiting item and cooks its second half.</summary>
    public void ChangeProductSide()
    {
        if (!ProductNeedChangeSide)
            return;
        AskForTurn(false);
        timed!.HaveChangeSide = true;
        StartWork(timed);
    }

    /// <summary>Holds the cooking, as a fire that has gone out does, or lets it go on.</summary>
    public void ChangeWorkingState(bool isWorking) => isOnHold = !isWorking;

    public void SetProductComplete()
    {
        Working = false;
        Clock?.Hide();
        if (timed is null)
            return;
        if (timed.CheckIfIsNeedChangeSide())
        {
            AskForTurn(true);
            KitchenState.ReportTurnDue();
            changeSideCallBack.Raise();
            return;
        }

        foreach (var item in IngredientGroup!.Items)
            item.OnCompletion();
        timed.SetCountDown(BurnSeconds);
        FadeBowl(0);
        KitchenEffects.Finished(IngredientGroup.Node);
        if (AutoProduct == 0 || DishInfoTable.rcontUseFoodComplSounds.Contains(GetIngredientGroupID()))
            VoiceManager.PlayFoodComplete();
        KitchenState.ReportCooked(timed);
    }

    /// <summary>Burns what can burn, unless the no-burn booster is on.</summary>
    public void SetProductBurn()
    {
        if (!KitchenState.NothingBurns)
            SetAllProductOnBurn();
    }

    /// <summary>Burns every item that can burn. The slot counts once, and only if one did.</summary>
    public void SetAllProductOnBurn()
    {
        if (IngredientGroup?.Items.Where(item => item is { IsCanBurn: true, IsBurn: false }).ToList() is not [_, ..] burning)
            return;
        burning.ForEach(item => item.OnBurn());
        Clock?.Hide();
        smoke?.Active = true;
        VoiceManager.PlayMealBurnt();
        Node.Get<DeviceRunningAnimHandle>()?.PlayEndAnim();
        KitchenState.ReportBurnt(IngredientGroup.Node);
    }

    /// <summary>Empties the slot. A dish that flies to a customer lives on.</summary>
    /// <param name="IsDouble">The player throws it away.</param>
    public void DestroyCurrentProduct(bool IsDouble)
    {
        if (IngredientGroup is not { } dish)
            return;
        (IngredientGroup, timed, Working, IsFreshProduct) = (null, null, false, false);
        AskForTurn(false);
        Clock?.Hide();
        smoke?.Active = false;
        FadeBowl(1);
        Node.Get<DeviceRunningAnimHandle>()?.StopAllDeviceAnim();

        if (dish.IsCanPresent)
            return;
        if (!IsDouble)
        {
            dish.Node.Destroy();
            return;
        }
        if (!dish.Items.Any(item => item.UseBoostFlag))
            KitchenState.ReportThrown(dish.Node.Position);
        VoiceManager.PlayTrashThrow();
        TrashBinContrl.Swallow(dish.Node);
    }

    /// <summary>The player continues a lost level: food that was about to burn gets a moment more.</summary>
    public void UsePropReturnGame() => timed?.SetOvertimePercent(ContinueGrace);

    private void StartWork(TmProduct item)
    {
        timed = item;
        Working = true;
        item.SetCountDown(GetDeviceWorkTime() / (item.IsNeedChangeSide ? 2f : 1));
        if (KitchenState.CooksAtOnce)
        {
            SetProductComplete();
            return;
        }
        Cook(item, 0);
        if (workAudioIndex > 0)
            VoiceManager.CommonPlaySound(workAudioIndex, true);
        Node.Get<DeviceRunningAnimHandle>()?.PlayRunningAnim(item.MaxCountDown);
        WorkStarted.Raise(item.MaxCountDown);
    }

    private void Cook(TmProduct item, float seconds)
    {
        if (item.Count(seconds) || KitchenState.CooksAtOnce)
            SetProductComplete();
        else
            Clock?.ShowCooking(item.GetRateCicle());
    }

    private void Scorch(TmProduct item, float seconds)
    {
        if (KitchenState.NothingBurns)
        {
            item.UseNoBurnProp();
            Clock?.Hide();
        }
        else if (item.Count(seconds))
            SetProductBurn();
        else
            Clock?.ShowBurning(item.GetRateCicle());
    }

    private void AskForTurn(bool isDue)
    {
        ProductNeedChangeSide = isDue;
        turnPrompt?.Active = isDue;
    }

    private void FadeBowl(float opacity)
    {
        if (EmptyBowl is null)
            return;
        Tween.StopAll(EmptyBowl, complete: true);
        EmptyBowl.FadeTo(opacity, opacity > 0 ? 0.3f : 0.1f);
    }
}
