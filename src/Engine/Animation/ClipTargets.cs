/*
 * Puts the sampled poses of a clip onto live objects and can undo them. The constructor finds the
 * objects once and records how each stands; a track's target number then indexes both the objects
 * and the pose buffer. Each showing starts from the rest poses, lets the clip change them, blends
 * them by weight and writes back only the channels that have tracks. Showing no clip therefore
 * returns what the last one moved to rest.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Animation;

/// <summary>The objects that a set of clips moves, and how they stood before. Only what a clip has tracks for is ever written.</summary>
internal sealed class ClipTargets
{
    private readonly Target?[] targets;
    private readonly Sprite?[] pictures;
    private readonly Pose[] poses;
    private Clip? shown;

    public ClipTargets(Node root, ClipSet set)
    {
        // A path that finds no object keeps its place as null, so that the track numbers still
        // fit; its tracks are sampled but not written.
        targets = [.. set.Paths.Select(path => root.Find(path) is { } node ? new Target(node) : null)];
        pictures = [.. set.Pictures.Select(Assets.Load<Sprite>)];
        poses = new Pose[targets.Length];
    }

    /// <summary>Shows a clip's pose. What only the clip before it moved goes back to rest.</summary>
    public void Show(Clip? clip, float time, float weight)
    {
        // Tracks add to position and multiply scale, so starting from the last shown pose would
        // pile up the movement frame by frame.
        for (int i = 0; i < targets.Length; i++)
            poses[i] = targets[i]?.UpdateRest() ?? default;
        clip?.Sample(time, poses);
        if (weight < 1)
            BlendWithRest(weight);

        Clip? before = shown;
        shown = clip;
        // The buffer already holds the new poses, so a channel that only the old clip had gets its
        // rest value here.
        if (!ReferenceEquals(before, clip))
            Write(before);
        Write(clip);
    }

    private void BlendWithRest(float weight)
    {
        // With rest X 10, a track value of 8 and weight 0.25, the pose has 18 and 12 is written.
        for (int i = 0; i < targets.Length; i++)
            poses[i] = Pose.Blend(targets[i]?.Rest ?? default, poses[i], weight);
    }

    private void Write(Clip? clip)
    {
        foreach (Track track in clip?.Tracks ?? [])
            targets[track.Target]?.Write(track.Channel, poses[track.Target], pictures);
    }

    private sealed class Target
    {
        private readonly Node node;
        private readonly Graphic? graphic;
        private readonly Sprite? ownSprite;
        private Vector2 placedAt;

        public Target(Node node)
        {
            this.node = node;
            graphic = node.Get<Graphic>();
            ownSprite = (graphic as Image)?.Sprite;
            placedAt = node.AnchoredPosition;
            Color color = graphic?.Color ?? Color.White;
            var tint = new Vector4(color.R, color.G, color.B, node.Opacity);
            Rest = new Pose { Position = placedAt, Angle = node.Rotation, Scale = node.Scale, Tint = tint, Shown = node.Active };
        }

        public Pose Rest { get; private set; }

        /// <summary>An object that somebody else has put elsewhere rests there from then on.</summary>
        public Pose UpdateRest()
        {
            // A position other than the last one written came from elsewhere. At rest X 10 a track
            // value of 5 writes 15; if somebody then sets 40, rest becomes 40 and the next write
            // is 45. Only position is followed like this.
            if (node.AnchoredPosition != placedAt)
            {
                placedAt = node.AnchoredPosition;
                Rest = Rest with { Position = placedAt };
            }
            return Rest;
        }

        public void Write(Channel channel, in Pose pose, Sprite?[] pictures)
        {
            if (node.IsDestroyed)
                return;
            switch (channel)
            {
                case Channel.X or Channel.Y:
                    placedAt = pose.Position;
                    node.AnchoredPosition = placedAt;
                    break;
                case Channel.Turn or Channel.Angle:
                    node.Rotation = pose.Angle;
                    break;
                case Channel.ScaleX or Channel.ScaleY or Channel.Mirror:
                    node.Scale = pose.SignedScale();
                    break;
                case Channel.Alpha:
                    node.Opacity = Math.Clamp(pose.Tint.W, 0, 1);
                    break;
                case Channel.Red or Channel.Green or Channel.Blue when graphic is not null:
                    // Alpha stays the graphic's own, because the Alpha channel goes to the node's
                    // opacity.
                    graphic.Color = new Color(pose.Tint.X, pose.Tint.Y, pose.Tint.Z, graphic.Alpha);
                    break;
                case Channel.Shown:
                    node.Active = pose.Shown;
                    break;
                case Channel.Picture when graphic is Image image:
                    image.Sprite = pose.Picture < 0 ? ownSprite : pictures[pose.Picture];
                    break;
            }
        }
    }
}
