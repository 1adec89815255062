using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;

namespace Harborbite.StatusBar;

/// <summary>A counter that shows one currency and follows its changes.</summary>
public sealed class CurrencyItem : Component
{
    private const float CountSeconds = 1;

    [Child("Node/Icon")] private readonly Image icon = null!;
    [Child("Node/Text")] private readonly Label countText = null!;
    private int itemID;
    private int itemCount;

    public void Initialized(int itemID)
    {
        InitializedCurrency(itemID);
        PropManager.RemoveCurrencyCustomDelegate(ReFreshCurrencyCount);
        PropManager.AddCurrencyCustomDelegate(ReFreshCurrencyCount);
    }

    public void ReplayCurrencyID(int itemID) => InitializedCurrency(itemID);

    protected override void Destroyed() => PropManager.RemoveCurrencyCustomDelegate(ReFreshCurrencyCount);

    private void InitializedCurrency(int id)
    {
        Tween.StopAll(countText);
        (itemID, itemCount) = (id, PropManager.GetPropCount(id));
        countText.Text = $"{itemCount}";
        icon.Sprite = ItemIcons.OnCounter(id);
        if (icon.Sprite is null)
            Log.Error($"You are creating a currency [item id is :{id}] without resources");
    }

    private void ReFreshCurrencyCount(int changedID)
    {
        if (changedID != itemID)
            return;
        (int from, int to) = (itemCount, PropManager.GetPropCount(itemID));
        itemCount = to;
        Tween.StopAll(countText);
        Tween.Over(countText, CountSeconds, share => countText.Text = $"{Math.Round(double.Lerp(from, to, share))}").Eased(Ease.OutQuart);
    }
}
