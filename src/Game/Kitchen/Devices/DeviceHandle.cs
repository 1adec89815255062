using Harborbite.ConfigureTable;

namespace Harborbite.Kitchen.Devices;

/// <summary>
/// The base of all that animates a device. It knows the device's level and times its work, which waits while the level is paused.
/// The <see cref="DeviceRunningAnimHandle"/> of an object tells every handle on it when the device begins to work.
/// </summary>
public abstract class DeviceHandle : Component
{
    public bool IsWorking => Timer.IsRunning;

    /// <summary>Started by the handle; <see cref="ShowRest"/> follows when it has run out.</summary>
    protected WorkTimer Timer { get; } = new();

    /// <summary>It shows no work before the food is there. Others show how that comes: an egg that cracks.</summary>
    protected internal virtual bool AwaitsFood => false;

    protected TmDevice? Device => Node.GetAbove<TmDevice>();

    protected int tableId => Device?.TableID ?? 0;

    protected int itemLevel => Device?.GetItemLevel() ?? 0;

    /// <summary>The device's cook seconds at its level; -1 if it has none.</summary>
    protected int WorkTime => CDManager.Table<MachineInfoTable>().GetDeviceProductTime(tableId, itemLevel);

    protected override void Created()
    {
        if (Device is null)
            Log.Error("Can't find TmDevice!");
    }

    protected override void Update(float seconds)
    {
        if (Timer.Step(seconds))
            ShowRest();
    }

    /// <summary>Ends the work before its time.</summary>
    internal void Interrupt()
    {
        Timer.Stop();
        ShowRest();
    }

    /// <summary>The device works for these seconds from now.</summary>
    protected internal virtual void ShowWork(float seconds)
    {
    }

    protected virtual void ShowRest()
    {
    }

    /// <summary>Answers whether a tap on its machine, which could do nothing else, moved it: a door that slides.</summary>
    protected internal virtual bool TryTakeTap() => false;

    /// <summary>Reports a work time that is none.</summary>
    protected bool CheckWorkTime(float seconds)
    {
        if (seconds <= 0)
            Log.Error($"Device worktime is 0 ! {Node.Name}");
        return seconds > 0;
    }

    /// <summary>Of objects that stand for the levels, shows the device's own, or all up to it.</summary>
    protected void Unlock(Node[] byLevel, bool allUpTo = false)
    {
        for (int level = 1; level <= byLevel.Length; level++)
            byLevel[level - 1].Active = allUpTo ? level <= itemLevel : level == itemLevel;
    }

    protected static void Show(Node[] parts, bool isShown)
    {
        foreach (var part in parts)
            part.Active = isShown;
    }
}
