using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Tells a player something when there is no game to tell it, and waits until he has read it.</summary>
internal static unsafe partial class MessageBox
{
    private const uint ErrorSign = 0x10;
    private const uint InFront = 0x10000;

    /// <summary>Without a display it does nothing.</summary>
    public static void Show(string sentence)
    {
        // Its own box needs none of the program's libraries, which may be what is missing.
        if (OperatingSystem.IsWindows())
            MessageBoxW(0, sentence, GameWindow.Title, ErrorSign | InFront);
        else if (!TryShowWithSdl(sentence))
            ShowWithDesktop(sentence);
    }

    private static bool TryShowWithSdl(string sentence)
    {
        try
        {
            // It wraps no lines. Each sentence says what is wrong, and after a colon what to do.
            return SDL_ShowSimpleMessageBox(
                SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, GameWindow.Title, sentence.Replace(": ", ":\n", StringComparison.Ordinal), null);
        }
        catch (Exception failure) when (failure is DllNotFoundException or BadImageFormatException)
        {
            return false;
        }
    }

    /// <summary>Most Linux desktops have a program for this.</summary>
    private static void ShowWithDesktop(string sentence)
    {
        try
        {
            using var box = Process.Start("zenity", ["--error", "--no-markup", $"--title={GameWindow.Title}", $"--text={sentence}"]);
            box.WaitForExit();
        }
        catch (Win32Exception)
        {
            // It is not installed, and the console has the sentence.
        }
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
