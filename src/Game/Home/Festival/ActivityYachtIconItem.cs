/*
 * Draws one skin in the strip and reports taps on it to the panel. Init has to run before anything
 * else, as Refresh reads BaseInfo; the panel calls Refresh again after a purchase.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.Home.Festival;

/// <summary>One skin in the strip of the festival deck.</summary>
public sealed class ActivityYachtIconItem : Component
{
    [Child("Icon")] private readonly Image iconImage = null!;
    [Child("Chosen")] private readonly Node selectNode = null!;
    [Child("Price")] private readonly Node costNode = null!;
    [Child("Price/Text")] private readonly Label costValueText = null!;
    [Child("New")] private readonly Node newUnLockNode = null!;

    private Action<ActivityYachtIconItem>? onSelect;

    public SingleActivityYachtDecoInfo BaseInfo { get; private set; } = null!;

    public int Festival { get; private set; }

    public void Init(SingleActivityYachtDecoInfo info, int festival, Action<ActivityYachtIconItem> onSelect)
    {
        BaseInfo = info;
        Festival = festival;
        this.onSelect = onSelect;
        iconImage.Sprite = Assets.Load<Sprite>(Common.ActivityYachtIconPath + info.typeActivity.iconPath);
        // Written once, since the price is fixed; Refresh only shows or hides the node around it.
        costValueText.Text = $"{info.typeActivity.quantity}";
        ChangeSelectState(false);
        Refresh();
    }

    /// <summary>
    /// Marks nothing itself. The panel decides, so that it can clear the former icon's frame before
    /// setting this one.
    /// </summary>
    public void Select() => onSelect?.Invoke(this);

    public void ChangeSelectState(bool isSelect) => selectNode.Active = isSelect;

    /// <summary>
    /// Reads ownership and the new mark afresh, so both must be up to date in the player's data
    /// before the call.
    /// </summary>
    public void Refresh()
    {
        bool isHave = ActivityYachtData.IsOwned(BaseInfo);
        iconImage.Grey = isHave ? 0 : 1;
        costNode.Active = !isHave;
        newUnLockNode.Active = PlayerRuntimeData.CheckIsNewUnLockYachtDeco(BaseInfo.typeActivity.itemId);
    }
}
