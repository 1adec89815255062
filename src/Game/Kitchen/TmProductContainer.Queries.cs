using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Rules;
using Harborbite.Save;

namespace Harborbite.Kitchen;

// What a slot holds. Every question has an answer for an empty slot.
public sealed partial class TmProductContainer
{
    private const int DevicesPerRestaurant = 10;

    /// <summary>It holds raw items, which wait to be cooked elsewhere.</summary>
    public bool IsFreshProduct => FreshIngredientList.Count > 0;

    public ESnackDeviceType DeviceType =>
        DeviceID == 0
            ? ESnackDeviceType.Common_Store
            : (ESnackDeviceType)(DevicesPerRestaurant * (PlayerRuntimeData.LevelRegion - 1) + DeviceID);

    /// <summary>The ingredient numbers of its dish.</summary>
    public IReadOnlyList<int> Held => IngredientGroup?.Numbers ?? [];

    public Food Food => IngredientGroup?.Food ?? default;

    /// <summary>How far its food is when the work that is under way has ended.</summary>
    public Doneness Doneness
    {
        get
        {
            if (IsFreshProduct)
                return Doneness.Raw;
            if (timed?.CheckIfIsNeedChangeSide() == true)
                return Doneness.Halfway;
            return IsInOven ? Doneness.InOven : Doneness.Done;
        }
    }

    /// <summary>It holds a dish that is cooked and not burnt.</summary>
    public bool IsReady => GetProductsIsCompleted() && !ProductIsBurned();

    /// <summary>The seconds until its dish burns; null if it is not about to.</summary>
    public float? SecondsUntilBurnt => isScorching ? timed!.CountDown : null;

    public int BurnSeconds => Machines.GetDeviceOvercookTime(GetDeviceTableId(), GetDeviceLevel());

    /// <summary>From where its food goes on.</summary>
    public TakeOff TakeOff
    {
        get
        {
            float size = FoodPicture is { } picture
                ? IngredientGroup.SizeOf(picture.Sprite!.Ink, picture.Node)
                : IngredientGroup?.Size ?? 0;
            return new(DishPlace.Position, size);
        }
    }

    /// <summary>What shows its food where that has no pictures of its own.</summary>
    public Image? FoodPicture { get; set; }

    private float WorkSeconds => OwnSeconds > 0 ? OwnSeconds : GetDeviceWorkTime();

    private static MachineInfoTable Machines => CDManager.Table<MachineInfoTable>();

    private IReadOnlyList<TmProduct> Items => IngredientGroup?.Items ?? [];

    private List<int> FreshIngredientList { get; } = [];

    public bool IsEmpty() => IngredientGroup is null;

    public bool IsWorking() => Working;

    public Node? GetIngredientGroup() => IngredientGroup?.Node;

    public int GetIngredientGroupID() => IngredientGroup?.ProductGroupID ?? 0;

    public List<int>? GetIngredientIDs() => IngredientGroup?.GetIngredientIDs();

    /// <summary>The numbers of its raw items, in the order in which they came.</summary>
    public List<int> GetFreshProductIDList() => [.. FreshIngredientList];

    public bool HaveFreshIngredient(int ProductIDInRest) => FreshIngredientList.Contains(ProductIDInRest);

    public bool HaveIngredient(int itemId) => IngredientGroup?.HaveIngredient(itemId) ?? false;

    public bool HaveIngredients(List<int> idList) => idList.Exists(HaveIngredient);

    public bool HaveAllIngredients(List<int> idList) => idList.Count > 0 && idList.TrueForAll(HaveIngredient);

    public bool GetProdectIsCompleted() => IngredientGroup?.Items is [{ IsCompleted: true }, ..];

    public bool GetProductsIsCompleted() => IngredientGroup?.IsCompleted ?? false;

    public bool ProductIsBurned() => IngredientGroup?.IsBurnt ?? false;

    public bool ProductIsCanBurned() => Items.Any(item => item.IsCanBurn);

    /// <summary>Whether some recipe puts the ingredient directly on the one added last.</summary>
    public bool IsCanOverring(int IngredientID) =>
        GetIngredientIDs() is [.., var last] && CDManager.Table<DishInfoTable>().IsCanOverring(last, IngredientID);

    public int GetDeviceTableId() => MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(PlayerRuntimeData.LevelRegion, DeviceID);

    public int GetDeviceLevel() => PlayerRuntimeData.PlayerDeviceLevel(PlayerRuntimeData.LevelRegion, DeviceID);

    public int GetDeviceWorkTime() => Cooks || KeepsRaw ? Machines.GetDeviceProductTime(GetDeviceTableId(), GetDeviceLevel()) : 0;

    public float GetRemainWorkTime() => Working ? timed!.CountDown : 0;
}
