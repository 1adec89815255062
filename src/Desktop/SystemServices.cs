using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>What the game asks of the desktop around it.</summary>
internal static unsafe class SystemServices
{
    /// <summary>The player's first choice of language, such as "en" or "zh-TW".</summary>
    public static string Language()
    {
        int count;
        SDL_Locale** locales = SDL_GetPreferredLocales(&count);
        (string? language, string? country) =
            count > 0 ? (PtrToStringUTF8(locales[0]->language), PtrToStringUTF8(locales[0]->country)) : ("en", null);
        SDL_free(locales);
        return country is null ? $"{language}" : $"{language}-{country}";
    }

    public static bool OpenAddress(string address) => SDL_OpenURL(address);
}
