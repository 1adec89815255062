/*
 * Reads from a device's row whether an upgrade drops a picture, and which: the kitchen's at the
 * current level or the store's for level 1.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;

namespace Harborbite.City.Upgrades.Item;

/// <summary>The card of a device.</summary>
public sealed class UpgradableDevice : UpgradableObject
{
    public override bool IsPlayDropAnim => Row.dropAnim;

    private MachineInfo Row => (MachineInfo)Upgrade.Row;

    public override Sprite? GetDropItemSpr() => Row.dropUseImg ? Upgrade.KitchenPicture(Upgrade.Level) : Upgrade.GetStoreSprite(1);
}
