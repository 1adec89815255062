using System.Runtime.InteropServices;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>Sees to it that freed pixels go back to the system.</summary>
/// <remarks>
/// Left alone, the C library of Linux learns to keep large blocks, in a pool for each thread that ever rendered a tile: over a
/// hundred scene changes the process doubled in size. With a fixed threshold every large block is mapped and unmapped by itself.
/// By then the library has also raised how much free room each pool may keep, so that limit is set back too, and few pools are shared.
/// OpenGL without a graphics card takes and frees some 11 MB in every frame. That much has to stay: given back and asked for again, it
/// would cost more time than the drawing.
/// </remarks>
public static class PixelMemory
{
    private const int TrimThresholdOption = -1;
    private const int MapThresholdOption = -3;
    private const int MaxPoolsOption = -8;
    private const int LargeBlockBytes = 128 * 1024;
    private const int OpenGlBytes = 32 * 1024 * 1024;
    private const int MaxPools = 2;

    private delegate int SetAllocatorOption(int option, int value);

    private delegate int Trim(nint room);

    /// <summary>To be called before anything else, as a pool that a thread already has is not given up.</summary>
    public static void ReturnWhenFreed() =>
        Set((MapThresholdOption, LargeBlockBytes), (TrimThresholdOption, LargeBlockBytes), (MaxPoolsOption, MaxPools));

    /// <summary>Keeps the room that OpenGL needs anew for each picture.</summary>
    public static void KeepRoomForOpenGl() => Set((TrimThresholdOption, OpenGlBytes));

    /// <summary>
    /// Gives the free room between small blocks back too, some 50 MB after a busy scene. It can take 10 ms, in which other threads may
    /// have to wait for memory.
    /// </summary>
    public static void ReturnGaps() => Find<Trim>("malloc_trim")?.Invoke(room: 0);

    private static void Set(params ReadOnlySpan<(int Option, int Value)> settings)
    {
        var setOption = Find<SetAllocatorOption>("mallopt");
        foreach ((int option, int value) in settings)
            setOption?.Invoke(option, value);
    }

    /// <summary>A function of the C library; null where that is another one.</summary>
    private static T? Find<T>(string name)
        where T : Delegate =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out nint function)
            ? Marshal.GetDelegateForFunctionPointer<T>(function)
            : null;
}
