/*
 * Pops gifts from the queue until one holds goods the game knows, and opens the panel with that
 * gift and those goods as its Args. Fill draws from the Args. Collect marks the gift taken, pays
 * the goods, saves and closes, then shows the rewards from the payment it got. The callback given
 * to OpenNext travels in the Args and runs on closing.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.Gifts;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Gifts;

/// <summary>Shows the next gift of the queue, and grants it when the player takes it.</summary>
public sealed class CompensationGiftPanel : StandardPanel
{
    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Card/Items")] private readonly Node itemRow = null!;

    /// <summary>Opens the panel for the next gift that holds anything. Senders are not trusted to name real items.</summary>
    public static void OpenNext(Action? closeCallBack)
    {
        PushGiftManager queue = PushGiftManager.Instance;
        while (queue.PopGiftItem() is { } next)
        {
            if (KnownItems(next) is { Count: > 0 } known)
            {
                UIManager.Open(new Args(next, known, closeCallBack));
                return;
            }
            // A gift without known goods is marked taken and passed over. If the queue runs out
            // this way, no panel opens and closeCallBack is not called.
            PlayerRuntimeData.SetGiftTaken(next.itemInstanceId);
        }
    }

    public void Collect()
    {
        if (!IsOpened || Given<Args>() is not { } args)
            return;
        PlayerRuntimeData.SetGiftTaken(args.Gift.itemInstanceId);
        Payment paid = Wallet.Pay(args.Goods, terms: PayTerms.ToHighestCity);
        Global.SaveNetData();
        Close();
        new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow }.Begin(paid);
    }

    protected override void Fill()
    {
        Args args = Given<Args>()!;
        string? text = args.Gift.description;
        description.Text = text is null or PushGiftInfo.DefaultDescription ? LanguageManager.Instance.GetText(TextIds.GiftForYou) : text;
        ItemList.Show(itemRow, args.Goods);
    }

    protected override void Closing() => Given<Args>()?.Closed?.Invoke();

    private static IReadOnlyList<Reward> KnownItems(PushGiftInfo gift) =>
        Reward.FromOutside((gift.itemDict ?? []).Select(pair => new Reward(NumberIn(pair.Key), NumberIn(pair.Value))));

    /// <summary>
    /// Text that is no whole number, or one too large for an int, becomes 0 instead of throwing, so
    /// one bad entry does not stop the reading of the gift's others.
    /// </summary>
    private static int NumberIn(string text) => int.TryParse(text, out int number) ? number : 0;

    /// <param name="Goods">The gift's items that the game knows.</param>
    public sealed record Args(PushGiftInfo Gift, IReadOnlyList<Reward> Goods, Action? Closed) : PanelArgs(Common.CompensationGiftPanel);
}
