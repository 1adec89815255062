using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Slots;

/// <summary>What the next pull takes, as the machine's button says it.</summary>
public sealed class SlotPrice : Component
{
    [Child("Icon")] private readonly Image icon = null!;
    [Child("count")] private readonly Label amount = null!;
    private (PullType Pull, bool IsOff) shown;

    /// <summary>The free pulls that are left, of those that there can be.</summary>
    public static string FreeTimes => $"{SlotMachine.FreeTimes}/{SlotMachine.MaxFreeTimes}";

    /// <param name="isOff">The machine works, and its button is grey.</param>
    public void Show(PullType pull, bool isOff)
    {
        shown = (pull, isOff);
        icon.Node.Active = pull != PullType.Free;
        icon.Sprite = Assets.Load<Sprite>($"UI/Icons/SlotMachineIcon/{pull switch
        {
            PullType.YachtGold => "Lyinbi",
            PullType.Video => "Lbofangqi",
            _ => "Lzuanshi",
        }}");
        amount.Text = pull switch
        {
            PullType.Free => $"{LanguageManager.Instance.GetText(TextIds.FreePull)} ({FreeTimes})",
            PullType.YachtGold => $"{SlotMachine.contReduceYachtMoney}",
            PullType.Video => $"({SlotMachine.MaxFreeTimes}/{SlotMachine.MaxFreeTimes})",
            _ => $"{SlotMachine.contExchangeDiamonds}",
        };
        amount.MarkPrice(pull != PullType.ShortOfDiamonds);
        if (isOff)
            amount.Outline = BtnTxtAddShadowOutline.GreyOutline;
    }

    // The shop and a video that was broken off change the price while it is shown.
    protected override void Update(float seconds)
    {
        if (!shown.IsOff && shown.Pull != SlotMachine.NextPull)
            Show(SlotMachine.NextPull, isOff: false);
    }
}
