/*
 * Turns the poses of a rig's parts into matrices and tints, then measures or draws the sprites
 * that hang on those parts. Bounds and Draw both begin with PlaceParts, which refills the shared
 * transforms and tints arrays, and SpriteToShow then reads the tints, so that order must stay.
 * Both arrays go by part index, while sprites goes by piece index.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Rasters;
using Harborbite.Engine.Loading;
using SkiaSharp;

namespace Harborbite.Engine.Animation;

/// <summary>Puts the pieces of a rig where its posed parts are.</summary>
internal sealed class PuppetPainter(Rig rig)
{
    /// <summary>
    /// Runs parallel to the rig's pieces; a null entry is skipped when measuring and drawing.
    /// </summary>
    private readonly Sprite?[] sprites = [.. rig.Pieces.Select(piece => Assets.Load<Sprite>(piece.Sprite))];
    private readonly Matrix3x2[] transforms = new Matrix3x2[rig.Parts.Length];
    private readonly Vector4[] tints = new Vector4[rig.Parts.Length];

    /// <summary>The rectangle around all pieces that are shown.</summary>
    public Rect Bounds(ReadOnlySpan<Pose> poses, in Matrix3x2 fromDrawing)
    {
        PlaceParts(poses, fromDrawing);
        Rect all = default;
        for (int i = 0; i < sprites.Length; i++)
        {
            if (SpriteToShow(i, poses) is not { } sprite)
                continue;
            RigPiece piece = rig.Pieces[i];
            all = all.Union(new Rect(piece.TopLeft, piece.TopLeft + sprite.Size).Transform(transforms[piece.Part]));
        }
        return all;
    }

    public void Draw(in DrawContext context, Graphic look, ReadOnlySpan<Pose> poses, in Matrix3x2 fromDrawing)
    {
        SKCanvas canvas = context.Canvas;
        SKPaint paint = context.Paint;
        int saved = canvas.Save();
        float opacity = context.Opacity * look.Alpha;
        if (opacity < 1)
        {
            // Faded one by one, the pieces would show through each other.
            paint.ColorFilter = null;
            // The whole figure's opacity is applied once, through the layer; the pieces below
            // carry only their part's own alpha.
            paint.Color = Color.White.ToSkia(opacity);
            canvas.SaveLayer(look.Bounds.ToSkia(), paint);
        }

        PlaceParts(poses, fromDrawing);
        // SetMatrix replaces the matrix, so each piece starts again from this one instead of
        // piling onto the piece before.
        SKMatrix canvasMatrix = canvas.TotalMatrix;
        ColorFilters filters = Session.Get<ColorFilters>();
        for (int i = 0; i < sprites.Length; i++)
        {
            if (SpriteToShow(i, poses) is not { } sprite)
                continue;
            RigPiece piece = rig.Pieces[i];
            Matrix3x2 transform = transforms[piece.Part];
            Vector4 tint = tints[piece.Part];
            // Matrix3x2 multiplies row vectors and SKMatrix column vectors, hence M21 stands
            // before M12 here.
            canvas.SetMatrix(canvasMatrix.PreConcat(new SKMatrix(
                transform.M11, transform.M21, transform.M31, transform.M12, transform.M22, transform.M32, 0, 0, 1)));
            paint.Color = Color.White.ToSkia(tint.W);
            paint.ColorFilter = filters.For(look.Color * new Color(tint.X, tint.Y, tint.Z), look.Grey, look.Highlight);
            sprite.Draw(context, SKRect.Create(piece.TopLeft.X, piece.TopLeft.Y, sprite.Size.X, sprite.Size.Y));
        }
        // Takes off the fade layer too, if there is one, which blends it onto the canvas.
        canvas.RestoreToCount(saved);
    }

    private Sprite? SpriteToShow(int index, ReadOnlySpan<Pose> poses)
    {
        RigPiece piece = rig.Pieces[index];
        bool isPartVisible = tints[piece.Part].W > 0;
        bool isPictureShown = piece.Picture < 0 || piece.Picture == poses[piece.Part].Picture;
        return isPartVisible && isPictureShown ? sprites[index] : null;
    }

    private void PlaceParts(ReadOnlySpan<Pose> poses, in Matrix3x2 fromDrawing)
    {
        for (int i = 0; i < transforms.Length; i++)
        {
            RigPart part = rig.Parts[i];
            Pose pose = poses[i];
            // Scales and turns about the joint before moving. Poses count y upwards and the
            // drawing downwards, so position (3, 5) becomes a shift of (3, -5), and the angle
            // changes its sign too.
            Matrix3x2 local = Matrix3x2.CreateScale(pose.SignedScale(), part.Joint)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(-pose.Angle), part.Joint)
                * Matrix3x2.CreateTranslation(pose.Position.X, -pose.Position.Y);
            bool hasParent = part.Parent >= 0;
            // Relies on parents coming before their children; otherwise this would read the matrix
            // of an earlier call.
            Matrix3x2 parentTransform = hasParent ? transforms[part.Parent] : fromDrawing;
            Vector4 parentTint = hasParent ? tints[part.Parent] : Vector4.One;
            transforms[i] = local * parentTransform;
            // Tints multiply down the tree: alpha 0.5 under a parent of 0.5 gives 0.25. A hidden
            // part's zero therefore hides its descendants as well.
            tints[i] = pose.Shown ? pose.Tint * parentTint : Vector4.Zero;
        }
    }
}
