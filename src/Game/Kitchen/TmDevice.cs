using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>A device or an ingredient station: knows its upgrade level, and presents itself when the player first meets it.</summary>
public sealed class TmDevice : Component
{
    public enum Type { Device, Ingredient }

    private const string NewDeviceEffect = "Assets/Prefabs/Animations/NewDeviceAnim.prefab";
    private const float NewDeviceDelay = 0.5f;
    private const float NewDeviceSeconds = 2.7f;
    private const string StirClip = "jiaomianhu";

    public Type My_Type { get; set; }

    /// <summary>The numbers within the restaurant. With both, it has a look for every pair of their levels.</summary>
    public int DeviceGameID { get; set; }

    public int IngredientGameID { get; set; }

    /// <summary>It never presents itself: its machine does.</summary>
    public bool IsJustCtrlSpr { get; set; }

    /// <summary>The places of its food, which present themselves with it.</summary>
    public Node? Row { get; set; }

    /// <summary>It presents itself without waiting for a tutorial's step to end.</summary>
    public bool ShowsInTutorial { get; set; }

    /// <summary>The size of the rays behind it when it presents itself, for a picture of 200 pixels.</summary>
    public float effectScale { get; set; } = 0.5f;

    /// <summary>What glows while nothing can burn; each level lights one more.</summary>
    public Node[] HightLightList { get; set; } = [];

    /// <summary>A puppet that stirs while it works, and then stays as it is.</summary>
    public TmProductDBAnimHandle? DB { get; set; }

    public bool IsPlayingNewDeviceAnim { get; private set; }

    public int TableID => TableIdOf(My_Type, GameID);

    /// <summary>The city's main level from which it is there.</summary>
    public int UsableLevel => My_Type == Type.Ingredient
        ? CDManager.Table<IngredientInfoTable>().GetUsableLevel(TableID)
        : CDManager.Table<MachineInfoTable>().GetDeviceMinUsaleLevel(TableID);

    /// <summary>Which of its looks it has, counted from 0.</summary>
    public int LookIndex
    {
        get
        {
            if (!checkCtrByDevAndIngredient())
                return GetItemLevel() - 1;
            int firstOfDeviceLevel = (KitchenState.DeviceLevel(DeviceGameID) - 1) * Common.MaxVaildDeviceLv;
            return firstOfDeviceLevel + KitchenState.IngredientLevel(IngredientGameID) - 1;
        }
    }

    /// <summary>Its picture.</summary>
    public Node Body => Node.Find("Body") ?? Node;

    /// <summary>What moves when it is tapped: its picture, together with the parts that lie on it, as a parcel on its plate.</summary>
    public Node Springy => Node.Get<Chore>() is { HasParts: true } ? Node : Body;

    private static int ShopType => PlayerRuntimeData.LevelRegion;

    private int GameID => My_Type == Type.Ingredient ? IngredientGameID : DeviceGameID;

    private readonly WorkTimer stirring = new();

    public static int TableIdOf(Type type, int number) => type == Type.Ingredient
        ? IngredientInfoTable.MakeIngredientTableID(ShopType, number)
        : MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(ShopType, number);

    public static int LevelOf(Type type, int number) =>
        type == Type.Ingredient ? KitchenState.IngredientLevel(number) : KitchenState.DeviceLevel(number);

    protected override void Start()
    {
        InitLevelDB();
        if (IsJustCtrlSpr || checkCtrByDevAndIngredient() || !IsNewToPlayer())
            return;
        IsPlayingNewDeviceAnim = true;
        Node.Get<TouchResponser>()?.GameTouchHandle.Add(StopNewDeviceAnim);
        if (ShowsInTutorial)
            After(NewDeviceDelay, ShowNewDeviceAnim);
        else
            After(NewDeviceDelay, () => KitchenState.AfterTutorial(ShowNewDeviceAnim));
    }

    protected override void Update(float seconds)
    {
        if (stirring.Step(seconds))
            StopDeviceDBAni();
    }

    public int GetItemLevel() => LevelOf(My_Type, GameID);

    public bool checkCtrByDevAndIngredient() => DeviceGameID > 0 && IngredientGameID > 0;

    /// <summary>Tournaments present nothing as new.</summary>
    public static bool CheckNeedShowUnlock() =>
        PlayerRuntimeData.LevelInfo is { levelType: (int)LevelType.LT_Normal or (int)LevelType.LT_ActivityMap };

    /// <summary>Switches its body between its usual look and the other one.</summary>
    public void changeSpriteState(bool isNormal) => Body.AllBelow<LevelLook>().ForEach(look => look.Show(isNormal));

    public void ShowNonStickPanEffect()
    {
        for (int i = 0; i < HightLightList.Length; i++)
            HightLightList[i].Active = i < GetItemLevel();
    }

    /// <summary>Poses its puppet at the start of the level's clip.</summary>
    public void InitLevelDB()
    {
        DB?.ShowAndPlay(StirClip + GetItemLevel(), Puppet.AsStored);
        StopDeviceDBAni();
    }

    /// <summary>Stirs for this long from now.</summary>
    public void PlayDeviceDBAni(float time)
    {
        if (DB?.DbAnimation is not { } puppet)
            return;
        stirring.Start(time);
        if (!puppet.IsPlaying)
            puppet.Play(null);
    }

    public void StopDeviceDBAni() => DB?.StopAnim();

    public void StopNewDeviceAnim(TmTouchData touch)
    {
        IsPlayingNewDeviceAnim = false;
        Node.GetBelow<NewDeviceAnimHandle>()?.StopAnim();
    }

    /// <summary>It comes with this very level, which is not yet passed and is not the one that opens the restaurant.</summary>
    private bool IsNewToPlayer() =>
        CheckNeedShowUnlock()
        && PlayerRuntimeData.LevelInfo is { } level
        && UsableLevel == level.lvl
        && UsableLevel > PlayerRuntimeData.LastPassedMaxLevelByWorld(level.cityId)
        && CDManager.Table<LevelInfoTable>().RegionLevelInfos.GetValueOrDefault(level.region, []).Exists(other => other.lvl < level.lvl);

    private void ShowNewDeviceAnim()
    {
        if (!this.IsAlive() || !IsPlayingNewDeviceAnim)
            return;
        if (Assets.Load<Template>(NewDeviceEffect)?.Instantiate(Node) is not { } effect)
            return;
        effect.LocalPosition = CDManager.Table<NewIngredientInfoTable>().GetDisplacement(TableID) * View.PixelsPerUnit;
        Vector2 size = Body.GetBelow<Graphic>()?.Bounds.Size ?? default;
        float scale = effectScale + (Math.Max(size.X, size.Y) - 200) / 1200;
        effect.Require<NewDeviceAnimHandle>().StartNewDeviceAnim(Node, scale, NewDeviceSeconds, Row);
    }
}
