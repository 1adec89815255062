using System.Runtime.InteropServices;

namespace Harborbite.Desktop;

/// <summary>
/// Has the game closed when the player logs off or shuts Windows down. Windows ends a program as soon as each of its windows has answered.
/// So there is one that nobody sees, which never does: the program ends when it has saved.
/// </summary>
internal static unsafe partial class LogOff
{
    private const int WindowProcedure = -4;
    private const uint EndSession = 0x16;

    /// <summary>The size of a message, with room to spare.</summary>
    private const int MessageBytes = 64;

    /// <summary>On a thread of its own, as the game's is busy with closing.</summary>
    public static void Watch() => new Thread(AnswerMessages) { IsBackground = true }.Start();

    private static void AnswerMessages()
    {
        nint window = CreateWindowExW(0, "Static", GameWindow.Title, 0, 0, 0, 0, 0, 0, 0, 0, 0);
        SetWindowLongPtrW(window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Answer);
        byte* message = stackalloc byte[MessageBytes];
        while (GetMessageW(message, 0, 0, 0) > 0)
            DispatchMessageW(message);
    }

    [UnmanagedCallersOnly]
    private static nint Answer(nint window, uint message, nint isCertain, nint details)
    {
        if (message == EndSession && isCertain != 0 && Interrupts.AskToQuit())
            Thread.Sleep(Timeout.Infinite);
        return DefWindowProcW(window, message, isCertain, details);
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint CreateWindowExW(
        uint extraStyle, string kind, string title, uint style, int x, int y, int width, int height, nint parent, nint menu, nint module,
        nint data);

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int what, nint value);

    [LibraryImport("user32")]
    private static partial nint DefWindowProcW(nint window, uint message, nint first, nint second);

    [LibraryImport("user32")]
    private static partial int GetMessageW(byte* message, nint window, uint first, uint last);

    [LibraryImport("user32")]
    private static partial nint DispatchMessageW(byte* message);
}
