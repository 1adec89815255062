using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>
/// The fonts that are installed on a Linux computer. SkiaSharp does not search them there, so this class asks the library fontconfig.
/// Every Linux desktop has that library. Without it, no font is found.
/// </summary>
internal static partial class LinuxFonts
{
    private const string Library = "libfontconfig.so.1";

    // From fontconfig.h.
    private const int SemiBold = 180;
    private const int ExtraBold = 205;
    private const int MatchPattern = 0;
    private const int ResultMatch = 0;

    private static readonly bool isInstalled = NativeLibrary.TryLoad(Library, out _);

    [ProcessWide("Before version 2.13.93, only one thread at a time may use fontconfig.")]
    private static readonly Lock turn = new();

    /// <summary>The installed font that suits the language best and has the character; null if no font has it.</summary>
    public static SKTypeface? Find(int character, FontWeight weight, string language)
    {
        if (!isInstalled)
            return null;

        lock (turn)
        {
            int thickness = weight == FontWeight.SemiBold ? SemiBold : ExtraBold;
            nint request = FcNameParse($":scalable=true:weight={thickness}:lang={language}:charset={character:x}");
            _ = FcConfigSubstitute(0, request, MatchPattern);
            FcDefaultSubstitute(request);
            nint match = FcFontMatch(0, request, out _);
            FcPatternDestroy(request);
            if (match == 0)
                return null;

            SKTypeface? typeface = Open(match, character);
            FcPatternDestroy(match);
            return typeface;
        }
    }

    /// <summary>Opens the font's file only if the font has the character: fontconfig returns another one if none has it.</summary>
    private static SKTypeface? Open(nint font, int character)
    {
        if (FcPatternGetCharSet(font, "charset", 0, out nint characters) != ResultMatch || FcCharSetHasChar(characters, character) == 0)
            return null;
        if (FcPatternGetString(font, "file", 0, out nint file) != ResultMatch)
            return null;
        if (FcPatternGetInteger(font, "index", 0, out int index) != ResultMatch)
            return null;
        return SKTypeface.FromFile(Marshal.PtrToStringUTF8(file), index);
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FcNameParse(string name);

    [LibraryImport(Library)]
    private static partial int FcConfigSubstitute(nint configuration, nint pattern, int kind);

    [LibraryImport(Library)]
    private static partial void FcDefaultSubstitute(nint pattern);

    [LibraryImport(Library)]
    private static partial nint FcFontMatch(nint configuration, nint pattern, out int result);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetCharSet(nint pattern, string name, int position, out nint characters);

    [LibraryImport(Library)]
    private static partial int FcCharSetHasChar(nint characters, int character);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetString(nint pattern, string name, int position, out nint value);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetInteger(nint pattern, string name, int position, out int value);

    [LibraryImport(Library)]
    private static partial void FcPatternDestroy(nint pattern);
}
