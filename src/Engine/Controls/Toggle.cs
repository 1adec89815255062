namespace Harborbite.Engine.Controls;

/// <summary>A switch that a click turns on and off. Below a <see cref="ToggleGroup"/> it is one of several choices.</summary>
public class Toggle : Button
{
    private bool isOn;

    /// <summary>Shown only while the toggle is on.</summary>
    public Node? WhenOn { get; set; }

    /// <summary>Shown only while the toggle is off.</summary>
    public Node? WhenOff { get; set; }

    public Signal<bool> Changed { get; } = new();

    /// <summary>A toggle that turns another of its group off is heard by way of that one.</summary>
    public override bool HasListener =>
        base.HasListener || Changed.HasListener || Group?.Toggles.Any(toggle => toggle.Changed.HasListener) == true;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, raisesChanged: IsCreated);
    }

    private ToggleGroup? Group => Node.GetAbove<ToggleGroup>();

    /// <summary>Shows a state without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(bool on) => Set(on, raisesChanged: false);

    protected override void Created()
    {
        base.Created();
        Show();
    }

    protected override void HandleClick()
    {
        bool mustStayOn = Group is { AllowsNone: false };
        IsOn = !isOn || mustStayOn;
        base.HandleClick();
    }

    private void Set(bool on, bool raisesChanged)
    {
        if (on == isOn)
            return;
        isOn = on;
        Show();
        if (on && Group is { } group)
        {
            foreach (Toggle other in group.Toggles.Where(other => other != this))
                other.Set(false, raisesChanged);
        }
        if (raisesChanged)
            Changed.Raise(on);
    }

    private void Show()
    {
        WhenOn?.Active = isOn;
        WhenOff?.Active = !isOn;
    }
}

/// <summary>Lets only one of the toggles below its object be on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a click on the toggle that is on turns it off.</summary>
    public bool AllowsNone { get; set; }

    public IEnumerable<Toggle> Toggles =>
        Node.AllBelow<Toggle>(includeHidden: true).Where(toggle => toggle.Node.GetAbove<ToggleGroup>() == this);

    public Toggle? Chosen => Toggles.FirstOrDefault(toggle => toggle.IsOn);
}
