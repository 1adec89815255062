using Harborbite.Engine.Text;

namespace Harborbite.UI.Texts;

/// <summary>Lets its label pulse without end.</summary>
public sealed class TextScaleEffects : Component
{
    private Label? label;
    private Vector2 originalScale;
    private float timeLeft;

    /// <summary>The seconds of one pulse.</summary>
    public float PulseTime { get; set; } = 2;

    /// <summary>The share of the pulse that is spent growing.</summary>
    public float Percentage { get; set; } = 0.5f;

    /// <summary>The scale at the peak.</summary>
    public float ScalePower { get; set; } = 1.5f;

    /// <summary>The alpha at the peak.</summary>
    public float Alpha { get; set; } = 1;

    protected override void Start()
    {
        label = Node.Get<Label>();
        originalScale = Node.Scale;
    }

    protected override void Update(float seconds)
    {
        if (!label.IsAlive())
            return;
        if (timeLeft <= 0)
        {
            Node.Scale = originalScale;
            timeLeft = PulseTime;
            return;
        }

        float progress = 1 - timeLeft / PulseTime;
        float strength = (progress < Percentage ? progress : 1 - progress) / Percentage;
        Node.Scale = originalScale * float.Lerp(1, ScalePower, strength);
        label.Alpha = float.Lerp(1, Alpha, strength);
        timeLeft -= seconds;
    }
}
