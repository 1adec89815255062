using System.Reflection;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;
using SkiaSharp;

namespace Harborbite.Desktop;

/// <summary>What has to lie beside the program. Started from inside a zip, Windows unpacks the program alone.</summary>
internal static partial class ProgramFiles
{
    public static StartFailure Missing => new(
        ExitCode.MissingFiles,
        $"Some of Harborbite's files in \"{AppContext.BaseDirectory}\" are missing or damaged: "
        + "unpack the whole folder, and start the game there.");

    public static void RequireLibraries()
    {
        Require("SDL3", typeof(SDL3).Assembly);
        Require("libSkiaSharp", typeof(SKImage).Assembly);
    }

    private static void Require(string library, Assembly user)
    {
        try
        {
            NativeLibrary.Load(library, user, searchPath: null);
        }
        catch (Exception failure) when (failure is DllNotFoundException or BadImageFormatException)
        {
            Match neededVersion = NewerSystemNeeded().Match(failure.Message);
            throw neededVersion.Success ? TooOld(neededVersion.Groups[1].Value) : Missing;
        }
    }

    private static StartFailure TooOld(string glibc) => new(
        ExitCode.SystemTooOld,
        $"This Linux is too old for Harborbite, which needs glibc {glibc} or later: Debian 12, Ubuntu 22.04 and Fedora 35 have it.");

    /// <summary>The system's loader says so of a library that was built for a later one.</summary>
    [GeneratedRegex(@"GLIBC_([\d.]+)\W+not found")]
    private static partial Regex NewerSystemNeeded();
}
