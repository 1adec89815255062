using Harborbite.Engagement;
using Harborbite.Events.Festival;
using Harborbite.Online.Outside;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The sale packs of campaigns, each with its button on the map. A new one opens by itself, once.</summary>
public sealed class BeCtrlGiftShopManager : Offer<BeCtrlGiftShopManager>, IImageMessageListener
{
    private readonly List<TmSaveData.SalePackData> packs = [];

    public IReadOnlyList<TmSaveData.SalePackData> GetAllSalePackTempInfo() => packs;

    /// <summary>−1 if no campaign of that name sells anything that the player has not bought.</summary>
    public int GetTitleKeyByActivityName(string name)
    {
        int index = packs.FindIndex(pack => pack.ActivityName == name && pack.IsOnSale);
        return index >= 0 ? packs[index].Titlekey : -1;
    }

    public bool TryTake(ImageMessage message) => SpecialOffer.Read(message);

    /// <summary>Keeps a pack in place of the one with its title.</summary>
    public void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack)
    {
        packs.RemoveAll(old => old.Titlekey == pack.Titlekey);
        packs.Add(pack);
    }

    /// <param name="packName">Its title key, as text.</param>
    public static void OpenGiftPanel(string packName)
    {
        int index = Instance.packs.FindIndex(pack => $"{pack.Titlekey}" == packName);
        if (index >= 0)
            UIManager.Open(new GiftShopCommonPanel2.Args(Instance.packs[index]));
        else
            Log.Error($"No sale pack is named \"{packName}\".");
    }

    /// <summary>The first pack that the player has not seen yet. That of a festival waits until he knows the festival.</summary>
    protected override Action? GetShowIfDue()
    {
        foreach (TmSaveData.SalePackData pack in packs)
        {
            var sighting = new OfferSighting($"{pack.EndTime}", SpecialOffer.specialOffer);
            bool isUnderstood = pack.ActivityName != FestivalActivityData.ActivityName || FestivalActivityData.HasBeenVisited;
            if (!pack.IsOnSale || !sighting.IsDue || !isUnderstood)
                continue;
            return () =>
            {
                sighting.MarkSeen();
                OpenGiftPanel($"{pack.Titlekey}");
            };
        }
        return null;
    }
}
