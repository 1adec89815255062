using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>Draws the loaded scenes as a 16:9 picture in the middle of a surface, with bars where that has another shape.</summary>
public sealed class Renderer : IDisposable
{
    private static readonly Matrix3x2 turnYDown = Matrix3x2.CreateScale(1, -1);

    private readonly DrawList list = new();
    private readonly SKPaint paint = new();

    /// <summary>Draws the present frame onto a surface of this many pixels.</summary>
    public static void Draw(SKCanvas canvas, int width, int height) => Session.Get<Renderer>().DrawFrame(canvas, width, height);

    /// <summary>From the screen's coordinates to the pixels of a surface; its inverse brings the mouse onto the screen.</summary>
    public static Matrix3x2 ScreenToPixels(float width, float height) =>
        Matrix3x2.CreateTranslation(-View.ScreenSize / 2) * turnYDown
        * Matrix3x2.CreateScale(Math.Min(width / View.ScreenSize.X, height / View.ScreenSize.Y))
        * Matrix3x2.CreateTranslation(width / 2, height / 2);

    public void Dispose() => paint.Dispose();

    private static void SetMatrix(SKCanvas canvas, in Matrix3x2 m) => canvas.SetMatrix(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));

    private void DrawFrame(SKCanvas canvas, int width, int height)
    {
        Matrix3x2 toPixels = ScreenToPixels(width, height);
        canvas.Clear(SKColors.Black);
        canvas.Save();
        SetMatrix(canvas, turnYDown * toPixels);
        canvas.ClipRect(new Rect(Vector2.Zero, View.ScreenSize).ToSkia());
        list.Collect();
        for (int i = 0; i < list.Count; i++)
            DrawItem(canvas, list[i], toPixels);
        canvas.Restore();
    }

    private void DrawItem(SKCanvas canvas, DrawItem item, in Matrix3x2 screenToPixels)
    {
        if (item.Opacity * item.Graphic.Alpha <= 0)
            return;
        Matrix3x2 worldToPixels = View.Of(item.View).WorldToScreen * screenToPixels;
        int saved = canvas.Save();
        for (Clipping? clipping = item.Clipping; clipping is not null; clipping = clipping.Outer)
        {
            SetMatrix(canvas, turnYDown * clipping.Node.ToWorld * worldToPixels);
            canvas.ClipRect(clipping.Node.Rect.ToSkia());
        }
        Matrix3x2 matrix = turnYDown * item.Graphic.Node.ToWorld * worldToPixels;
        SetMatrix(canvas, matrix);
        paint.Reset();
        item.Graphic.Draw(new DrawContext(canvas, paint, item.Opacity, MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()))));
        canvas.RestoreToCount(saved);
    }
}
