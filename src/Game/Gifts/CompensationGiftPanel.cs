using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.Gifts;

/// <summary>Shows the next gift of the queue, and grants it when the player takes it.</summary>
public sealed class CompensationGiftPanel : StandardPanel
{
    private const int DefaultDescriptionID = 538022;

    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Card/Items")] private readonly Node itemRow = null!;
    private List<BonusItem> items = [];
    private PushGiftInfo? gift;

    /// <summary>Opens the panel for the next gift that holds anything. Senders are not trusted to name real items.</summary>
    public static void OpenNext(Action? closeCallBack)
    {
        PushGiftManager queue = PushGiftManager.Instance;
        while (queue.PopGiftItem() is { } next)
        {
            if (KnownItems(next) is [_, ..] known)
            {
                UIManager.OpenPanel(Common.CompensationGiftPanel, new UIParam
                {
                    ["ids"] = known.ConvertAll(item => item.itemId),
                    ["counts"] = known.ConvertAll(item => item.param),
                    ["Description"] = next.description,
                    ["GiftType"] = next.giftType,
                    ["CloseCallBack"] = closeCallBack,
                });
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
        if (!IsOpened || gift is not { } taken)
            return;
        List<BonusItem> goods = items;
        if (mParam!.Get<RewardGiftType>("GiftType") != RewardGiftType.RGT_CompensationGift)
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
        gift = PushGiftManager.Instance.PopGiftItem();
        (List<int> ids, List<int> counts) = (mParam!.Get<List<int>>("ids")!, mParam.Get<List<int>>("counts")!);
        items = [.. ids.Zip(counts, (id, count) => new BonusItem { itemId = id, param = count })];
        string? text = mParam.Get<string>("Description");
        description.Text = text is null or PushGiftInfo.DefaultDescription ? LanguageManager.Instance.GetText(DefaultDescriptionID) : text;
        ItemList.Show(itemRow, items);
    }

    protected override void Closing() => mParam?.Get<Action>("CloseCallBack")?.Invoke();

    private static List<BonusItem> KnownItems(PushGiftInfo gift) =>
    [
        .. (gift.itemDict ?? [])
            .Select(pair => new BonusItem { itemId = NumberIn(pair.Key), param = NumberIn(pair.Value) })
            .Where(item => item.param > 0 && CDManager.Table<BoosterInfoTable>().GetInfoItem(item.itemId) is not null),
    ];

    private static int NumberIn(string text) => int.TryParse(text, out int number) ? number : 0;

    private void Grant(PushGiftInfo taken, List<BonusItem> goods)
    {
        (List<int> ids, List<int> counts) = (goods.ConvertAll(item => item.itemId), goods.ConvertAll(item => item.param));
        PushGiftManager.Instance.Consume(taken);
        PropManager.AddPropByRewardList(ids, counts);
        if (IsDestroyed)
            return;
        Close();
        AnimationHelp.ShowGiftRewardsAnimNew(ids, counts, (int)CommonRewardPanelBoxColor.Yellow);
    }
}
