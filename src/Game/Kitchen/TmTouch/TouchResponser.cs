using Harborbite.Engine.Inputs;

namespace Harborbite.Kitchen.TmTouch;

/// <summary>Makes a kitchen object answer taps in the frame in which they begin, and tells double taps from single ones.</summary>
public sealed class TouchResponser : Component, IPressHandler
{
    /// <summary>Taps that follow each other faster than this are one.</summary>
    public const double MinTouchDelay = 0.05;

    /// <summary>The longest gap within a double tap by finger, and within any that could be regretted.</summary>
    public const double DoubleTouchMinDelay = 0.2;

    /// <summary>The same for other double clicks of a mouse.</summary>
    public const double DoubleClickDelay = 0.35;

    public ETouchObjectType TObjType { get; set; }
    public int ID { get; set; }
    public ETouchItemType srcType { get; set; }
    public ETouchItemType targetType { get; set; }
    public int ingredientGourp { get; set; }
    public int annexParam { get; set; }

    /// <summary>The next tap, if it is quick, is a double tap. The first of a pair always arrives as a single one.</summary>
    public bool IsResponseDT { get; set; }

    /// <summary>A double tap would cost something good, so two impatient clicks must not make one.</summary>
    public bool IsCostly { get; set; }

    public Signal<TmTouchData> GameTouchHandle { get; } = new();

    /// <summary>What a single tap on this object says.</summary>
    public TmTouchData Data => new(ETouchCType.ETCSingle, TObjType, ID, srcType, targetType, ingredientGourp, annexParam);

    public bool Interactable => !KitchenState.IsHeld;

    private double lastDelayTime;
    private double lastTouchTime = double.NegativeInfinity;

    public void SetIsCanDoubleClick(bool flag) => IsResponseDT = flag;

    public void PointerDown(PointerEvent pointer)
    {
        if (!Interactable || Time.Now < lastDelayTime)
            return;
        lastDelayTime = Time.Now + MinTouchDelay;

        double gap = Time.Now - lastTouchTime;
        double maxGap = Input.IsByFinger || IsCostly ? DoubleTouchMinDelay : DoubleClickDelay;
        bool isDouble = IsResponseDT && gap <= maxGap;
        lastTouchTime = isDouble ? double.NegativeInfinity : Time.Now;
        GameTouchHandle.Raise(isDouble ? Data with { TType = ETouchCType.ETCDouble } : Data);
    }

    public void PointerUp(PointerEvent pointer)
    {
    }
}
