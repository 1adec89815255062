/*
 * Carries one icon from its start to a target node and reports its landing. Send and SendSparks
 * create it and fill its fields before Launch, which places it and then hands over to Hover, Dash
 * or Fly. A hovering icon reaches Fly through Collect, by pointer or by timeout. Fly ends in Land,
 * which pulses the target, and Dash skips that; both end in Deliver, which tells the payment first
 * and the Flight second. Sparks have no payment, so they show no picture and report to nobody.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Items.Rewards;

/// <summary>
/// One icon of a <see cref="Flight"/>: it flies to a counter with a trail behind it, makes that pulse and count, and is gone.
/// </summary>
public sealed class RewardFlyItem : Component
{
    private const string IconTemplate = Template.Folder + "UI/Rewards/RewardFlyItem";
    private const string MapBackground = "MapCanvas/MainCity/MainCityLongBg";
    private const int HoverOrder = 99;
    private const float HoverSeconds = 6;
    private const float HopHeight = 80;
    private const float DashSpeed = 1500;
    private const float ShrinkSeconds = 0.3f;
    private const float FadeBeforeEnd = 0.3f;
    private const float EndScale = 0.9f;
    private const float SparkDelay = 0.1f;

    [Child] private readonly Image Img = null!;

    private Payment? paid;
    private Flight flight = null!;
    private Node target = null!;
    private Action<RewardFlyItem>? arrived;
    private Node? trail;
    private int item;
    /// <summary>
    /// Seconds until the flight starts, counted from takeoff; Collect sets it to 0.
    /// </summary>
    private float delay;
    /// <summary>
    /// A field and not a local of CollectAfter, so that collecting one icon can restart the wait of
    /// the others.
    /// </summary>
    private float waited;

    /// <summary>The trails of gold, of diamonds, of tickets and of all else.</summary>
    public Template[] Trails { get; set; } = [];

    /// <summary>It waits to be collected. One that flies lets clicks through to what it passes.</summary>
    private bool IsHovering
    {
        // The setter writes null, not true, for a hovering icon, so the test is for anything but
        // false.
        get => Node.TakesInput != false;
        set => Node.TakesInput = value ? null : false;
    }

    private Sprite? ItemPicture => item switch
    {
        Reward.Diamonds => Assets.Load<Sprite>("UI/Icons/Common/diamond"),
        Reward.Tickets => Assets.Load<Sprite>("UI/Icons/Common/ticket"),
        _ => ItemIcons.Of(item),
    };

    /// <summary>The pulse of a button into which something has flown.</summary>
    public static void BtnAni(Node? btn)
    {
        if (btn is not { IsActiveInTree: true })
            return;
        // A pulse may still be running from an earlier hit; it is stopped before the reset, or it
        // would go on changing the scale.
        Tween.StopAll(btn);
        btn.Scale = Vector2.One;
        btn.ScaleThrough([(1.15f, 0.2f), (0.8f, 0.2f), (1.05f, 0.2f), (0.95f, 0.2f), (1, 0.2f)]);
    }

    /// <summary>Lets sparks fly to something that grows by what the player has just collected.</summary>
    public static void SendSparks(Node from, Node target, int count)
    {
        for (int i = 0; i < count; i++)
            Create(Flight.From(from) with { Order = Flight.AbovePanel }, target, SparkDelay * i).Launch(0);
    }

    /// <summary>The pointer collects a hovering icon; the others then wait their full time again.</summary>
    public void ItemPointEnter()
    {
        // Collect clears the flag, so a second touch cannot start a second flight.
        if (!IsHovering)
            return;
        Collect();
        foreach (RewardFlyItem icon in Scenes.FindAll<RewardFlyItem>())
            icon.waited = 0;
    }

    /// <summary>Sends off an icon of the payment's reward at this index.</summary>
    internal static RewardFlyItem Send(Payment paid, int index, Flight flight, Node target, float delay, Action<RewardFlyItem> arrived)
    {
        RewardFlyItem icon = Create(flight, target, delay);
        icon.paid = paid;
        icon.item = paid.Rewards[index].Item;
        icon.arrived = arrived;
        // Launch comes last because the picture and the trail are chosen from the payment and the
        // item.
        icon.Launch(index);
        return icon;
    }

    private static RewardFlyItem Create(Flight flight, Node target, float delay)
    {
        RewardFlyItem icon = Assets.Load<Template>(IconTemplate)!.Instantiate(RewardTargets.Top).Require<RewardFlyItem>();
        icon.flight = flight;
        icon.target = target;
        icon.delay = delay;
        return icon;
    }

    private void Launch(int index)
    {
        Appear(index);
        if (flight.Style == FlightStyle.Hover)
            Hover();
        else if (flight.Style == FlightStyle.Dash)
            Dash();
        else
            Fly();
    }

    private void Appear(int index)
    {
        Node.LocalPosition = Vector2.Zero;
        Node.Scale = new(flight.Scale);
        // With two starts, rewards 0, 1 and 2 begin at places 0, 1 and 1.
        if (flight.Starts.Count > 0)
            Node.ScreenPosition = flight.Starts[Math.Min(index, flight.Starts.Count - 1)];
        if (flight.IsScattered)
            Node.LocalPosition += new Vector2(Rng.Cosmetic.Next(-220, 220), Rng.Cosmetic.Next(-150, 150));
        Sprite? picture = paid is null ? null : ItemPicture;
        Img.Sprite = picture;
        Img.Enabled = picture is not null;
    }

    /// <summary>Changes the parent, also for one that another camera sees, and stays at the same place and size on the screen.</summary>
    private void MoveBelow(Node parent)
    {
        Vector2 position = Node.ScreenPosition;
        // Position and size are read before the parent changes. World scale 2 at half height 10 is
        // seen as 0.2; below a parent of world scale 0.5 at half height 5, the local scale becomes
        // 0.2 * 5 / 0.5 = 2.
        Vector2 seenScale = Node.WorldScale / Node.View.HalfHeight;
        Node.SetParent(parent);
        Node.ScreenPosition = position;
        Node.Scale = Vector2.Abs(seenScale * parent.View.HalfHeight / parent.WorldScale);
    }

    /// <summary>It lies on the map, so that it moves with that until it flies.</summary>
    private void Hover()
    {
        IsHovering = true;
        Node.Order = HoverOrder;
        if (Scenes.Find(MapBackground) is { } map)
            MoveBelow(map);
        new Chain(Node)
            .Then(Node.MoveBy(new(Rng.Cosmetic.Next(-200, 200), Rng.Cosmetic.Next(-250, -50)), 0.15f))
            .At(delay + 0.5f, Node.MoveBy(new(0, HopHeight), 0.2f).Looped(2, yoyo: true));
        // The limit includes the delay, so icons that were sent 0.1 seconds apart also leave 0.1
        // apart if nobody touches them.
        Run(CollectAfter(delay + HoverSeconds));
    }

    private IEnumerator<Wait> CollectAfter(float limit)
    {
        waited = 0;
        while (waited < limit)
        {
            yield return Wait.Frame;
            waited += Time.Delta;
        }
        Collect();
    }

    private void Collect()
    {
        IsHovering = false;
        delay = 0;
        // Ends the pending wait and the hop, which would otherwise collect the icon again or pull
        // it off its path.
        StopRoutines();
        Tween.StopAll(Node);
        // This has to precede Fly, which derives its scale targets from the scale that the icon
        // has below its new parent.
        MoveBelow(RewardTargets.Top);
        Fly();
    }

    private void Fly()
    {
        TakeOff();
        Vector2 from = FromTarget();
        // The points are offsets from the target: from (100, 300) the icon passes (30, 201) on its
        // way to (0, 0), closing in sideways first.
        Follow(new Spline([from, from * new Vector2(0.3f, 0.67f), Vector2.Zero]), flight.Seconds);
        Img.FadeTo(0, 0.1f).Delayed(delay + flight.Seconds - FadeBeforeEnd);

        // Both scale targets are worked out here, before anything moves: an icon at 0.7 shrinks to
        // 0.56 off its picture and then ends at 0.63, not at 0.9 of 0.56.
        var scaling = new Chain(Node);
        if (flight.Style == FlightStyle.OffPicture)
            scaling.Then(Node.ScaleTo(Node.Scale * 0.8f, ShrinkSeconds).Eased(Ease.OutBack));
        scaling.At(delay, Node.ScaleTo(Node.Scale * EndScale, flight.Seconds)).OnComplete(Land);
    }

    private void Dash()
    {
        TakeOff();
        Vector2 from = FromTarget();
        // The time follows from the distance and not from the flight's Seconds: 750 units take 0.5
        // seconds. Delivery comes on arrival, while the picture still needs 0.2 seconds to fade
        // before the node goes.
        Follow(new Spline([from, new(0.8f * from.X, from.Y - 0.125f * from.X), Vector2.Zero]), from.Length() / DashSpeed)
            .Eased(Ease.InCubic)
            .OnComplete(() => Img.FadeTo(0, 0.2f).OnComplete(() => BtnAni(RewardTargets.MenuButton)).OnComplete(Node.Destroy))
            .OnComplete(Deliver);
    }

    private void TakeOff()
    {
        // These indexes must match the order of Trails; if that has no entry for the kind, the
        // icon flies without a trail.
        int kind = item switch { Reward.Gold => 0, Reward.Diamonds => 1, Reward.Tickets => 2, _ => 3 };
        trail = Trails.ElementAtOrDefault(kind)?.Instantiate(Node);
        Node.Order = flight.Order;
        trail?.Order = flight.Order - 1;
    }

    /// <summary>
    /// If the target is gone the icon measures from itself, which gives zero.
    /// </summary>
    private Vector2 FromTarget() => Node.ScreenPosition - (target.Alive() ?? Node).ScreenPosition;

    /// <summary>The path is measured from the target, which may move meanwhile.</summary>
    private Tween Follow(Spline path, float seconds)
    {
        Vector2 goal = Node.ScreenPosition - FromTarget();
        Vector2 start = Node.ScreenPosition - goal;
        return Tween.Over(Node, seconds, share =>
        {
            // Read anew at each step so that the icon still meets a target that moves; if the
            // target goes, its last position serves. An icon that starts with no offset skips the
            // path and stays on the goal.
            goal = target.Alive()?.ScreenPosition ?? goal;
            Node.ScreenPosition = goal + (start == Vector2.Zero ? start : path.At(share));
        }).Delayed(delay);
    }

    private void Land()
    {
        if (target.Name == "BagPos")
            BtnAni(RewardTargets.MenuButton);
        if (item == Reward.Diamonds)
            VoiceManager.PlayGoldDiamonFlyFewSound();
        else if (item == Reward.Gold)
            VoiceManager.PlayGoldDiamonFlyMoreSound();
        // Icons may land 0.1 seconds apart while a pulse takes 0.45, so the newest replaces the
        // one still running.
        Tween.StopAll(target);
        target.Alive()?.ScaleThrough([(1.2f, 0.15f), (1, 0.3f)]);
        Flourish();
        Deliver();
    }

    private void Deliver()
    {
        // The payment hears of the item before the Flight does, so the last icon's item is
        // reported before the Flight's Landed callback runs.
        paid?.Land(item);
        arrived?.Invoke(this);
    }

    /// <summary>The trail swirls around the target for a moment.</summary>
    private void Flourish()
    {
        // Without a trail there is no afterglow to wait for, so the node goes at once.
        if (trail is null)
        {
            Node.Destroy();
            return;
        }

        trail.Child("Arrival").Active = true;
        Particles sparks = trail.Require<Particles>();
        // Sparks of half the size at twice the rate make the swirl finer and denser. The trail is
        // a child of this node, so the node is destroyed only when the swirl ends, and until then
        // the icon still holds its payment.
        sparks.Size = new Spread(sparks.Size.Min / 2, sparks.Size.Max / 2);
        sparks.RateOverDistance *= 2;
        trail.MoveLocalAlong([Nearby(), Nearby(), Nearby()], Flight.AfterglowSeconds).Eased(Ease.OutCubic).OnComplete(Node.Destroy);

        // A random point at most half the icon's size from its centre on either axis.
        Vector2 Nearby() => Node.Size * new Vector2(Rng.Cosmetic.Between(-0.5f, 0.5f), Rng.Cosmetic.Between(-0.5f, 0.5f));
    }
}
