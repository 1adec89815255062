/*
 * Shows one decoration with its name and either its price or the owned mark. Init fills it once; a
 * tap goes to the shop, which does the buying and calls ShowBought on success.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.Home.Festival;

/// <summary>One decoration in the shop.</summary>
public sealed class YachtDecoShopItem : Component
{
    [Child("Picture")] private readonly Image iconImage = null!;
    [Child("NameTxt")] private readonly UIText nameTxt = null!;
    [Child("BuyBtn")] private readonly Node costNode = null!;
    [Child("BuyBtn/Price/Text")] private readonly Label costText = null!;
    [Child("Owned")] private readonly Node ownNode = null!;

    private Action<YachtDecoShopItem>? onBuy;

    public SingleActivityYachtDecoInfo BaseInfo { get; private set; } = null!;

    public void Init(SingleActivityYachtDecoInfo info, Action<YachtDecoShopItem> onBuy)
    {
        BaseInfo = info;
        this.onBuy = onBuy;
        iconImage.Sprite = Assets.Load<Sprite>(Common.ActivityYachtIconPath + info.typeActivity.iconPath);
        // The name comes from the general item table, by the same item id that ownership is
        // checked with.
        nameTxt.ChangeKey(CDManager.Table<BoosterInfoTable>().GetPropNameID(info.typeActivity.itemId));
        costText.Text = $"{info.typeActivity.quantity}";
        ReFreshOwnState();
    }

    public void Buy() => onBuy?.Invoke(this);

    /// <summary>
    /// Call it after the skin has been given, since the row asks for ownership again instead of
    /// assuming it.
    /// </summary>
    public void ShowBought()
    {
        VoiceManager.PlayReplaceSkin();
        ReFreshOwnState();
        // The last step returns to scale 1, so the picture keeps its size after 0.37 s.
        iconImage.Node.ScaleThrough([(1.15f, 0.15f), (0.95f, 0.12f), (1, 0.1f)]);
    }

    /// <summary>
    /// Button and mark exclude each other, so an owned row offers nothing to press.
    /// </summary>
    private void ReFreshOwnState()
    {
        bool isOwned = ActivityYachtData.IsOwned(BaseInfo);
        ownNode.Active = isOwned;
        costNode.Active = !isOwned;
    }
}
