namespace Harborbite.Items.Rewards;

/// <summary>How an icon leaves its place.</summary>
public enum FlightStyle
{
    Plain,

    /// <summary>It starts on a picture of itself, and shrinks off that.</summary>
    OffPicture,

    /// <summary>It bursts out on the map, hops, and waits a while for the pointer.</summary>
    Hover,

    /// <summary>It speeds up on a flat curve, and fades into the menu's button.</summary>
    Dash,
}

/// <summary>Shows rewards as icons that fly to their counters, each of which counts when its first icon lands.</summary>
public sealed record Flight : IRewardShow
{
    /// <summary>
    /// Orders above the usual one: for icons that leave a panel of the top layer, and for those that pass over all of it.
    /// </summary>
    public const int AbovePanel = 158, AboveAll = 169;

    /// <summary>How long the sparks of an icon stay after it has landed.</summary>
    public const float AfterglowSeconds = 0.8f;

    /// <summary>Where on the screen each reward starts; the last place serves for those that have none. Without any, the middle.</summary>
    public IReadOnlyList<Vector2> Starts { get; init; } = [];

    /// <summary>The icons start somewhere around their place.</summary>
    public bool IsScattered { get; init; }

    public FlightStyle Style { get; init; }

    /// <summary>How many icons stand for a reward; see <see cref="IconCount"/>.</summary>
    public Func<Reward, int> Icons { get; init; } = IconCount.Usual;

    /// <summary>Where an item flies to. One without a target flies no icons.</summary>
    public Func<int, Node?> TargetOf { get; init; } = RewardTargets.Of;

    /// <summary>The seconds before a reward's first icon starts, and between it and the next.</summary>
    public (float First, float Gap) Delay { get; init; } = (0.2f, 0.1f);

    public float Seconds { get; init; } = 0.7f;
    public float Scale { get; init; } = 0.7f;
    public int Order { get; init; } = 150;

    /// <summary>Comes once: when the last icon has landed, or at once if none flies.</summary>
    public Action? Landed { get; init; }

    /// <summary>Icons, or the sparks of those that have landed, are still to be seen.</summary>
    public static bool IsAnySeen => Scenes.Find<RewardFlyItem>() is not null;

    /// <summary>From all over the middle of the screen.</summary>
    public static Flight Scattered => new() { IsScattered = true };

    public static Flight From(Node place) => new() { Starts = [place.ScreenPosition] };

    public void Begin(Payment paid)
    {
        List<RewardFlyItem> flying = [];
        foreach ((int index, Reward reward) in paid.Rewards.Index())
        {
            int icons = Icons(reward);
            Node? target = TargetOf(reward.Item);
            if (!target.IsAlive())
                continue;
            for (int i = 0; i < icons; i++)
                flying.Add(RewardFlyItem.Send(paid, index, this, target, Delay.First + Delay.Gap * i, Arrived));
        }

        paid.HoldWhile(() => flying.Exists(icon => icon.IsAlive()));
        if (flying.Count == 0)
            Landed?.Invoke();

        void Arrived(RewardFlyItem icon)
        {
            if (flying.Remove(icon) && flying.Count == 0)
                Landed?.Invoke();
        }
    }
}
