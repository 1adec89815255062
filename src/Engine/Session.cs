using System.Runtime.CompilerServices;

namespace Harborbite.Engine;

/// <summary>
/// All "process-wide" state of one start of the game. It belongs to a thread, so several games can run side by side,
/// and nothing is left over for the next start. A test refuses every static field that could get round it.
/// </summary>
public sealed class Session
{
    [ThreadStatic, ProcessWide("The door to the session itself.")]
    private static Session? current;

    [ProcessWide("Only numbers the slots.")]
    private static int slotCount;

    private readonly List<IDisposable> disposables = [];
    private object?[] slots = new object?[256];

    internal Session()
    {
    }

    private static Session Current => current ?? throw new InvalidOperationException("No game runs on this thread: create an App first.");

    /// <summary>This start's one <typeparamref name="T"/>, made on first use and disposed of when the game ends.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T Get<T>() where T : class, new() => Find<T>() ?? Make<T>();

    /// <summary>This start's <typeparamref name="T"/>, or null if none was made or set.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T? Find<T>() where T : class => Unsafe.As<T?>(Read(Slot<T>.Index));

    /// <summary>Makes <paramref name="value"/> this start's <typeparamref name="T"/>.</summary>
    public static T Set<T>(T value) where T : class
    {
        Write(Slot<T>.Index, value);
        if (value is IDisposable disposable and not App)
            Current.disposables.Add(disposable);
        return value;
    }

    internal static int NewSlot() => Interlocked.Increment(ref slotCount) - 1;

    internal static object? Read(int slot)
    {
        object?[] slots = Current.slots;
        return slot < slots.Length ? slots[slot] : null;
    }

    internal static void Write(int slot, object? value)
    {
        Session session = Current;
        if (slot >= session.slots.Length)
            Array.Resize(ref session.slots, slot * 2);
        session.slots[slot] = value;
    }

    /// <summary>
    /// Empties each <see cref="PerStart{T}"/> that holds a destroyed object. That counts as missing already, but would keep all of its
    /// scene in memory.
    /// </summary>
    internal static void ForgetDestroyed()
    {
        foreach (object? slot in Current.slots)
        {
            if (slot is IStrongBox { Value: IDestroyable { IsDestroyed: true } } box)
                box.Value = null;
        }
    }

    internal void Enter() => current = this;

    /// <summary>One service that fails to end must not keep the others from writing their files.</summary>
    internal void End()
    {
        for (int i = disposables.Count - 1; i >= 0; i--)
            Log.Guard(disposables[i].Dispose, disposables[i]);
        current = null;
    }

    private static T Make<T>() where T : class, new() => Set(new T());

    private static class Slot<T>
    {
        public static readonly int Index = NewSlot();
    }
}
