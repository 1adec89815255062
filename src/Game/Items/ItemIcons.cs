using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Save;

namespace Harborbite.Items;

/// <summary>The pictures of gold and items.</summary>
public static class ItemIcons
{
    public const string GoldFolder = "UI/Icons/Gold/";

    /// <param name="city">-1, or a festival map, gives the gold in use.</param>
    public static Sprite? Gold(int city = -1)
    {
        bool isInUse = city == -1 || Common.CheckIsActivityWorld(city);
        return Assets.Load<Sprite>(GoldFolder + (isInUse ? PurseCity : city));
    }

    public static Sprite? Prop(int propID) => Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_{propID}");

    /// <summary>The picture of any item; gold is that of <see cref="Gold"/>.</summary>
    public static Sprite? Of(int item, int city = -1) => item == (int)EProp.EP_PropGolds ? Gold(city) : Prop(item);

    /// <summary>The picture on an item's counter, if it has one.</summary>
    public static Sprite? OnCounter(int propID)
    {
        string variant = propID == Common.ActivityCurrencyArray[0] ? "fix_" : "";
        return Assets.TryLoad<Sprite>(Common.PropItemIconPath + variant + CDManager.Table<BoosterInfoTable>().GetPropUseImgByID(propID));
    }

    /// <summary>The city whose gold the player spends now: a festival map shares the purse of the highest city.</summary>
    private static int PurseCity => Common.CheckIsActivityWorld(PlayerRuntimeData.PlayerSelectedWorld)
        ? PlayerRuntimeData.CanSelectWorld()
        : PlayerRuntimeData.PlayerSelectedWorld;
}
