using Harborbite.Engine.Inputs;

namespace Harborbite.UI;

// What opens by itself comes under a hand that never rests. So it hears clicks and the back key only once the player can have seen it.
public abstract partial class WinBase : IComesUp
{
    private const float SeenAfter = 0.5f;

    /// <summary>A cook clicks every half second, and looks at his pans.</summary>
    private const float SeenInKitchenAfter = 1.1f;

    /// <summary>What opens so soon after a click is its answer, as what the back key opens is: a button springs back first.</summary>
    private const float AnswerSeconds = 0.4f;

    public double AcceptsClicksFrom { get; private set; }

    /// <summary>Whether it has opened, and the player cannot know yet.</summary>
    internal bool IsUnseen => IsOpened && AcceptsClicksFrom > Time.Shown;

    /// <summary>It opens because something else has ended, even if a click has ended that.</summary>
    internal void IgnoreEarlyClicks() => AcceptsClicksFrom = Time.Shown + (Scenes.Kind == SceneKind.Level ? SeenInKitchenAfter : SeenAfter);

    /// <summary>It takes the place of a panel that the player has closed, so he looks there and cooks no more.</summary>
    internal void HearSooner() => AcceptsClicksFrom = Math.Min(AcceptsClicksFrom, Time.Shown + SeenAfter);

    private void IgnoreClicksUnlessAsked()
    {
        bool hasPlayerAsked = Input.WasPressed(Key.Back) || Time.Unscaled - PointerDispatcher.LastClickedAt <= AnswerSeconds;
        if (Stacking != PanelStacking.Beside && !hasPlayerAsked)
            IgnoreEarlyClicks();
    }
}
