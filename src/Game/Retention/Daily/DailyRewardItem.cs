using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>One day of the login rewards: collected, today's, or still wrapped up.</summary>
public sealed class DailyRewardItem : Component
{
    [Child("Day")] private readonly Label dayText = null!;
    [Child("Today")] private readonly Node today = null!;
    [Child("Box")] private readonly Node box = null!;
    [Child("RewardArea")] private readonly Node rewardArea = null!;
    [Child("checkmark")] private readonly Node checkmark = null!;

    private IReadOnlyList<Reward> rewards = [];

    /// <summary>Its number in the week.</summary>
    public int Day { get; set; }

    public void ShowClosed() => Show([]);

    public void ShowToday(IReadOnlyList<Reward> drawn)
    {
        Show(drawn);
        today.Active = true;
    }

    public void ShowClaimed(IReadOnlyList<Reward> collected)
    {
        Show(collected);
        checkmark.Active = true;
    }

    /// <summary>Tells what a booster does.</summary>
    public void OnClickItem()
    {
        if (rewards.FirstOrDefault(reward => !Booster.IsCurrency(reward.Item)) is not { Item: > 0 } booster)
            return;
        UIManager.GetPanelByName<PropInfoPanel>(Common.PropInfoPanel)?.SetPropID(booster.Item, false);
        UIManager.OpenPanel(Common.PropInfoPanel);
    }

    private void Show(IReadOnlyList<Reward> items)
    {
        rewards = items;
        dayText.Text = LanguageManager.Instance.GetText(TextIds.DayNumber, Day);
        ItemList.Show(rewardArea, items);
        box.Active = items.Count == 0;
        today.Active = checkmark.Active = false;
    }
}
