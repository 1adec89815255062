using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing.Effects;

namespace Harborbite.Kitchen.Devices;

/// <summary>People behind the counter, who look round now and then, or take photographs.</summary>
public sealed class PeopleAnimHandle : Component
{
    private const float SecondsBetweenPhotos = 6;
    private const float FlashSeconds = 0.3f;
    private const float DarkSeconds = 0.1f;

    public bool IsRandomPlay { get; set; }
    public bool IsPaiZhao { get; set; }
    public float GapMinTime { get; set; }
    public float GapMaxTime { get; set; }

    /// <summary>Those who turn round together with this one; or the flashes, one after the other.</summary>
    public Node[] Partners { get; set; } = [];

    protected override void Start()
    {
        if (IsRandomPlay)
            Run(LookRound());
        if (IsPaiZhao)
            Run(TakePhotos());
    }

    /// <summary>Faces as drawn (0) or the other way (1).</summary>
    public void SwitchAnimation(int idx)
    {
        if (idx is not (0 or 1))
            return;
        foreach (Node person in (Node[])[Node, .. Partners])
            person.Scale = person.Scale with { X = Math.Abs(person.Scale.X) * (idx == 0 ? 1 : -1) };
    }

    private IEnumerator<Wait> LookRound()
    {
        while (IsRandomPlay)
        {
            SwitchAnimation(Rng.Cosmetic.Next(2));
            yield return Wait.Seconds(Rng.Cosmetic.Between(GapMinTime, GapMaxTime));
        }
    }

    private IEnumerator<Wait> TakePhotos()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenPhotos);
            foreach (Node flash in Partners)
            {
                flash.Active = true;
                yield return Wait.Seconds(FlashSeconds);
                flash.Active = false;
                yield return Wait.Seconds(DarkSeconds);
            }
        }
    }
}

/// <summary>Lets clips switch the fog or steam below it on and off.</summary>
public sealed class ParticalAnimHandle : Component
{
    private List<Particles> fogPs = [];

    protected override void Start() => fogPs = Node.AllBelow<Particles>();

    public void OpenPartical() => fogPs.ForEach(fog => fog.Play());

    public void ClosePartical() => fogPs.ForEach(fog => fog.Stop());
}

/// <summary>Gives each of several like puppets a pace of its own.</summary>
public sealed class RandomSpeedAnimHandle : Component
{
    public float MinSpeed { get; set; } = 1;
    public float MaxSpeed { get; set; } = 1;

    protected override void Start() => Node.Get<Puppet>()?.TimeScale = Rng.Cosmetic.Between(MinSpeed, MaxSpeed);
}
