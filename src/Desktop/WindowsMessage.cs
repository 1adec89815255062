using System.Runtime.InteropServices;

namespace Harborbite.Desktop;

/// <summary>Windows' own message box, which needs none of the program's libraries.</summary>
internal static partial class WindowsMessage
{
    private const uint ErrorSign = 0x10;
    private const uint InFront = 0x10000;

    public static void Show(string sentence) => MessageBoxW(0, sentence, GameWindow.Title, ErrorSign | InFront);

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
