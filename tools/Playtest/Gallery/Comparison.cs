using System.Collections.Concurrent;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery;

public enum Change
{
    Differs,
    New,
    Gone,
}

/// <summary>Holds a gallery against an older one, pixel for pixel.</summary>
public sealed class Comparison(string folder, string olderFolder)
{
    private const int Gap = 16;
    private const int FrameWidth = 4;

    /// <summary>Where each pair that differs is written: the older picture on the left, and a frame around what has changed.</summary>
    public string PairsFolder { get; } = Path.Combine(folder, "changes");

    /// <param name="taken">The files of the new gallery.</param>
    /// <param name="wasDue">Whether the new gallery would have had a file of the older one, had nothing changed.</param>
    public List<(string File, Change Change)> Changes(IReadOnlyList<string> taken, Func<string, bool> wasDue)
    {
        if (Directory.Exists(PairsFolder))
            Directory.Delete(PairsFolder, recursive: true);
        var older = Directory.GetFiles(olderFolder, "*.png").Select(path => Path.GetFileName(path)).ToList();
        var different = new ConcurrentBag<string>();
        Parallel.ForEach(taken.Intersect(older), file =>
        {
            if (TryWritePair(file))
                different.Add(file);
        });
        return
        [
            .. different.Order().Select(file => (file, Change.Differs)),
            .. taken.Except(older).Order().Select(file => (file, Change.New)),
            .. older.Except(taken).Where(wasDue).Order().Select(file => (file, Change.Gone)),
        ];
    }

    /// <summary>Writes both pictures side by side, unless they are alike.</summary>
    private bool TryWritePair(string file)
    {
        byte[] before = File.ReadAllBytes(Path.Combine(olderFolder, file));
        byte[] after = File.ReadAllBytes(Path.Combine(folder, file));
        if (before.AsSpan().SequenceEqual(after))
            return false;

        using SKBitmap left = SKBitmap.Decode(before) ?? new SKBitmap(1, 1);
        using SKBitmap right = SKBitmap.Decode(after);
        SKRectI changed = ChangedArea(left, right);
        if (changed.IsEmpty)
            return false;

        using var pair = new SKBitmap(left.Width + Gap + right.Width, Math.Max(left.Height, right.Height));
        using var canvas = new SKCanvas(pair);
        canvas.Clear(SKColors.White);
        DrawFramed(canvas, left, changed);
        canvas.Translate(left.Width + Gap, 0);
        DrawFramed(canvas, right, changed);
        Snapshot.Save(pair, Path.Combine(PairsFolder, file));
        return true;
    }

    private static SKRectI ChangedArea(SKBitmap before, SKBitmap after)
    {
        if (before.Info.Size != after.Info.Size)
            return after.Info.Rect;
        ReadOnlySpan<uint> older = Snapshot.PixelsOf(before);
        ReadOnlySpan<uint> newer = Snapshot.PixelsOf(after);
        int left = after.Width;
        int top = after.Height;
        int right = 0;
        int bottom = 0;
        for (int i = 0; i < newer.Length; i++)
        {
            if (older[i] == newer[i])
                continue;
            (int y, int x) = Math.DivRem(i, after.Width);
            left = Math.Min(left, x);
            top = Math.Min(top, y);
            right = Math.Max(right, x + 1);
            bottom = y + 1;
        }
        return right == 0 ? SKRectI.Empty : new SKRectI(left, top, right, bottom);
    }

    private static void DrawFramed(SKCanvas canvas, SKBitmap picture, SKRectI area)
    {
        using SKImage image = SKImage.FromBitmap(picture);
        using var frame = new SKPaint { Color = SKColors.Magenta, IsStroke = true, StrokeWidth = FrameWidth };
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        canvas.DrawRect(SKRect.Inflate(area, FrameWidth, FrameWidth), frame);
    }
}
