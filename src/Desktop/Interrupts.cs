using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Makes Ctrl+C, a closed terminal and the system's shutdown close the game as its window does, so that it saves.</summary>
internal sealed class Interrupts : IDisposable
{
    private readonly List<PosixSignalRegistration> registrations =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToQuit),
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToQuit),
        PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToQuit),
    ];

    public void Dispose() => registrations.ForEach(registration => registration.Dispose());

    private static unsafe void AskToQuit(PosixSignalContext signal)
    {
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        signal.Cancel = SDL_PushEvent(&quit);
    }
}
