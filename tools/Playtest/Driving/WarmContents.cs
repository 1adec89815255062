using System.Collections.Concurrent;

namespace Harborbite.Playtest.Driving;

/// <summary>As many <see cref="WarmContent"/>s as there are games at once. Threads come and go meanwhile, so none belongs to one.</summary>
public sealed class WarmContents : IDisposable
{
    private readonly ConcurrentBag<WarmContent> free = [];

    /// <summary>Plays a game on content that no other game uses at the same time.</summary>
    public T Lend<T>(Func<WarmContent, T> play)
    {
        WarmContent content = free.TryTake(out WarmContent? used) ? used : new WarmContent();
        try
        {
            return play(content);
        }
        finally
        {
            free.Add(content);
        }
    }

    public void Lend(Action<WarmContent> play) => Lend(content =>
    {
        play(content);
        return true;
    });

    public void Dispose()
    {
        foreach (WarmContent content in free)
            content.Dispose();
    }
}
