using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Tutorial.Listeners;

/// <summary>Watches the pointer itself, for a thing of the world whose taps the overlay catches.</summary>
public abstract class WorldListener : Component
{
    /// <summary>What takes the taps on the target: a dish's are taken by its slot.</summary>
    protected Node Subject => Node.GetAbove<TouchResponser>()?.Node ?? Node;

    protected bool IsUnderPointer =>
        !BeginnerGuideManager.IsForceLock && HitArea.AllAt(View.World.FromScreen(Input.Pointer)).Exists(area => area.Node == Subject);

    /// <summary>Completes the step, and leaves the tap for the level to play.</summary>
    protected void Complete(ETouchCType kind)
    {
        BeginnerGuideManager.IsClickTrue = true;
        BeginnerGuideManager.TouchData = Subject.Get<TouchResponser>() is { } touch ? touch.Data with { TType = kind } : null;
        BeginnerGuideManager.ClickBtnHandle(Node);
    }
}

/// <summary>Completes the step on a click on a thing of the world.</summary>
public sealed class BeginnerGuideBtnCallBack : WorldListener
{
    protected override void Update(float seconds)
    {
        if (!Input.WentUp || !IsUnderPointer)
            return;
        Complete(ETouchCType.ETCSingle);
        IHomeLessons.Current.Tapped(Node);
    }
}

/// <summary>Completes the step on two clicks, which may be much slower than the kitchen's own double click.</summary>
public sealed class BeginnerGuideDoubleClickCallBack : WorldListener
{
    private const double StationaryOvertime = 2;

    private double prevTime = double.NegativeInfinity;

    protected override void Update(float seconds)
    {
        if (!Input.WentDown || !IsUnderPointer)
            return;
        if (Time.Now - prevTime <= StationaryOvertime)
            Complete(ETouchCType.ETCDouble);
        prevTime = Time.Now;
    }
}
