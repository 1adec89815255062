/*
 * Gives the inherited panel one pack and the welcome offer's own clock, since a pack without
 * EndTime counts as expired.
 */
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The welcome offer.</summary>
public sealed class NoticeGiftDialog : SalePackPanel
{
    protected override IReadOnlyList<TmSaveData.SalePackData> Packs => [WelcomeOffer.Pack];

    protected override int SecondsLeft => WelcomeOffer.SecondsLeft;

    public sealed record Args(int Type) : PanelArgs(Common.NoticeGiftDialog);
}
