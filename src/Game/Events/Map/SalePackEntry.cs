/*
 * Shows the sale pack at a given place among those now on sale. The base class's Refresh calls
 * UpdateEvent first, which looks the pack up again, so the offer check, the count-down and the
 * picture of one refresh all use the same pack.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Offers;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Events.Map;

/// <summary>A sale pack on the map, wrapped for its festival if it has one.</summary>
public sealed class SalePackEntry : EventEntry
{
    private static readonly IReadOnlyList<string> festivals = ["hallowen", "blackfriday", "thanksgivingday", "christmas"];

    private TmSaveData.SalePackData? pack;

    /// <summary>Its place among the packs that are on sale, from 1.</summary>
    public int Place { get; set; } = 1;

    public override bool IsOffered => pack is not null;

    protected override int? SecondsLeft => pack?.SecondsLeft;

    public override void Enter() => BeCtrlGiftShopManager.OpenGiftPanel($"{pack?.Titlekey}");

    protected override void UpdateEvent() => pack = FindPack();

    protected override void RefreshAppearance()
    {
        // Case is ignored: "Christmas" gives gifts/sale-christmas, while a pack without a listed
        // festival at place 2 gives gifts/sale-2.
        string? festival = festivals.FirstOrDefault(name => name.Equals(pack?.ActivityName, StringComparison.OrdinalIgnoreCase));
        Icon.Sprite = Assets.Load<Sprite>($"gifts/sale-{festival ?? $"{Place}"}");
    }

    private TmSaveData.SalePackData? FindPack()
    {
        int place = 0;
        foreach (TmSaveData.SalePackData candidate in BeCtrlGiftShopManager.Instance.GetAllSalePackTempInfo())
        {
            if (!candidate.IsOnSale)
                continue;
            // Packs not on sale take up no place, so later ones move up when one ends.
            place++;
            if (place == Place)
                return candidate;
        }
        return null;
    }
}
