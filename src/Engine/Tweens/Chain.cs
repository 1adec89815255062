/*
 * Plays tweens at set start times within one shared length. Then, With and Call all lead to At,
 * which takes the tween over from the runner and files it as a link. The base class turns time
 * into a position for Apply, which plays the links or, when the position has dropped in a loop,
 * rewinds them. Set delays and loops on a tween before adding it, as its length is read then.
 */
namespace Harborbite.Engine.Tweens;

/// <summary>
/// Tweens, pauses and calls played as one: <c>new Chain(node).Then(node.ScaleTo(1.1f, 0.1f)).Then(node.ScaleTo(1, 0.1f))</c>.
/// </summary>
public sealed class Chain(object? target = null) : Tween(target)
{
    private readonly List<Link> links = [];
    private double length;
    private double lastStart;
    private double position;

    private protected override double Duration => length;

    /// <summary>Adds a tween after all that is in the chain.</summary>
    public Chain Then(Tween tween) => At(length, tween);

    /// <summary>Adds a tween that starts together with the one added last.</summary>
    public Chain With(Tween tween) => At(lastStart, tween);

    public Chain At(double seconds, Tween tween)
    {
        tween.Owner = this;
        // Keeps links sorted by start; those with equal starts stay in the order added.
        links.Insert(links.FindLastIndex(link => link.Start <= seconds) + 1, new Link(seconds, tween));
        lastStart = seconds;
        length = Math.Max(length, seconds + tween.Length);
        return this;
    }

    /// <summary>
    /// A later With still joins the tween added last, before the pause.
    /// </summary>
    public Chain Pause(float seconds)
    {
        length += seconds;
        return this;
    }

    public Chain Call(Action call) => Then(After(0, call));

    private protected override void Apply(double position)
    {
        bool backwards = position < this.position;
        this.position = position;
        if (backwards)
            RewindLinks();
        else
            PlayLinks();
    }

    private void PlayLinks()
    {
        foreach (Link link in links)
        {
            if (!link.HasEnded && link.Start <= position)
                link.HasEnded = link.Tween.Seek(position - link.Start);
        }
    }

    private void RewindLinks()
    {
        // Goes from last to first, so where links change the same value, the earliest writes last
        // and wins.
        for (int i = links.Count - 1; i >= 0; i--)
        {
            Link link = links[i];
            if (link.Start + link.Tween.Length < position)
                continue;
            link.HasEnded = false;
            link.Tween.Rewind(position - link.Start);
        }
    }

    private sealed record Link(double Start, Tween Tween)
    {
        /// <summary>
        /// Keeps an ended link from running its callbacks again, since Finish does not stop a tween
        /// that has an owner.
        /// </summary>
        public bool HasEnded { get; set; }
    }
}
