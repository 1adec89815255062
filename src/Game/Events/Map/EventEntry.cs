using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Events.Map;

/// <summary>
/// The way from a city's map into one event or offer: a picture with the time that is left. It is there for as long as the event concerns
/// the player, and moves only while something waits to be collected.
/// </summary>
public abstract class EventEntry : Component
{
    [Child] private readonly Button button = null!;
    [Child("Time")] private readonly Node time = null!;
    [Child("Time/Text")] private readonly Label timeText = null!;
    [Child("Notice")] private readonly Node notice = null!;
    [Child("Img")] private readonly ClipPlayer movement = null!;

    /// <summary>The picture, for an event that does not always look the same.</summary>
    [Child("Img")] protected Image Icon { get; private set; } = null!;

    public abstract bool IsOffered { get; }

    /// <summary>Whole seconds; null for an entry without a count-down.</summary>
    protected virtual int? SecondsLeft => null;

    /// <summary>Stands in place of the count-down, such as "Results soon".</summary>
    protected virtual string? Remark => null;

    protected virtual bool HasPrize => false;

    /// <summary>Answers a click.</summary>
    public abstract void Enter();

    /// <summary>Shows how the event stands now. The panel asks for it every second, also while the entry is hidden.</summary>
    public void Refresh()
    {
        UpdateEvent();
        bool isOffered = IsOffered;
        Node.Active = isOffered;
        if (!isOffered)
            return;
        timeText.Text = Remark ?? (SecondsLeft is { } left ? Common.GetActivityRemainTimeTxt(Math.Max(0, left)) : "");
        time.Active = timeText.Text != "";
        bool hasPrize = HasPrize;
        notice.Active = hasPrize;
        movement.Enabled = hasPrize;
        RefreshAppearance();
    }

    protected override void Created() => button.Clicked.Add(Enter);

    /// <summary>Lets the event move on with the clock, before the entry shows it.</summary>
    protected virtual void UpdateEvent()
    {
    }

    /// <summary>Changes what else the entry shows.</summary>
    protected virtual void RefreshAppearance()
    {
    }
}
