namespace Harborbite.Engine.Storage;

/// <summary>
/// Gets at files that others want too. A virus scanner, a cloud drive or a backup looks at every file that has just changed, and as long
/// as it does, Windows may refuse the file to the game. So what is refused is tried again for a while before anybody hears of it.
/// </summary>
public sealed class Disk
{
    /// <summary>For work that nobody waits for.</summary>
    public static readonly TimeSpan LongPatience = TimeSpan.FromSeconds(15);

    /// <summary>For what the player waits for.</summary>
    public static readonly TimeSpan ShortPatience = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan firstRest = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan longestRest = TimeSpan.FromMilliseconds(320);

    /// <summary>Lets time go by before the next try.</summary>
    public Action<TimeSpan> Rest { get; set; } = Thread.Sleep;

    /// <summary>Runs on the thread at work before each try to change anything, for a test of a slow disk or of one that refuses.</summary>
    internal Action<string>? Writing { get; set; }

    /// <summary>The same before each try to touch a file that is there, which another program may hold.</summary>
    public Action<string>? Touching { get; set; }

    /// <summary>The same before each try to read one.</summary>
    internal Action<string>? Reading { get; set; }

    /// <inheritdoc cref="SafeFile.Read"/>
    /// <exception cref="IOException">There may be one, but it is still refused; so with the other refusals.</exception>
    public byte[]? Read(string path, TimeSpan patience) => Insist(patience, () =>
    {
        Reading?.Invoke(path);
        return SafeFile.Read(path);
    });

    /// <inheritdoc cref="Insist{T}"/>
    public void Insist(TimeSpan patience, Action work) => Insist(patience, () =>
    {
        work();
        return true;
    });

    /// <summary>Does the work, and does it again as long as the disk refuses it and the patience lasts.</summary>
    public T Insist<T>(TimeSpan patience, Func<T> work)
    {
        TimeSpan rest = firstRest;
        for (TimeSpan waited = default; ; waited += rest, rest = rest < longestRest ? 2 * rest : rest)
        {
            try
            {
                return work();
            }
            catch (Exception refusal) when (waited < patience && SafeFile.IsRefusal(refusal) && !SafeFile.IsFull(refusal))
            {
                Rest(rest);
            }
        }
    }
}
