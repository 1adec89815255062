using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Retention.Daily;

/// <summary>A gift on the bar of the daily tasks: it stirs when it can be opened, and stays open behind.</summary>
public sealed class DailyGift : Component
{
    [Child("Box")] private readonly Image box = null!;
    [Child("Box")] private readonly ClipPlayer movement = null!;
    [Child("Ps")] private readonly Node sparkles = null!;
    [Child("Target")] private readonly Label target = null!;
    [Child("CheckImg")] private readonly Node check = null!;

    public Sprite? Closed { get; set; }

    public Sprite? Opened { get; set; }

    /// <param name="place">Where on the bar it stands, from 0 to 1.</param>
    public void Show(DailyTaskData gift, float place)
    {
        Node.AnchorMin = new Vector2(place, 0.5f);
        Node.AnchorMax = new Vector2(place, 0.5f);
        target.Text = $"{gift.Target}";
        bool isOpened = gift.Status == EDailyTaskStatus.EDTS_Completed;
        check.Active = isOpened;
        box.Sprite = isOpened ? Opened : Closed;
        bool canOpen = gift.Status == EDailyTaskStatus.EDTS_WaitReward;
        movement.Enabled = canOpen;
        sparkles.Active = canOpen;
    }
}
