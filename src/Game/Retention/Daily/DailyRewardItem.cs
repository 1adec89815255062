using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>One day of the login rewards: collected, today's, or still wrapped up.</summary>
public sealed class DailyRewardItem : Component
{
    [Child("Day")] private readonly Label dayText = null!;
    [Child("Today")] private readonly Node today = null!;
    [Child("Box")] private readonly Node box = null!;
    [Child("RewardArea")] private readonly Node rewardArea = null!;
    [Child("checkmark")] private readonly Node checkmark = null!;

    /// <summary>Its number in the week.</summary>
    public int Day { get; set; }

    /// <summary>What the day has in sight; nothing while it is wrapped up.</summary>
    public IReadOnlyList<Reward> Rewards { get; private set; } = [];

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

    public void OnClickItem() => Node.GetAbove<DailyRewardPanel>()?.OnDailyRewardItemClick(this);

    private void Show(IReadOnlyList<Reward> items)
    {
        Rewards = items;
        dayText.Text = LanguageManager.Instance.GetText(TextIds.DayNumber, Day);
        ItemList.Show(rewardArea, items);
        box.Active = items.Count == 0;
        today.Active = false;
        checkmark.Active = false;
    }
}
