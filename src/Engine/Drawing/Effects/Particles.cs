/*
 * Simulates small particles in the object's own units and draws each as one sprite. Begin opens a
 * round of sending out and End closes it. In between, AfterUpdate first warms a fresh loop, then
 * measures how far the object has moved, then advances. An advance sends out new particles before
 * it ages, moves and removes them, and it renews the bounds. Draw changes no particle: it works
 * out size, angle and colour from the age alone.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborbite.Engine.Drawing.Effects;

/// <summary>Sends out, moves and draws many small copies of a sprite: sparks, steam, confetti.</summary>
public sealed partial class Particles : Graphic
{
    private const float PrewarmStep = 1 / 30f;

    /// <summary>A speed in the object's own units; steam and twinkles are slower.</summary>
    private const float QuickParticles = 240;

    /// <summary>
    /// The particles are structs, changed in place through a span over the list, so nothing may be
    /// added or removed while such a loop runs.
    /// </summary>
    private readonly List<Particle> particles = [];
    /// <summary>
    /// Null when there is no earlier frame to compare with, so a move made while the effect was at
    /// rest does not count as distance travelled.
    /// </summary>
    private Matrix3x2? lastToWorld;
    private Rect bounds;
    private float roundSeconds;
    private float unsent;
    private bool needsWarming;
    /// <summary>
    /// Keeps DestroysWhenDone from destroying an object whose effect has not begun yet.
    /// </summary>
    private bool hasPlayed;

    public bool IsEmitting { get; private set; }

    /// <summary>Still sending out, or some particles are still alive.</summary>
    public bool IsPlaying => IsEmitting || particles.Count > 0;

    public int Count => particles.Count;

    public override Rect Bounds => bounds;

    /// <summary>
    /// Judged by the settings, not by real velocities: a Speed.Max of 200 at a SimulationSpeed of
    /// 1.5 gives 300 and counts as quick, while speed gained from gravity does not count.
    /// </summary>
    protected internal override bool IsLively => IsPlaying && Speed.Max * SimulationSpeed > QuickParticles;

    /// <summary>
    /// Hit tests ask this, so taps pass through to what lies behind.
    /// </summary>
    public override bool Contains(Vector2 point) => false;

    /// <summary>Begins a new round; particles that are alive go on.</summary>
    public void Play(bool withChildren = true)
    {
        if (withChildren)
            Node.AllBelow<Particles>(includeHidden: true).ForEach(effect => effect.Begin());
        else
            Begin();
    }

    /// <summary>Sends out no more. The particles that are alive play out, unless they are cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        foreach (Particles effect in withChildren ? Node.AllBelow<Particles>(includeHidden: true) : [this])
            effect.End(clear);
    }

    protected override void Activated()
    {
        if (PlaysWhenShown)
            Begin();
    }

    protected override void Deactivated()
    {
        // With the particles gone IsPlaying is false, so the next Begin starts from rest: it
        // forgets the old place and may warm again.
        End(clear: true);

        // What it marked was a moment ago when its object is shown again.
        if (DestroysWhenDone && hasPlayed && Node.IsAlive() && !Node.IsActiveInTree)
            Node.Destroy();
    }

    // After the tweens, so that the object is where it will be drawn.
    protected override void AfterUpdate()
    {
        if (IsPlaying)
        {
            Warm();
            // Must come before Advance: particles born in this frame are already placed in present
            // coordinates and must not be shifted.
            Vector2 cameFrom = FollowObject();
            Advance(Time.Delta * SimulationSpeed, cameFrom);
        }
        else if (DestroysWhenDone && hasPlayed && !IsPlayingBelow(Node))
        {
            Node.Destroy();
        }
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (Sprite is null)
            return;
        SKCanvas canvas = context.Canvas;
        SKMatrix canvasMatrix = canvas.TotalMatrix;
        // Half of a sprite one unit wide, which the matrix below scales up. A 64 x 32 sprite gives
        // 0.5 and 0.25, so a width of 40 draws 40 x 20.
        var half = new SKSize(0.5f, 0.5f * Sprite.Size.Y / Sprite.Size.X);
        context.Paint.BlendMode = Glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        foreach (ref Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            float share = particle.Age / particle.Life;
            float width = particle.Size * Ramp.At(SizeOverLife, share);
            // Tumbling squeezes the height: at a quarter turn it is 0, and beyond that it is
            // negative, which shows the sprite mirrored.
            float height = width * MathF.Cos(particle.Tumble * particle.Age);
            (float sin, float cos) = MathF.SinCos(particle.Turn + particle.Spin * particle.Age);
            // The canvas has y down and the particles y up, hence the negated place and sine; a
            // positive turn still looks counter-clockwise.
            var placed = new SKMatrix(cos * width, sin * height, particle.Place.X, -sin * width, cos * height, -particle.Place.Y, 0, 0, 1);
            canvas.SetMatrix(canvasMatrix.PreConcat(placed));
            context.Tint(Color * particle.Color * Ramp.At(ColorOverLife, share), Grey, Highlight);
            Sprite.Draw(context with { IsStill = false }, new SKRect(-half.Width, -half.Height, half.Width, half.Height));
        }
    }

    private static bool IsPlayingBelow(Node node)
    {
        for (int i = 0; i < node.Children.Count; i++)
        {
            Node child = node.Children[i];
            // Hidden children are skipped with all below them, so they do not hold up the
            // destruction.
            if (child.Active && (child.Get<Particles>() is { IsPlaying: true } || IsPlayingBelow(child)))
                return true;
        }
        return false;
    }

    private void Begin()
    {
        // Read before IsEmitting is set, which would make IsPlaying true. An effect restarted
        // while it plays is not warmed again.
        needsWarming = !IsPlaying;
        if (!IsPlaying)
            lastToWorld = null;
        IsEmitting = true;
        hasPlayed = true;
        roundSeconds = 0;
        unsent = 0;
    }

    private void End(bool clear)
    {
        IsEmitting = false;
        if (clear)
            particles.Clear();
    }

    /// <summary>Put off until the first frame, so that whoever shows the effect can still switch <see cref="Prewarm"/>.</summary>
    private void Warm()
    {
        if (needsWarming && Prewarm && Loop)
        {
            // Going ahead by the longest life fills the loop with particles of all ages; a
            // Life.Max of 2 takes about 60 steps.
            for (float secondsLeft = Life.Max; secondsLeft > 0; secondsLeft -= PrewarmStep)
                Advance(PrewarmStep, Vector2.Zero);
        }
        needsWarming = false;
    }

    /// <summary>Where the object was a frame ago, in its present coordinates. Particles that stay behind are taken there too.</summary>
    private Vector2 FollowObject()
    {
        Matrix3x2? before = lastToWorld;
        lastToWorld = Node.ToWorld;
        if (before is null || before == lastToWorld || !Matrix3x2.Invert(Node.ToWorld, out Matrix3x2 fromWorld))
            return Vector2.Zero;
        // Leads from the old own coordinates through the world to the present ones. After a move
        // of 10 to the right the translation is -10, where the old origin now lies.
        Matrix3x2 shift = before.Value * fromWorld;
        if (StaysBehind)
        {
            foreach (ref Particle particle in CollectionsMarshal.AsSpan(particles))
                particle.Place = Vector2.Transform(particle.Place, shift);
        }
        return shift.Translation;
    }

    private void Advance(float seconds, Vector2 cameFrom)
    {
        if (IsEmitting)
            Emit(seconds, cameFrom);
        // Exponential, so that drag does not depend on the frame rate: two half seconds at a Drag
        // of 1 leave 0.61 x 0.61, the same 0.37 as one whole second.
        float braking = MathF.Exp(-Drag * seconds);
        Vector2 min = Vector2.Zero;
        Vector2 max = Vector2.Zero;
        foreach (ref Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            particle.Age += seconds;
            particle.Velocity = (particle.Velocity + Gravity * seconds) * braking;
            particle.Place += particle.Velocity * seconds;
            // The full size, not half, leaves room for the corners of a turned square, which reach
            // 0.71 of it.
            var reach = new Vector2(particle.Size * Ramp.At(SizeOverLife, particle.Age / particle.Life));
            min = Vector2.Min(min, particle.Place - reach);
            max = Vector2.Max(max, particle.Place + reach);
        }
        particles.RemoveAll(static particle => particle.Age >= particle.Life);
        bounds = new Rect(min, max);
    }

    private void Emit(float seconds, Vector2 cameFrom)
    {
        // Fractions carry over: at 1.5 a step, one particle goes out and then two. What MaxCount
        // turns away is dropped, not saved up.
        unsent += Rate * seconds + RateOverDistance * cameFrom.Length();
        int due = (int)unsent;
        unsent -= due;

        // Spread along the way, so that a fast object leaves a line and not clumps.
        for (int i = 0; i < Math.Min(due, MaxCount); i++)
            Spawn(StaysBehind ? cameFrom * i / due : Vector2.Zero);

        SpawnBursts(roundSeconds, roundSeconds + seconds);
        roundSeconds += seconds;
        if (roundSeconds < Duration)
            return;
        IsEmitting = Loop;
        // The overshoot belongs to the next round: with a Duration of 1, a step that ends at 1.03
        // goes on from 0.03, and bursts due before that are sent at once. The check keeps a
        // Duration of 0 from giving NaN.
        roundSeconds = Duration > 0 ? roundSeconds % Duration : 0;
        if (Loop)
            SpawnBursts(0, roundSeconds);
    }

    private void SpawnBursts(float from, float until)
    {
        foreach (Burst burst in Bursts)
        {
            // The end is left out because the next step starts there; otherwise a burst on the
            // border would come twice.
            bool isDue = burst.At >= from && burst.At < until;
            if (!isDue)
                continue;
            for (int i = 0; i < burst.Count; i++)
                Spawn(Vector2.Zero);
        }
    }

    private void Spawn(Vector2 around)
    {
        if (particles.Count >= MaxCount)
            return;
        Random chance = Rng.Cosmetic;
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(Direction + Cone * chance.Between(-0.5f, 0.5f)));
        // Life is kept above 0 because ages are divided by it. Angles become radians here, as Draw
        // expects.
        particles.Add(new Particle
        {
            Place = around + Area * new Vector2(chance.Between(-0.5f, 0.5f), chance.Between(-0.5f, 0.5f)),
            Velocity = new Vector2(cos, sin) * Speed.Pick(chance),
            Life = Math.Max(float.Epsilon, Life.Pick(chance)),
            Size = Size.Pick(chance),
            Turn = float.DegreesToRadians(Turn.Pick(chance)),
            Spin = float.DegreesToRadians(Spin.Pick(chance)),
            Tumble = float.DegreesToRadians(Tumble.Pick(chance)),
            Color = Colors.Length == 0 ? Color.White : Colors[chance.Next(Colors.Length)],
        });
    }

    private struct Particle
    {
        public Vector2 Place;
        public Vector2 Velocity;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Spin;
        public float Tumble;
        public Color Color;
    }
}
