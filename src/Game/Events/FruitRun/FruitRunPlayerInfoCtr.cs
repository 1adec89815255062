/*
 * Fills the card with a racer's name and portrait and lets it grow from nothing after the caller's
 * delay.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Online.Account;

namespace Harborbite.Events.FruitRun;

/// <summary>The card at the beginning of a lane that tells whose it is.</summary>
public sealed class FruitRunPlayerInfoCtr : Component
{
    private const float ANIMATION_DURITION = 0.2f;

    [Child("NameText")] private readonly Label nameText = null!;
    [Child("Head")] private readonly Node head = null!;

    public void InitComponentState()
    {
        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
    }

    public void SetPlayerInfo(FruitRunPlayerData racer, float delay)
    {
        // Stops a tween left from an earlier call and sets the scale to 0, so a card that is used
        // again also grows from nothing.
        InitComponentState();
        nameText.Text = racer.name;
        Common.CheckAndSetPlayerLocalPhoto(head, racer.url, racer.id, racer.framrId);
        Node.ScaleTo(1, ANIMATION_DURITION).Delayed(delay);
    }
}
