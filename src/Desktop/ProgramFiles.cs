using System.Reflection;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;

namespace Harborbite.Desktop;

/// <summary>What has to lie beside the program. Started from inside a zip, Windows unpacks the program alone.</summary>
internal static class ProgramFiles
{
    public static StartFailure Missing => new(
        ExitCode.MissingFiles,
        $"Some of Harborbite's files in \"{AppContext.BaseDirectory}\" are missing or damaged: "
        + "unpack the whole folder, and start the game there.");

    public static void RequireLibraries()
    {
        if (!CanLoad("SDL3", typeof(SDL3).Assembly) || !CanLoad("libSkiaSharp", typeof(SKImage).Assembly))
            throw Missing;
    }

    private static bool CanLoad(string library, Assembly user) => NativeLibrary.TryLoad(library, user, searchPath: null, out _);
}
