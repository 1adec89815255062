using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.Gifts;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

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
            if (KnownItems(next) is [_, ..] known)
            {
                UIManager.Open(new Args(next, known, closeCallBack));
                return;
            }

            // The backend only gives up its first gift, so an empty one has to go there too.
            if (next.giftType == RewardGiftType.RGT_CompensationGift)
                Global.FBPFmanager.GetCompensationGiftList(_ => { });
            queue.Consume(next);
        }
    }

    public void Collect()
    {
        if (!IsOpened || Given<Args>() is not var (taken, goods, _))
            return;
        if (taken.giftType != RewardGiftType.RGT_CompensationGift)
        {
            Grant(taken, goods);
        }
        else if (PushGiftManager.Instance.GetPlayFabGiftItemInstanceId() != taken.itemInstanceId)
        {
            Close();
        }
        else
        {
            Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
            Global.FBPFmanager.GetCompensationGiftList(isConsumed =>
            {
                Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
                if (isConsumed)
                    Grant(taken, goods);
            });
        }
    }

    protected override void Fill()
    {
        (PushGiftInfo gift, IReadOnlyList<Reward> items, _) = Given<Args>()!;
        string? text = gift.description;
        description.Text = text is null or PushGiftInfo.DefaultDescription ? LanguageManager.Instance.GetText(TextIds.GiftForYou) : text;
        ItemList.Show(itemRow, items);
    }

    protected override void Closing() => Given<Args>()?.Closed?.Invoke();

    private static List<Reward> KnownItems(PushGiftInfo gift) =>
    [
        .. (gift.itemDict ?? [])
            .Select(pair => new Reward(NumberIn(pair.Key), NumberIn(pair.Value)))
            .Where(item => item.Count > 0 && CDManager.Table<BoosterInfoTable>().GetInfoItem(item.Item) is not null),
    ];

    private static int NumberIn(string text) => int.TryParse(text, out int number) ? number : 0;

    private void Grant(PushGiftInfo taken, IReadOnlyList<Reward> goods)
    {
        PushGiftManager.Instance.Consume(taken);
        this.Alive()?.Close();
        Wallet.Pay(goods, IsDestroyed ? null : new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow }, PayTerms.ToHighestCity);
    }

    /// <param name="Goods">The gift's items that the game knows.</param>
    public sealed record Args(PushGiftInfo Gift, IReadOnlyList<Reward> Goods, Action? Closed) : PanelArgs(Common.CompensationGiftPanel);
}
