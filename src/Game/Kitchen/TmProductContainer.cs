using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;

namespace Harborbite.Kitchen;

/// <summary>Whether a slot's time passes, or is held as by a fire that has gone out.</summary>
public enum EProductContainerStatus { EPCS_Working, EPCS_Pause }

/// <summary>
/// A place for one dish: a tray, a pan, a plate, a cup. It cooks, turns and burns what lies in it. Its time only passes while the level
/// runs, so no pause needs to be reported to it.
/// </summary>
public sealed partial class TmProductContainer : Component
{
    private const float FreshBowlSeconds = 0.3f;

    /// <summary>The number of its device within the restaurant.</summary>
    public int DeviceID { get; set; }

    /// <summary>Items take the device's time here.</summary>
    public bool Cooks { get; set; }

    /// <summary>Its food has a look of its own here.</summary>
    public bool IsStore { get; set; }

    /// <summary>What a tap puts here stays raw.</summary>
    public bool KeepsRaw { get; set; }

    /// <summary>Food comes here without a tap.</summary>
    public bool FillsItself { get; set; }

    /// <summary>A serving slot: nothing burns here.</summary>
    public bool IsProduct { get; set; }

    /// <summary>A tower's tier: nothing burns here, and its items make no sound of their own.</summary>
    public bool IsTower { get; set; }

    /// <summary>When its time runs out every burnt item counts, not the dish as one.</summary>
    public bool IsMulityCanBurn { get; set; }

    /// <summary>The time of its work, if not the device's.</summary>
    public float OwnSeconds { get; set; }

    /// <summary>How far it slides into an oven when its food begins to cook.</summary>
    public Vector2? Oven { get; set; }

    /// <summary>How fast its food cooks. At 0 it does not burn either.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The share of its drink or sauce that somebody has poured; null where food is seen to change as it cooks.</summary>
    public float? Poured { get; set; }

    /// <summary>False leaves completing and burning to a machine that times the dish itself.</summary>
    public bool ctrProduct { get; set; } = true;

    [RefersToSound]
    public int workAudioIndex { get; set; }

    /// <summary>It rings when cooking ends, whatever the dish.</summary>
    public bool showCompleteVoice { get; set; }

    /// <summary>The picture that gives way to a finished dish.</summary>
    public Node? EmptyBowl { get; set; }

    /// <summary>The place and the size of the dish.</summary>
    [Child("meatcenter")]
    public Node DishPlace { get; private set; } = null!;

    public IngredientGroup? IngredientGroup { get; private set; }

    /// <summary>Raised when an item has finished its first half and must be turned.</summary>
    public Signal changeSideCallBack { get; } = new();

    /// <summary>Raised with its seconds when cooking begins.</summary>
    public Signal<float> WorkStarted { get; } = new();

    /// <summary>Raised when its cooking ends, when its food burns, and when that has left it in whatever way.</summary>
    public Signal Done { get; } = new();

    public Signal Burnt { get; } = new();

    public Signal Emptied { get; } = new();

    /// <summary>The clock that shows its time: its own, or one that its machine lends it.</summary>
    [Child("CountDown", Optional = true)]
    public CountDownItem? Clock { get; set; }

    [Child("ChangeSide", Optional = true)] private readonly Node? turnPrompt = null;
    [Child("BurnedSmoke", Optional = true)] private readonly Node? smoke = null;

    private readonly List<PartLook> parts = [];

    private FoodPlace PlaceOfFood
    {
        get
        {
            if (IsTower)
                return FoodPlace.Tower;
            if (IsStore)
                return FoodPlace.Store;
            if (Cooks && !IsProduct)
                return FoodPlace.Stove;
            return KeepsRaw ? FoodPlace.Bench : FoodPlace.Plate;
        }
    }

    protected override void Created() => parts.AddRange(PartLook.Of(Node));

    /// <summary>Shows its time and its state on its machine.</summary>
    public void ShowOn(Node machine)
    {
        Clock = machine.Child<CountDownItem>("CountDown");
        parts.AddRange(PartLook.Of(machine));
    }

    /// <summary>Gives an empty slot its dish; false if it has one.</summary>
    public bool SetIngredientGroup(IngredientGroup IngGroup)
    {
        if (!IsEmpty())
            return false;
        EndPouring();
        IngredientGroup = IngGroup;
        IngGroup.Place = PlaceOfFood;
        return true;
    }

    /// <summary>
    /// Adds an item to the dish, which thereby becomes another, and cooks it: along with the others, if they are cooking.
    /// </summary>
    /// <param name="IsForce">The item is finished at once.</param>
    public void AddProduct(TmProduct item, int NewIngredientGroupID, bool IsForce)
    {
        if (IngredientGroup is not { } dish)
            return;
        dish.ProductGroupID = NewIngredientGroupID;
        Take(item);
        if (!IsForce && item.IsCanCountDown && Cooks && WorkSeconds > 0)
        {
            if (!Working && !ProductNeedChangeSide)
                StartWork(item);
            return;
        }
        item.OnCompletion(isCookingDone: false);
        ShowBowl(false);
        ShowState();
        if (!IsTower)
            VoiceManager.PlayProductSound(item.Spec.Sound, from: Node);
    }

    /// <summary>Adds an item that stays raw. The dish does not become another by it.</summary>
    public void AddFreshProduct(TmProduct item)
    {
        if (IsEmpty())
            return;
        FreshIngredientList.Add(item.IngredientGameID);
        Take(item);
        item.OnLaidOut();
        VoiceManager.PlayProductSound(item.Spec.Sound, from: Node);
    }

    /// <summary>Empties the slot. A dish that flies to a customer lives on.</summary>
    /// <param name="IsDouble">The player throws it away.</param>
    public void DestroyCurrentProduct(bool IsDouble)
    {
        if (IngredientGroup is not { } dish)
            return;
        if (Working && workAudioIndex > 0)
            VoiceManager.CommonPlaySound(workAudioIndex, false);
        IngredientGroup = null;
        ResetCooking();
        FreshIngredientList.Clear();
        AskForTurn(false);
        Slide(into: false);
        Clock?.Hide();
        smoke?.Active = false;
        ShowBowl(true);
        var device = Node.Get<DeviceRunningAnimHandle>();
        device?.StopAllDeviceAnim();

        // Nothing runs into a fresh cup before that is there.
        if (EmptyBowl is not null && IsProduct)
            device?.AwaitFood(FreshBowlSeconds);
        ShowState();
        Emptied.Raise();

        if (dish.IsCanPresent)
            return;
        if (!IsDouble)
        {
            dish.Node.Destroy();
            return;
        }
        if (!dish.Items.Any(item => item.UseBoostFlag))
            KitchenState.ReportThrown(dish.Node.Position);
        VoiceManager.PlayTrashThrow(from: Node);
        TrashBinContrl.ThrowIn(dish.Node);
    }

    private void Take(TmProduct item)
    {
        item.IsCanBurn = Cooks && !IsProduct && !IsTower && !item.Spec.NeverBurns && BurnSeconds > 0;
        IngredientGroup!.AddIngredient2GroupDic(item);
        ShowState();
    }

    private void ShowState()
    {
        PartLook.Show(parts, PartTime.Filled, !IsEmpty());
        PartLook.Show(parts, PartTime.Done, IsReady);
        PartLook.Show(parts, PartTime.Raw, IsFreshProduct);
        PartLook.Show(parts, PartTime.Burnt, ProductIsBurned());
    }

    private void ShowBowl(bool isShown)
    {
        if (EmptyBowl is null)
            return;
        Tween.StopAll(EmptyBowl, complete: true);

        // An empty cup stays until the full one has landed on it, and a fresh one appears by and by. A press or an oven has never been
        // away.
        if (!isShown)
            EmptyBowl.FadeTo(0, 0.1f).Delayed(KitchenEffects.HopSeconds);
        else if (IsProduct)
            EmptyBowl.FadeTo(1, FreshBowlSeconds);
        else
            EmptyBowl.Opacity = 1;
    }
}
