using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Online.Account;

namespace Harborbite.Events.FruitRun;

/// <summary>One of the three places on the podium: the racer, whose it is, and the parcel that it wins.</summary>
public sealed class PodiumPlace : Component
{
    private const float ANIMATION_DURATION = 0.2f;

    [Child("Figure")] private readonly Node figure = null!;
    [Child("Figure/Racer")] private readonly Puppet racerPuppet = null!;
    [Child("Info")] private readonly Node info = null!;
    [Child("Info/Head")] private readonly Node head = null!;
    [Child("Info/NameText")] private readonly Label nameText = null!;
    [Child("GiftButton")] private readonly FruitRunPackageBtnCtr parcel = null!;

    /// <summary>Shines behind the player's own parcel.</summary>
    [Child("LightEffect")] private readonly Node light = null!;

    public void Clear()
    {
        Tween.StopAll(Node);
        figure.Scale = Vector2.Zero;
        info.Scale = Vector2.Zero;
        parcel.InitComponentState();
        light.Active = false;
    }

    public Tween Enter(FruitRunPlayerData racer, bool ownsParcel)
    {
        racerPuppet.Show(racer.playerIndex, Racers.Cheering);
        nameText.Text = racer.name;
        Common.CheckAndSetPlayerLocalPhoto(head, racer.url, racer.id, racer.framrId);
        return new Chain(Node)
            .Call(() => light.Active = ownsParcel)
            .Then(figure.ScaleTo(1, ANIMATION_DURATION).Eased(Ease.OutBack))
            .With(info.ScaleTo(1, ANIMATION_DURATION));
    }

    /// <param name="place">The place that wins such a parcel.</param>
    public void ShowParcel(int place) => parcel.Show(place);

    /// <summary>The parcel was handed over.</summary>
    public void TakeParcel()
    {
        parcel.InitComponentState();
        light.Active = false;
    }
}
