using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Controls;

/// <summary>
/// Shows a value between two bounds as a bar that grows and a handle that moves. <see cref="Slider"/> lets the player set it.
/// </summary>
public class ProgressBar : Component
{
    private float value;

    /// <summary>Grows within its parent, from the left or from below.</summary>
    public Node? Fill { get; set; }

    /// <summary>Moves from one end of its parent to the other.</summary>
    public Node? Handle { get; set; }

    public bool IsVertical { get; set; }

    /// <summary>The length of a fill that has only just begun, so that its round ends keep their shape.</summary>
    public float ShortestFill { get; set; }

    public bool WholeNumbers { get; set; }

    public Signal<float> Changed { get; } = new();

    public float MinValue
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public float MaxValue
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = 1;

    public float Value
    {
        get => Math.Max(MinValue, Math.Min(value, MaxValue));
        set
        {
            float before = Value;
            SetQuietly(value);
            if (Value != before && IsCreated)
                Changed.Raise(Value);
        }
    }

    /// <summary>The value as a share of the way from the lower to the upper bound.</summary>
    public float Share => MaxValue > MinValue ? (Value - MinValue) / (MaxValue - MinValue) : 0;

    /// <summary>Shows a value without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(float newValue)
    {
        if (float.IsNaN(newValue))
            newValue = MinValue;
        else if (WholeNumbers)
            newValue = MathF.Round(newValue);
        value = newValue;
        Show();
    }

    public Tween ValueTo(float to, float seconds) => Tween.To(this, () => Value, now => Value = now, to, seconds);

    protected override void Created() => Show();

    private void Show()
    {
        int axis = IsVertical ? 1 : 0;
        if (Fill is { } fill)
        {
            fill.Active = Share > 0;
            fill.AnchorMin = fill.AnchorMin.WithElement(axis, 0);
            fill.AnchorMax = fill.AnchorMax.WithElement(axis, Share);
            fill.ExtraSize = fill.ExtraSize.WithElement(axis, ShortestFill * (1 - Share));
            fill.AnchoredPosition = fill.AnchoredPosition.WithElement(axis, fill.ExtraSize[axis] * fill.Pivot[axis]);
        }
        if (Handle is { } handle)
        {
            handle.AnchorMin = handle.AnchorMin.WithElement(axis, Share);
            handle.AnchorMax = handle.AnchorMax.WithElement(axis, Share);
        }
    }
}
