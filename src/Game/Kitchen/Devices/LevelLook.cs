using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Devices;

/// <summary>
/// Gives its object's picture or puppet the look and the place for the upgrade level of the device or station that it belongs to.
/// A list without an entry for the level changes nothing.
/// </summary>
public class LevelLook : Component
{
    public Sprite[] DeviceSprites { get; set; } = [];

    /// <summary>The other look, to which <see cref="TmDevice.changeSpriteState"/> switches.</summary>
    public Sprite[] CustomerSprites { get; set; } = [];

    public Rig[] Rigs { get; set; } = [];
    public Vector2[] Places { get; set; } = [];

    /// <summary>The entry of the lists that is shown.</summary>
    protected virtual int Index
    {
        get
        {
            if (Node.GetAbove<TmDevice>() is not { } device)
                return 0;
            return HasPairs ? device.LookIndex : device.GetItemLevel() - 1;
        }
    }

    /// <summary>It is drawn for every pair of a device's and an ingredient's level.</summary>
    private bool HasPairs => Math.Max(DeviceSprites.Length, Rigs.Length) > Common.MaxVaildDeviceLv;

    protected override void Created()
    {
        Show(isNormal: true);
        if (Rigs.ElementAtOrDefault(Index) is { } rig)
            Node.Require<Puppet>().Rig = rig;
        if (Index >= 0 && Index < Places.Length)
            Node.LocalPosition = Places[Index];
    }

    public void Show(bool isNormal)
    {
        Sprite[] sprites = isNormal ? DeviceSprites : CustomerSprites;
        if (sprites.ElementAtOrDefault(Index) is { } sprite)
            Node.Require<Image>().Sprite = sprite;
    }
}

/// <summary>An empty bowl or the like, whose look follows the level of an ingredient and not that of its device.</summary>
public sealed class TmEmpty : LevelLook
{
    public int IngredientGameID { get; set; }

    protected override int Index => KitchenState.IngredientLevel(IngredientGameID) - 1;
}

/// <summary>An overlay whose look and place follow the level of any device or ingredient, wherever it lies in the scene.</summary>
public sealed class SpecialDeviceMask : LevelLook
{
    public TmDevice.Type My_Type { get; set; }
    public int DeviceGameID { get; set; }
    public int IngredientGameID { get; set; }

    public int TableID => TmDevice.TableIdOf(My_Type, GameID);

    protected override int Index => GetItemLevel() - 1;

    private int GameID => My_Type == TmDevice.Type.Ingredient ? IngredientGameID : DeviceGameID;

    public int GetItemLevel() => TmDevice.LevelOf(My_Type, GameID);
}
