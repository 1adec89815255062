using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Harborbite.Desktop;

/// <summary>Keeps the game alive when the X server refuses something.</summary>
internal static unsafe partial class XServer
{
    // Where an XErrorEvent has them.
    private const int ErrorCode = 32;
    private const int RequestCode = 33;

    /// <summary>
    /// Left alone, the X library ends the program for any refusal. One is normal: a window manager may take its frame away, as it does for
    /// full screen, at the moment in which SDL asks where that is.
    /// </summary>
    public static void SurviveRefusals() => XSetErrorHandler(&LogRefusal);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int LogRefusal(nint display, byte* refusal)
    {
        Console.Error.WriteLine($"The X server refused request {refusal[RequestCode]} with error {refusal[ErrorCode]}.");
        return 0;
    }
}
