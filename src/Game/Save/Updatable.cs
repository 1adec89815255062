namespace Harborbite.Save;

/// <summary>Something that works once a second, in the queue of <see cref="PlayerRuntimeData.FixedTick"/>.</summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1715", Justification = "The managers know it by this name.")]
public interface Updatable
{
    void RuntimeUpdate();

    /// <summary>The identity in the queue: the same all its life, and no other object's.</summary>
    int GetUpdatorID();

    void Pause(bool value);

    /// <summary>True while paused: the queue skips it.</summary>
    bool IsPending();
}
