using Harborbite.Core.Language;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Commands;

/// <summary>The option "--language". The game falls back to English without a word, so a tool has to ask before it starts.</summary>
public static class LanguageOption
{
    /// <summary>The options of a game in the language asked for; English if none is.</summary>
    public static DriverOptions Read(Arguments arguments)
    {
        string code = arguments.Text("--language") ?? LanguageType.English.Tag();
        LanguageType language = Languages.OfDevice(code);
        if (language.Tag() != code)
            throw new UsageException(
                $"There is no language \"{code}\". There are: {string.Join(", ", Languages.All.Select(one => one.Tag()))}.");

        using var probe = new GameDriver(new DriverOptions { Begin = () => { } });
        return language.CanBeDrawn()
            ? new DriverOptions { SystemLanguage = code }
            : throw new UsageException(
                $"No font of this computer can draw \"{code}\". On Linux, install libfontconfig1 and fonts-noto-cjk.");
    }
}
