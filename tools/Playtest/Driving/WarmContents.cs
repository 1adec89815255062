namespace Harborbite.Playtest.Driving;

/// <summary>The <see cref="WarmContent"/> of each thread that plays.</summary>
public sealed class WarmContents : IDisposable
{
    private readonly ThreadLocal<WarmContent> all = new(() => new WarmContent(), trackAllValues: true);

    public WarmContent OfThisThread => all.Value!;

    public void Dispose()
    {
        foreach (WarmContent content in all.Values)
            content.Dispose();
        all.Dispose();
    }
}
