/*
 * Takes SDL's queued events and passes each to the part that answers for it: the app, the window,
 * the sound device, the stored full-screen setting or the input feed. GameHost calls Pump ahead of
 * each step, so that the step sees the input gathered until then, and wakes the picture rate if
 * anything came. While the app is paused it blocks in Await first, which leaves the event in the
 * queue for the Pump that follows.
 */
using Harborbite.Engine.Inputs;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Hands what happens to the window on to the game. The first finger of a touch screen arrives as the mouse.</summary>
internal sealed unsafe class EventPump(App app, GameWindow window, SoundDevice? sound)
{
    private readonly InputFeed feed = Input.Feed;
    private readonly Fingers fingers = new(Input.Feed);
    /// <summary>
    /// Counts from the last press even if that one was refused: of presses at 0, 15 and 30 ms only
    /// the first gets through, as each later one follows within 20 ms.
    /// </summary>
    private readonly ClickGuard clicks = new();

    /// <summary>Answers whether anything has happened.</summary>
    public bool Pump()
    {
        SDL_Event sdlEvent;
        bool any = false;
        while (SDL_PollEvent(&sdlEvent))
        {
            Handle(sdlEvent);
            any = true;
        }
        return any;
    }

    /// <summary>Sleeps until there is something to pump.</summary>
    public static void Await() => SDL_WaitEvent(null);

    /// <summary>
    /// Null means that the key does nothing here; typed letters arrive as text input instead. Keys
    /// that act once ignore the repeats of a held key, while deleting and moving the cursor go on
    /// with them.
    /// </summary>
    private static Key? KeyFor(SDL_KeyboardEvent press) => press.key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK when !press.repeat => Key.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER when !press.repeat => Key.Enter,
        SDL_Keycode.SDLK_F12 when !press.repeat => Key.F12,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Holds(press, SDL_Keymod.SDL_KMOD_SHIFT) ? Key.SelectLeft : Key.Left,
        SDL_Keycode.SDLK_RIGHT => Holds(press, SDL_Keymod.SDL_KMOD_SHIFT) ? Key.SelectRight : Key.Right,
        SDL_Keycode.SDLK_HOME => Holds(press, SDL_Keymod.SDL_KMOD_SHIFT) ? Key.SelectHome : Key.Home,
        SDL_Keycode.SDLK_END => Holds(press, SDL_Keymod.SDL_KMOD_SHIFT) ? Key.SelectEnd : Key.End,
        SDL_Keycode.SDLK_A when Holds(press, SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI) => Key.SelectAll,
        _ => null,
    };

    /// <summary>
    /// One of the modifiers is enough. SDL's shift, control and GUI masks each join a left and a
    /// right bit, so comparing for equality would demand both keys at once.
    /// </summary>
    private static bool Holds(SDL_KeyboardEvent press, SDL_Keymod modifiers) => (press.mod & modifiers) != 0;

    private void Handle(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                app.RequestQuit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                app.SetPaused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                app.SetPaused(false);
                break;
            // Noted from the window's events and not in Press, so that a change made through the
            // window manager is remembered like one made with F11.
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
                FullScreen.Remember(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                FullScreen.Remember(false);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when !sdlEvent.adevice.recording:
                sound?.UseNewDevice();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                app.SetFocused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                app.SetFocused(false);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                feed.Move(OnScreen(sdlEvent.motion.x, sdlEvent.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when sdlEvent.button.Button == SDLButton.SDL_BUTTON_LEFT:
                if (clicks.TryAccept(sdlEvent.button.timestamp))
                    feed.Press(OnScreen(sdlEvent.button.x, sdlEvent.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when sdlEvent.button.Button == SDLButton.SDL_BUTTON_LEFT:
                feed.Release(OnScreen(sdlEvent.button.x, sdlEvent.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                feed.Scroll(sdlEvent.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION:
                // SDL gives fingers as fractions of the window, so they skip OnScreen. A pinch
                // needs only the ratio of two distances: from 0.2 to 0.22 is a factor of 1.1, one
                // notch.
                fingers.Touch(sdlEvent.tfinger.fingerID, new Vector2(sdlEvent.tfinger.x, sdlEvent.tfinger.y));
                break;
            // A cancelled finger must go too, or it would stay in the count and spoil later
            // pinches, which need exactly two.
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                fingers.Lift(sdlEvent.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Press(sdlEvent.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                feed.Type(sdlEvent.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                feed.Compose(sdlEvent.edit.GetText() ?? "");
                break;
        }
    }

    private void Press(SDL_KeyboardEvent press)
    {
        // Without the check for repeats, holding F11 would flip the window back and forth.
        if (press.key == SDL_Keycode.SDLK_F11 && !press.repeat)
            window.ToggleFullScreen();
        else if (KeyFor(press) is { } key)
            feed.PressKey(key);
    }

    /// <summary>
    /// Turns the window's units, in which SDL reports the mouse, into the game's screen units. The
    /// matrix is worked out anew for each event because the window's size may have changed.
    /// </summary>
    private Vector2 OnScreen(float x, float y)
    {
        Matrix3x2.Invert(window.ScreenToWindow, out Matrix3x2 toScreen);
        return Vector2.Transform(new Vector2(x, y), toScreen);
    }
}
