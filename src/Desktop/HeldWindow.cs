using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>
/// Keeps the picture alive while the player holds the window to move or resize it. Windows and macOS do not let the program go on
/// meanwhile, and only ask it for new pictures.
/// </summary>
internal sealed unsafe class HeldWindow : IDisposable
{
    private GCHandle<Action> playFrame;

    /// <param name="playFrame">Always called between two frames, as events are taken in there.</param>
    public HeldWindow(Action playFrame)
    {
        this.playFrame = new GCHandle<Action>(playFrame);
        SDL_AddEventWatch(&Watch, GCHandle<Action>.ToIntPtr(this.playFrame));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle<Action>.ToIntPtr(playFrame));
        playFrame.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint playFrame, SDL_Event* sdlEvent)
    {
        if (sdlEvent->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && sdlEvent->window.data1 != 0)
            GCHandle<Action>.FromIntPtr(playFrame).Target();
        return true;
    }
}
