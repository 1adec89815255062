namespace Harborbite.Engine.Objects;

/// <summary>
/// A reference for what outlives a scene. It lets its object go: once that is destroyed there is none, and the scene that was left does not
/// stay in memory for its sake.
/// </summary>
public readonly struct Remembered<T>(T thing) where T : class, IDestroyable
{
    private readonly WeakReference<T>? reference = new(thing);

    /// <summary>The object, or null if it is gone.</summary>
    public T? Target => reference is not null && reference.TryGetTarget(out T? thing) ? thing.Alive() : null;
}
