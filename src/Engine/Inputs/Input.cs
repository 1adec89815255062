namespace Harborbite.Engine.Inputs;

/// <summary>This frame's input. The pointer is the mouse or the first finger, in the screen's coordinates.</summary>
public static class Input
{
    private static readonly PerStart<bool> isLocked = new();

    /// <summary>While this is set, no control answers the pointer.</summary>
    public static ref bool IsLocked => ref isLocked.Value;

    /// <summary>The host puts what happens in here; the game sees it from the next frame on.</summary>
    public static InputFeed Feed => Session.Get<InputFeed>();

    public static Vector2 Pointer => Feed.Pointer;

    public static bool IsPressed => Feed.IsPressed;

    /// <summary>A touch began in this frame.</summary>
    public static bool WentDown => Feed.WentDown;

    /// <summary>A touch ended in this frame.</summary>
    public static bool WentUp => Feed.WentUp;

    /// <summary>The touches of this frame, also one that has just ended.</summary>
    public static int TouchCount => Math.Max(Feed.Fingers, IsPressed || WentUp ? 1 : 0);

    /// <summary>The pointer is a finger on the screen, not the mouse.</summary>
    public static bool IsByFinger => Feed.Fingers > 0;

    /// <summary>Notches of the wheel in this frame; positive is away from the player, which zooms in.</summary>
    public static float Wheel => Feed.Wheel;

    /// <summary>Somebody has moved the pointer, or done anything else, in this frame.</summary>
    public static bool WasUsed => Feed.WasUsed;

    /// <summary>The text typed in this frame.</summary>
    public static string Typed => Feed.Typed;

    /// <summary>What the player is still composing, as for Chinese, Japanese and Korean.</summary>
    public static string Composition => Feed.Composition;

    /// <summary>Where on the screen text is being edited, for the host to switch typing on; null if nowhere.</summary>
    public static Rect? EditedArea
    {
        get => Feed.EditedArea;
        set => Feed.EditedArea = value;
    }

    public static bool WasPressed(Key key) => Feed.Keys.Contains(key);

    internal static void BeginFrame() => Feed.BeginFrame();
}
