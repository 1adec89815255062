using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Makes Ctrl+C, a closed terminal, logging off and a shutdown close the game as its window does, so that it saves.</summary>
internal sealed class Interrupts : IDisposable
{
    private readonly List<PosixSignalRegistration> registrations =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToQuit),
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToQuit),
        PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToQuit),
    ];

    public Interrupts()
    {
        if (OperatingSystem.IsWindows())
            LogOff.Watch();
    }

    public void Dispose() => registrations.ForEach(registration => registration.Dispose());

    /// <summary>May be called from any thread; answers whether the game will hear of it.</summary>
    public static unsafe bool AskToQuit()
    {
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        return SDL_PushEvent(&quit);
    }

    private static void AskToQuit(PosixSignalContext signal) => signal.Cancel = AskToQuit();
}
