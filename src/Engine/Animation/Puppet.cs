using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Animation;

/// <summary>Draws the parts of a layered drawing and moves them with its clips, one unit to a pixel of the drawing.</summary>
public sealed class Puppet : Graphic
{
    public const string DefaultSkin = "default";

    /// <summary>A play count: again and again.</summary>
    public const int Endless = 0;

    /// <summary>A play count: once, or endlessly if the clip is a loop.</summary>
    public const int AsStored = -1;

    private readonly Playback playback;
    private PuppetPoser? poser;
    private PuppetPainter? painter;

    public Puppet() => playback = new Playback(OnEvent, OnCompleted);

    /// <summary>Another rig ends the clip and stands at rest.</summary>
    public Rig? Rig
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field = value;
            playback.Clear();
            poser = value is null ? null : new PuppetPoser(value);
            painter = null;
        }
    }

    /// <summary>The clip that begins with the creation.</summary>
    [NamesClip]
    public string? AutoPlay { get; set; }

    /// <summary>A name that the rig does not have shows its own drawing.</summary>
    public string Skin
    {
        get;
        set
        {
            field = value;
            painter = null;
        }
    } = DefaultSkin;

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public float TimeScale { get; set; } = 1;

    /// <summary>Raised when a clip begins.</summary>
    public Signal Started { get; } = new();

    /// <summary>Raised when a clip gives way to another or is cleared.</summary>
    public Signal Ended { get; } = new();

    /// <summary>Raised at the end of every play, so in every round of a loop.</summary>
    public Signal Completed { get; } = new();

    public Signal<ClipEvent> EventReached { get; } = new();

    /// <summary>The clip that plays or was played last.</summary>
    public Clip? Current => playback.Clip;

    public bool IsPlaying => playback.IsPlaying;

    /// <summary>Seconds into the present play. Setting it passes over the events on the way.</summary>
    public float Position
    {
        get => playback.Time;
        set => playback.Seek(value);
    }

    /// <summary>Where the figure is at rest; a clip may reach beyond it.</summary>
    public Rect RestBounds => Rig?.Reach.Transform(FromDrawing(Rig) * Matrix3x2.CreateScale(1, -1)) ?? default;

    /// <summary>Always holds the pivot too, which is where a figure stands.</summary>
    public override Rect Bounds => Rig is null ? default : PartBounds();

    /// <summary>Asked in every frame of everybody who walks, so the parts are only looked at near the edge of the view.</summary>
    public override bool IsInView => (IsRunning && Node.View.Area.Contains(Node.Position)) || base.IsInView;

    /// <summary>A gesture is to be seen in full; standing and breathing goes on for ever.</summary>
    protected internal override bool IsLively => IsPlaying && Current is { Loop: false };

    protected override void Created()
    {
        if (AutoPlay is not null && Current is null && Play(AutoPlay))
            Advance(0);
    }

    protected override void Update(float seconds) => Advance(seconds * TimeScale);

    /// <summary>Replaces the clip. An unknown name changes nothing; no name means the last clip, or the first.</summary>
    /// <param name="playTimes">A count, <see cref="Endless"/> or <see cref="AsStored"/>.</param>
    /// <param name="fade">The seconds of the cross-fade, if they are not to be the rig's own.</param>
    public bool Play(string? name, int playTimes = AsStored, float? fade = null)
    {
        Clip? clip = string.IsNullOrEmpty(name) ? Current ?? Rig?.Clips.FirstOrDefault() : Rig?.Find(name);
        if (clip is null)
            return false;

        bool replaces = Current is not null;
        float fadeSeconds = fade ?? Rig!.Fade;
        poser!.Begin(clip, replaces ? fadeSeconds : 0);
        bool startsAnywhere = clip.Anywhere && playTimes <= Endless;
        playback.Start(clip, playTimes, startsAnywhere ? Rng.Cosmetic.Between(0, clip.Length) : 0);
        if (replaces)
            Ended.Raise();
        Started.Raise();
        return true;
    }

    /// <summary>Holds the clip where it is; with a name, only if it is that clip.</summary>
    public void Stop(string? name = null)
    {
        if (name is null || ReferenceEquals(Rig?.Find(name), Current))
            playback.Stop();
    }

    /// <summary>Drops the clip and goes back to the pose of the drawing.</summary>
    public void ToSetupPose()
    {
        bool hadClip = Current is not null;
        playback.Clear();
        poser?.Begin(null, 0);
        if (hadClip)
            Ended.Raise();
    }

    /// <summary>Moves on by this much clip time.</summary>
    public void Advance(float seconds)
    {
        poser?.Advance(seconds, IsPlaying);
        playback.Advance(seconds);
        poser?.MoveTo(Position);
    }

    /// <summary>The seconds of a clip; null for an unknown one.</summary>
    public float? Duration(string name) => Rig?.Find(name)?.Length;

    /// <summary>How a part stands now.</summary>
    public Pose PoseOf(string part) => poser!.Poses[Rig!.IndexOfPart(part)];

    public override bool Contains(Vector2 point) => RestBounds.Contains(point);

    protected internal override void Draw(in DrawContext context)
    {
        if (Rig is not null)
            GetPainter().Draw(context with { IsStill = false }, this, poser!.Poses, FromDrawing(Rig));
    }

    private Rect PartBounds() => GetPainter().Bounds(poser!.Poses, FromDrawing(Rig!) * Matrix3x2.CreateScale(1, -1));

    private PuppetPainter GetPainter()
    {
        if (painter is null)
        {
            Rig? skin = Rig!.Skins.TryGetValue(Skin, out string? path) ? Assets.Load<Rig>(path) : null;
            painter = new PuppetPainter(skin ?? Rig);
        }
        return painter;
    }

    private Matrix3x2 FromDrawing(Rig rig)
    {
        Vector2 mirror = new(FlipX ? -1 : 1, FlipY ? -1 : 1);
        return Matrix3x2.CreateTranslation(-rig.Origin) * Matrix3x2.CreateScale(mirror * rig.Scale);
    }

    private void OnEvent(ClipEvent reached)
    {
        EventReached.Raise(reached);
        reached.CallFrom(Node);
    }

    private void OnCompleted(Clip clip)
    {
        poser!.MoveTo(Position);
        Completed.Raise();
        if (!IsPlaying && ReferenceEquals(Current, clip) && clip.Next is { } next)
            Play(next);
    }
}
