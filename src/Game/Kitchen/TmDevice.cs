using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>A device or an ingredient station: knows its upgrade level, and presents itself when the player first meets it.</summary>
public sealed class TmDevice : Component
{
    private const string NewDeviceEffect = "Assets/Prefabs/Animations/NewDeviceAnim.prefab";
    private const float NewDeviceDelay = 0.5f;
    private const float NewDeviceSeconds = 2.7f;

    /// <summary>The number of the device or, for a station, of the ingredient; the other is 0.</summary>
    public int DeviceGameID { get; set; }

    public int IngredientGameID { get; set; }

    /// <summary>It never presents itself: its machine does.</summary>
    public bool IsJustCtrlSpr { get; set; }

    /// <summary>What glows while nothing can burn.</summary>
    public Node[] HightLightList { get; set; } = [];

    public bool IsPlayingNewDeviceAnim { get; private set; }

    public int TableID => IsIngredient
        ? IngredientInfoTable.MakeIngredientTableID(ShopType, IngredientGameID)
        : MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(ShopType, DeviceGameID);

    /// <summary>The city's main level from which it is there.</summary>
    public int UsableLevel => IsIngredient
        ? CDManager.Table<IngredientInfoTable>().GetUsableLevel(TableID)
        : CDManager.Table<MachineInfoTable>().GetDeviceMinUsaleLevel(TableID);

    /// <summary>Its picture, which moves when it is tapped.</summary>
    public Node Body => Node.Find("Body") ?? Node;

    private static int ShopType => PlayerRuntimeData.LevelRegion;

    private bool IsIngredient => IngredientGameID > 0;

    protected override void Start()
    {
        if (IsJustCtrlSpr || !IsNewToPlayer())
            return;
        IsPlayingNewDeviceAnim = true;
        Node.Get<TouchResponser>()?.GameTouchHandle.Add(StopNewDeviceAnim);
        After(NewDeviceDelay, () => KitchenState.AfterTutorial(ShowNewDeviceAnim));
    }

    public int GetItemLevel() => IsIngredient
        ? PlayerRuntimeData.PlayerIngredientLevel(ShopType, IngredientGameID)
        : PlayerRuntimeData.PlayerDeviceLevel(ShopType, DeviceGameID);

    public void ShowNonStickPanEffect()
    {
        foreach (var glow in HightLightList)
            glow.Active = true;
    }

    public void StopNewDeviceAnim(TmTouchData touch)
    {
        IsPlayingNewDeviceAnim = false;
        Node.GetBelow<NewDeviceAnimHandle>()?.StopAnim();
    }

    /// <summary>It comes with this very level, which is not yet passed and is not the one that opens the restaurant.</summary>
    private bool IsNewToPlayer() =>
        PlayerRuntimeData.LevelInfo is { levelType: (int)LevelType.LT_Normal or (int)LevelType.LT_ActivityMap } level
        && UsableLevel == level.lvl
        && UsableLevel > PlayerRuntimeData.LastPassedMaxLevelByWorld(level.cityId)
        && CDManager.Table<LevelInfoTable>().Rows.Exists(other => other.region == level.region && other.lvl < level.lvl);

    private void ShowNewDeviceAnim()
    {
        if (!this.IsAlive() || !IsPlayingNewDeviceAnim || Assets.Load<Template>(NewDeviceEffect)?.Instantiate(Node) is not { } effect)
            return;
        effect.LocalPosition = CDManager.Table<NewIngredientInfoTable>().GetDisplacement(TableID) * View.PixelsPerUnit;
        Vector2 size = Body.GetBelow<Graphic>()?.Bounds.Size ?? default;
        effect.Require<NewDeviceAnimHandle>().StartNewDeviceAnim(Node, 0.5f + (Math.Max(size.X, size.Y) - 200) / 1200, NewDeviceSeconds);
    }
}
