using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;

namespace Harborbite.Kitchen;

// The time of a slot's dish: it cooks, waits to be turned, is done, and burns.
public sealed partial class TmProductContainer
{
    /// <summary>The share of the burn time that a continued level gives back.</summary>
    private const float ContinueGrace = 0.14f;

    private const float SlideSeconds = 0.2f;

    /// <summary>The item whose count-down runs: the one that was last put in to cook.</summary>
    private TmProduct? timed;

    /// <summary>The share of its time that was over when the food was seen to arrive. Its clock begins only then.</summary>
    private float shareOnTheWay;

    /// <summary>The dish is cooked, and its burn time runs.</summary>
    private bool isScorching;

    public bool Working { get; private set; }

    public bool ProductNeedChangeSide { get; private set; }

    public EProductContainerStatus workState { get; private set; }

    /// <summary>For how long its finished food has been lying here.</summary>
    public float SecondsLying { get; private set; }

    /// <summary>It has slid into its oven, with its food.</summary>
    public bool IsInOven { get; private set; }

    private Vector2 outside;

    protected override void Update(float seconds)
    {
        if (poured is not null && !KitchenState.IsHeld)
            poured.Items[0].Count(seconds, Poured);
        if (IsEmpty() || !ctrProduct || workState == EProductContainerStatus.EPCS_Pause || KitchenState.IsHeld)
            return;
        if (Working)
            Cook(timed!, seconds * Speed);
        else if (isScorching)
            Scorch(timed!, Speed > 0 ? seconds : 0);
        else if (IsReady)
            SecondsLying += seconds;
    }

    /// <summary>Works its raw items into finished food, in the slot's time.</summary>
    /// <param name="dish">The dish that they make, if any.</param>
    public void FinishFreshProduct(int dish)
    {
        if (!IsFreshProduct)
            return;
        FreshIngredientList.Clear();
        IngredientGroup!.ProductGroupID = dish;
        bool folds = Items.Any(item => item.Layers.Any(layer => layer.Spec.In.Contains(FoodPlace.Folding)));
        IngredientGroup.MoveTo(folds ? FoodPlace.Folding : IngredientGroup.Place);
        Items[0].HaveChangeSide = true;
        ShowState();
        StartWork(Items[0]);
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

    /// <summary>Slides out of its oven with its food, done or burnt, which burns no further; false while that cooks.</summary>
    public bool TakeOut()
    {
        if (!IsInOven || Working)
            return false;
        StopScorching();
        Slide(into: false);
        if (!ProductIsBurned())
            IngredientGroup!.MoveTo(FoodPlace.Plate);
        return true;
    }

    public void ChangeWorkingState(bool isWorking) =>
        workState = isWorking ? EProductContainerStatus.EPCS_Working : EProductContainerStatus.EPCS_Pause;

    public void SetProductComplete()
    {
        Working = false;
        Clock?.Hide();
        if (timed is null)
            return;
        PlayDoneSounds();
        if (timed.CheckIfIsNeedChangeSide())
        {
            timed.OnHalfDone();
            AskForTurn(true);
            KitchenState.ReportTurnDue(timed, Node);
            changeSideCallBack.Raise();
            return;
        }

        foreach (var item in Items)
            item.OnCompletion(isCookingDone: true);
        if (KeepsRaw && IsProduct)
            IngredientGroup!.MoveTo(FoodPlace.Plate);
        isScorching = Items.Any(item => item.IsCanBurn) && !(FillsItself && KitchenState.ForbidsWaste);
        timed.SetCountDown(BurnSeconds);
        ShowBowl(false);
        KitchenEffects.Finished(IngredientGroup!.Node);
        ShowState();
        KitchenState.ReportCooked(IngredientGroup.Node);
        Done.Raise();
        if (KitchenState.NothingBurns)
            TakeOut();
    }

    /// <summary>Burns what can burn, unless the no-burn booster is on.</summary>
    public void SetProductBurn()
    {
        if (!KitchenState.NothingBurns)
            Burn(countsEach: IsMulityCanBurn);
    }

    /// <summary>For an oven with a timer of its own: burns what can burn, whatever booster is on. The slot counts once.</summary>
    public void SetAllProductOnBurn() => Burn(countsEach: false);

    /// <summary>The player continues a lost level: food that was about to burn gets a moment more.</summary>
    public void UsePropReturnGame()
    {
        foreach (var item in Items.Where(item => item.IsBurn || isScorching))
            item.SetOvertimePercent(ContinueGrace);
    }

    private void StartWork(TmProduct item)
    {
        timed = item;
        Working = true;
        isScorching = false;
        Slide(into: true);
        item.SetCountDown(WorkSeconds / (item.IsNeedChangeSide && Cooks ? 2 : 1));
        if (KitchenState.CooksAtOnce || WorkSeconds <= 0)
        {
            SetProductComplete();
            return;
        }
        item.OnStartWork();
        item.Count(0, Poured);
        shareOnTheWay = 0;
        if (workAudioIndex > 0)
            VoiceManager.CommonPlaySound(workAudioIndex, true, from: Node);
        Node.Get<DeviceRunningAnimHandle>()?.PlayRunningAnim(item.MaxCountDown);
        WorkStarted.Raise(item.MaxCountDown);
    }

    /// <summary>Forgets the time of a dish that has left.</summary>
    private void ResetCooking()
    {
        timed = null;
        Working = false;
        isScorching = false;
        SecondsLying = 0;
    }

    private void Cook(TmProduct item, float seconds)
    {
        float? grown = Poured;
        if (grown is null && shareOnTheWay > 0)
            grown = ShareSeen(item);
        bool isOver = item.Count(seconds, grown);
        if (isOver || KitchenState.CooksAtOnce)
            SetProductComplete();
        else if (IngredientGroup is not { IsInAir: false, Node.Active: true })
            shareOnTheWay = item.GetRateCicle();
        else if (Speed > 0 || item.GetRateCicle() == 0)
            Clock?.ShowCooking(ShareSeen(item));
        else
            Clock?.Hide();
    }

    /// <summary>The share of the cooking that is done, from the moment when the food was seen to be there.</summary>
    private float ShareSeen(TmProduct item) => (item.GetRateCicle() - shareOnTheWay) / (1 - shareOnTheWay);

    private void Scorch(TmProduct item, float seconds)
    {
        if (KitchenState.NothingBurns)
            StopScorching();
        else if (item.Count(seconds))
            SetProductBurn();
        else if (Speed > 0)
            Clock?.ShowBurning(item.GetRateCicle());
        else
            Clock?.Hide();
    }

    private void StopScorching()
    {
        isScorching = false;
        foreach (var each in Items)
            each.UseNoBurnProp();
        Clock?.Hide();
    }

    private void Slide(bool into)
    {
        if (Oven is not { } way || IsInOven == into)
            return;
        Tween.StopAll(Node, complete: true);
        if (into)
            outside = Node.LocalPosition;
        IsInOven = into;
        Node.MoveLocalTo(into ? outside + way : outside, SlideSeconds);
    }

    private void Burn(bool countsEach)
    {
        List<TmProduct> burning = [.. Items.Where(item => item is { IsCanBurn: true, IsBurn: false })];
        if (burning.Count == 0)
            return;
        Working = false;
        isScorching = false;
        AskForTurn(false);
        if (timed is { IsBurn: false })
            timed.ShakeProductSprite(false);
        burning.ForEach(item => item.OnBurn());
        Clock?.Hide();
        smoke?.Active = true;
        VoiceManager.PlayMealBurnt(from: Node);
        Node.Get<DeviceRunningAnimHandle>()?.PlayEndAnim();
        KitchenState.ReportBurnt(IngredientGroup!.Node, countsEach ? burning.Count : 1);
        ShowState();
        Burnt.Raise();
    }

    private void PlayDoneSounds()
    {
        int dish = GetIngredientGroupID();
        bool rings = DishInfoTable.rcontUseFoodComplSounds.Contains(dish) && DeviceType != ESnackDeviceType.SDT_DrinkMachine;
        if (rings || showCompleteVoice)
            VoiceManager.PlayFoodComplete(from: Node);
        if (dish is DishInfoTable.contSteakSale or DishInfoTable.contAfternootSale)
            VoiceManager.PlayStirSound(from: Node);
    }

    private void AskForTurn(bool isDue)
    {
        ProductNeedChangeSide = isDue;
        turnPrompt?.Active = isDue;
        PartLook.Show(parts, PartTime.Halfway, isDue);
    }
}
