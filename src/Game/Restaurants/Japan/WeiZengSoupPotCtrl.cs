using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Japan;

/// <summary>Shows the soup pot's ladle: it dips into the pot, and then pours into every bowl that has begun to fill.</summary>
public sealed class WeiZengSoupPotCtrl : DeviceHandle
{
    private const float MoveSeconds = 0.2f;
    private const float PourSeconds = 0.5f;

    public TmProductContainer[] Bowls { get; set; } = [];

    /// <summary>The ladle, placed as it is when it dips.</summary>
    public TmProductDBAnimHandle SponeAnim { get; set; } = null!;

    /// <summary>Its place above a bowl when it pours.</summary>
    public Vector2 Dao_Offset { get; set; }

    private readonly Queue<TmProductContainer> waiting = [];
    private readonly WorkSound sound = new();
    private Vector2 overPot;
    private TmProductContainer? filling;

    protected override void Created()
    {
        base.Created();
        overPot = SponeAnim.Node.LocalPosition;
        foreach (var bowl in Bowls)
        {
            PouringLine.FillOnlyByPouring(bowl);
            bowl.WorkStarted.Add(_ => PlayMakeSoupAnim(bowl));
        }
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        sound.Set(SoundIds.PourSoup, IsWorking && !KitchenState.IsHeld, Node);
        if (IsWorking && !KitchenState.IsHeld && Timer.Passed > MoveSeconds)
            filling?.Poured += seconds / PourSeconds;
    }

    protected override void Deactivated() => sound.Set(SoundIds.PourSoup, false, Node);

    /// <summary>Queues a bowl that has begun to fill.</summary>
    public void PlayMakeSoupAnim(TmProductContainer bowl)
    {
        if (KitchenState.CooksAtOnce)
            return;
        waiting.Enqueue(bowl);
        if (IsWorking)
            return;
        SponeAnim.Node.LocalPosition = overPot;
        SponeAnim.ShowAndPlay("wa", 1);
        Timer.Start(PourSeconds);
    }

    /// <summary>The last dip or pour is over: on to the next bowl, or home.</summary>
    protected override void ShowRest()
    {
        filling?.Poured = 1;
        bool hasNext = waiting.TryDequeue(out filling);
        SponeAnim.Node.Active = hasNext;
        if (filling is not { } bowl)
            return;
        SponeAnim.Node.MoveLocalTo(bowl.Node.LocalPosition - Node.LocalPosition + Dao_Offset, MoveSeconds);
        SponeAnim.PlayDrangonAnimation("dao", 1);
        Timer.Start(MoveSeconds + PourSeconds);
    }
}
