using System.Runtime.InteropServices;
using Harborbite.Engine.Drawing.Rasters;

namespace Harborbite.Playtest.Bench;

/// <summary>The memory of this process once all garbage is gone, in bytes.</summary>
/// <param name="Resident">
/// All that the system has given to the process, without the gaps that the window's host returns after each change of scene.
/// </param>
/// <param name="InUse">
/// Only what has been allocated and not freed: managed objects and, on Linux, the native blocks of Skia and the rest.
/// </param>
public readonly record struct MemoryReading(long Resident, long InUse)
{
    private delegate NativeHeap ReadNativeHeap();

    public static MemoryReading Take()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        PixelMemory.ReturnGaps();
        return new MemoryReading(Environment.WorkingSet, GC.GetTotalMemory(forceFullCollection: false) + NativeBytesInUse());
    }

    private static long NativeBytesInUse()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallinfo2", out nint function))
            return 0;
        NativeHeap heap = Marshal.GetDelegateForFunctionPointer<ReadNativeHeap>(function)();
        return heap.MappedBytes + heap.PooledBytes;
    }

    /// <summary>The C library's <c>struct mallinfo2</c>.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct NativeHeap(
        nint PoolSize, nint FreeBlocks, nint FreeSmallBlocks, nint MappedBlocks, nint MappedBytes,
        nint Unused, nint FreeSmallBytes, nint PooledBytes, nint FreeBytes, nint TrimmableBytes);
}
