using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level;

namespace Harborbite.LevelUI.Win;

/// <summary>The frame of the win panel, with a slot for each kind of reward that was won and the lines of combos and tips below.</summary>
public sealed class WinBoard : Component
{
    private const float SlotGap = 16;
    private const float SmallSlotWidth = 224;
    private const float EventSlotWidth = 360;
    private const float ShrinkSeconds = 0.2f;

    [Child("RewardArea")] private readonly Node rewardArea = null!;
    [Child("NoReward")] private readonly Node noReward = null!;
    [Child("combotip")] private readonly ColumnLayout lines = null!;

    [Child("RewardArea/reward_1")] public WinRewardSlot Gold { get; private set; } = null!;
    [Child("RewardArea/reward_2")] public WinRewardSlot Diamonds { get; private set; } = null!;
    [Child("RewardArea/reward_3")] public WinRewardSlot KeyOrTicket { get; private set; } = null!;
    [Child("RewardArea/reward_4")] public WinRewardSlot Tokens { get; private set; } = null!;
    [Child("combotip/dishes")] public WinRewardSlot Dishes { get; private set; } = null!;
    [Child("combotip/settletxt")] public WinRewardSlot Combos { get; private set; } = null!;
    [Child("combotip/tip")] public WinRewardSlot Tips { get; private set; } = null!;

    /// <summary>Such a level pays its combo coins alone, as gold.</summary>
    public static bool IsComboGoal => GameModeBase.LevelGoal == GoalType.ForComboGolds;

    /// <summary>From left to right, which is the order in which they are revealed.</summary>
    public List<WinRewardSlot> ShownSlots => [.. new[] { Gold, Diamonds, KeyOrTicket, Tokens }.Where(slot => slot.Node.Active)];

    public void Fill(Winnings won)
    {
        bool hasGold = (IsComboGoal ? won.ComboGolds : won.Golds) != 0;
        bool hasTokens = won.Tokens.Count > 0;
        Gold.Node.Active = hasGold;
        Diamonds.Node.Active = won.Diamonds != 0;
        KeyOrTicket.Node.Active = won.Tickets > 0 || won.Keys > 0;
        Tokens.Node.Active = hasTokens;
        noReward.Active = ShownSlots.Count == 0;
        if (hasGold && IsComboGoal)
            Gold.Icon.Sprite = Assets.Load<Sprite>("UI/Icons/Target/target_combocoin2");
        else if (hasGold)
            Gold.Icon.Sprite = ItemIcons.Gold(RunningLevel.Info.cityId);
        ShowGoldParts((Dishes, won.Golds), (Combos, won.ComboGolds), (Tips, won.Tips));
        KeyOrTicket.Icon.Sprite = Assets.Load<Sprite>(won.Tickets > 0 ? "UI/Icons/Common/ticket1" : "UI/Icons/Common/key1");
        KeyOrTicket.Node.Child("Ticket").Active = won.Tickets > 0;
        KeyOrTicket.Node.Child("Key").Active = won.Tickets <= 0;
        KeyOrTicket.Show(won.Keys > 0 ? won.Keys : won.Tickets);
        if (hasTokens)
            Tokens.Icon.Sprite = Booster.Icon(won.Tokens.Item);
        Fit();
    }

    /// <summary>Takes away the lines, and these others with them.</summary>
    public void ShrinkLines(params Node[] others)
    {
        foreach (Node line in others.Concat([Dishes.Node, Combos.Node, Tips.Node, noReward]))
        {
            Tween.StopAll(line);
            line.ScaleTo(0, ShrinkSeconds).Eased(Ease.InBack);
        }
    }

    public void ShrinkSlots()
    {
        foreach (WinRewardSlot slot in ShownSlots)
        {
            Tween.StopAll(slot.Node);
            slot.Node.ScaleTo(0, ShrinkSeconds);
        }
    }

    /// <summary>The lines tell of what the gold is the sum. Gold of a single kind needs none.</summary>
    private void ShowGoldParts(params (WinRewardSlot Line, int Gold)[] parts)
    {
        bool isSum = Gold.Node.Active && parts.Count(part => part.Gold > 0) > 1;
        foreach ((WinRewardSlot line, int gold) in parts)
        {
            line.Node.Active = isSum && gold > 0;
            line.Coin?.Sprite = Gold.Icon.Sprite;
        }
    }

    /// <summary>Gold takes all of the row that the other slots leave, and the frame is as high as its lines need.</summary>
    private void Fit()
    {
        List<WinRewardSlot> slots = ShownSlots;
        float goldWidth = rewardArea.Size.X - (SmallSlotWidth + SlotGap) * (slots.Count - 1);
        float otherWidth = Gold.Node.Active ? SmallSlotWidth : EventSlotWidth;
        foreach (WinRewardSlot slot in slots)
        {
            float width = slot == Gold ? goldWidth : otherWidth;
            slot.Node.Size = slot.Node.Size with { X = width };
        }
        float unused = lines.Node.Children.Where(line => !line.Active).Sum(line => line.Size.Y + lines.Spacing);
        Node.Size -= new Vector2(0, unused);
        Node.LocalPosition -= new Vector2(0, unused / 2);
    }
}
