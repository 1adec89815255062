namespace Harborbite.Engine.Drawing;

/// <summary>Makes its object a sheet of 1920 x 1080 canvas units that covers the screen, seen through the interface's view.</summary>
public sealed class Canvas : Component
{
    protected override void Attached()
    {
        Node.Size = View.ScreenSize;
        Node.Scale = new Vector2(1 / View.PixelsPerUnit);
        Node.SeenIn ??= ViewKind.Interface;
    }
}
