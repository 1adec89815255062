namespace Harborbite.Engine.Drawing;

/// <summary>The two ways of looking at the tree. The interface is drawn over the world.</summary>
public enum ViewKind
{
    World,
    Interface,
}

/// <summary>
/// The part of the world that fills the screen. The screen is 1920 x 1080 from the lower left, whatever the window's size.
/// </summary>
public readonly record struct View(Vector2 Center, float HalfHeight)
{
    /// <summary>Canvas units in one world unit.</summary>
    public const float PixelsPerUnit = 100;

    public static Vector2 ScreenSize => new(1920, 1080);

    public static Rect Screen => new(Vector2.Zero, ScreenSize);

    /// <summary>The interface's view never moves, and shows one canvas unit as one unit of the screen.</summary>
    public static View Interface => new(Vector2.Zero, ScreenSize.Y / 2 / PixelsPerUnit);

    /// <summary>The main camera's view. A scene without one is seen through the interface's, and sorted together with it.</summary>
    public static View World => Camera.Main?.View ?? Interface;

    public Rect Area => Rect.Around(Center, ScreenSize / Zoom);

    public Matrix3x2 WorldToScreen =>
        Matrix3x2.CreateTranslation(-Center) * Matrix3x2.CreateScale(Zoom) * Matrix3x2.CreateTranslation(ScreenSize / 2);

    private float Zoom => ScreenSize.Y / 2 / HalfHeight;

    public static View Of(ViewKind kind) => kind == ViewKind.World ? World : Interface;

    public Vector2 ToScreen(Vector2 world) => (world - Center) * Zoom + ScreenSize / 2;

    public Vector2 FromScreen(Vector2 screen) => (screen - ScreenSize / 2) / Zoom + Center;
}
