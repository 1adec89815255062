using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Items.Rewards;

/// <summary>A gift box or a chest that bounces in, fidgets until it is clicked, and bursts open.</summary>
public sealed class GiftBox : Component
{
    /// <summary>The kinds of box, by which their puppets are named.</summary>
    public const string Present = "lihe", Chest = "baoxiang";

    /// <summary>How long it takes to bounce in.</summary>
    public const float BounceInSeconds = 0.6f;

    private const string Folder = "gifts/";
    private const float Blend = 0.1f;

    [Child] private readonly Puppet puppet = null!;

    /// <param name="number">A <see cref="CommonRewardPanelBoxColor"/>; a kind that lacks the colour comes in its plain one.</param>
    public void BounceIn(int number, string kind = Present)
    {
        Node.Active = true;
        puppet.Rig = Assets.TryLoad<Rig>($"{Folder}{kind}{number}") ?? Assets.Load<Rig>(Folder + kind);
        puppet.Play("bengchu");
        puppet.Advance(0);
    }

    public void Idle() => puppet.Play("daiji", fade: Blend);

    /// <summary>Returns the seconds that the opening takes.</summary>
    public float Open()
    {
        puppet.Play("dakai");
        return puppet.Current?.Length ?? 0;
    }
}
