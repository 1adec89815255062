namespace Harborbite.Tutorial.Overlay;

/// <summary>Hides the heroine, or what she says, while she speaks in a lesson: there is only one of her.</summary>
public sealed class SpeakerElsewhere : Component
{
    private const float ChangeSeconds = 0.2f;

    protected override void Update(float seconds)
    {
        float change = seconds / ChangeSeconds;
        Node.Opacity = Math.Clamp(Node.Opacity + (BeginnerGuideManager.IsTutorialOpening ? -change : change), 0, 1);
    }
}
