using System.Runtime.InteropServices;

namespace Harborbite.Engine.Drawing;

/// <summary>What drawing needs of the system, as no package brings it along.</summary>
public static class SystemLibraries
{
    /// <summary>A sentence that tells what to install before anything can be drawn; null if all is there.</summary>
    public static string? FindMissing() => OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _)
        ? "Harborbite finds the system's fonts through fontconfig: install the package libfontconfig1 (on Fedora and Arch: fontconfig)."
        : null;
}
