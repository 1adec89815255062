using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>One food item of a dish: how far it is cooked, and how it looks. Its slot does the counting.</summary>
public sealed class TmProduct : Component
{
    /// <summary>A continued level only gives time back to food that has no more than this share of it left.</summary>
    private const float GraceShare = 0.1f;

    private static readonly Color scorching = new(1, 0.42f, 0.34f);

    public KitchenDescription Kitchen { get; private set; } = null!;
    public IngredientSpec Spec { get; private set; } = null!;

    /// <summary>The ingredient's number within its restaurant.</summary>
    public int IngredientGameID => Spec.Number;

    public int IngredientLevel { get; private set; }
    public bool IsCanCountDown => Spec.Cooks;
    public bool IsNeedChangeSide => Spec.Turns;
    public bool HaveChangeSide { get; set; }
    public bool IsCanBurn { get; set; }
    public bool IsCompleted { get; private set; }
    public bool IsBurn { get; private set; }

    /// <summary>It was burnt before the player continued a level that forbids burning, and no longer counts against them.</summary>
    public bool UseBoostFlag { get; set; }

    /// <summary>The seconds left, and those in all: of the cooking, and once it is completed until it burns.</summary>
    public float CountDown { get; private set; }

    public float MaxCountDown { get; private set; }

    public IReadOnlyList<FoodLayer> Layers { get; private set; } = [];

    public static bool HaveSameIngredient(int SubID, int TProductID) =>
        HaveIngredient(SubID, CDManager.Table<DishInfoTable>().GetComponentIngredient(TProductID));

    public static bool HaveIngredient(int SubID, List<int>? IngredientIDs) =>
        IngredientIDs?.Exists(id => IngredientInfoTable.GetIngredientIDFromTableID(id) == SubID) ?? false;

    public static bool HaveIngredients(int[] idArray, List<int>? IngredientIDs) =>
        IngredientIDs is not null && idArray.All(id => HaveIngredient(id, IngredientIDs));

    /// <summary>Puts the item's pictures, raw, into the dish above it.</summary>
    public void Init(KitchenDescription kitchen, IngredientSpec spec, bool useMultiIngredients)
    {
        Kitchen = kitchen;
        Spec = spec;
        IngredientLevel = PlayerRuntimeData.PlayerIngredientLevel(kitchen.Restaurant, spec.Number);
        var layers = useMultiIngredients && spec.MultiLayers.Count > 0 ? spec.MultiLayers : spec.Layers;
        Layers = [.. layers.Select(layer => FoodLayer.Make(this, layer))];
    }

    /// <summary>Takes its place in the dish, which is where it is drawn unless a layout gives another.</summary>
    public void SetPosition(IngredientGroup dish, PlaceSpec? place)
    {
        foreach (var layer in Layers)
            layer.Arrange(dish, place);
    }

    public bool CheckIfIsNeedChangeSide() => IsNeedChangeSide && !HaveChangeSide;

    /// <summary>The share of the present count-down that is gone.</summary>
    public float GetRateCicle() => MaxCountDown > 0 ? 1 - CountDown / MaxCountDown : 1;

    public void SetCountDown(float seconds)
    {
        CountDown = seconds;
        MaxCountDown = seconds;
    }

    /// <summary>Lets time pass, and returns whether the count-down has run out.</summary>
    /// <param name="grown">How much of it is seen meanwhile, if that is not the share of the time.</param>
    public bool Count(float seconds, float? grown = null)
    {
        CountDown = Math.Max(0, CountDown - seconds);
        float share = GetRateCicle();
        if (IsCompleted)
            ShakeProductSprite(Spec.Reddens && share >= CountDownItem.FirstWarning);
        else
            ShowCooking(share, grown);
        return CountDown <= 0;
    }

    /// <summary>It lies raw on a workbench.</summary>
    public void OnLaidOut() => Play("raw");

    public void OnStartWork() => Play(CheckIfIsNeedChangeSide() ? "prework" : "work");

    /// <summary>Its first side is done, and it waits to be turned.</summary>
    public void OnHalfDone() => Play("predone");

    /// <param name="isCookingDone">False for an item that is ready the moment it is put down.</param>
    public void OnCompletion(bool isCookingDone)
    {
        IsCompleted = true;
        Show(FoodLook.Cooked);
        if (isCookingDone)
            Play("done");
    }

    public void OnBurn()
    {
        if (!IsCanBurn)
            return;
        IsBurn = true;
        Play("burn");
        Show(FoodLook.Burnt);
    }

    public void UseNoBurnProp()
    {
        if (IsBurn)
            return;
        IsCanBurn = false;
        ShakeProductSprite(false);
    }

    /// <summary>Gives food that is about to burn this share of its burn time back, and returns the seconds.</summary>
    public float SetOvertimePercent(float share)
    {
        UseBoostFlag |= IsBurn && KitchenState.ForbidsBurning;
        if (IsBurn || !IsCompleted || CountDown > GraceShare * MaxCountDown)
            return 0;
        CountDown += MaxCountDown * share;
        return MaxCountDown * share;
    }

    /// <summary>Flashes the food red. Called in every frame of a warning, and with false at its end.</summary>
    public void ShakeProductSprite(bool state)
    {
        float glow = state ? 0.5f + 0.5f * (float)double.SinPi(Time.Now * 4) : 0;
        for (int i = 0; i < Layers.Count; i++)
            Layers[i].Tint(Color.Lerp(Color.White, scorching, glow));
    }

    private void ShowCooking(float share, float? grown)
    {
        bool isHalfDone = IsNeedChangeSide ? HaveChangeSide && grown is not 0 : share >= 0.5f;
        Show(isHalfDone ? FoodLook.Cooking : FoodLook.Raw, grown ?? share);
    }

    private void Play(string clip)
    {
        foreach (var layer in Layers)
            layer.Play(clip);
    }

    private void Show(FoodLook look, float progress = 0)
    {
        for (int i = 0; i < Layers.Count; i++)
            Layers[i].Show(look, progress);
    }
}
