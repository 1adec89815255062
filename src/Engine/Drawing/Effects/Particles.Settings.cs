namespace Harborbite.Engine.Drawing.Effects;

// What a template says about an effect. Lengths are in the object's own units, angles in degrees counter-clockwise from the right.
public sealed partial class Particles
{
    public Sprite? Sprite { get; set; }

    /// <summary>Adds its light to what lies behind, in place of covering it.</summary>
    public bool Glows { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles for each unit that the object travels.</summary>
    public float RateOverDistance { get; set; }

    public Burst[] Bursts { get; set; } = [];

    /// <summary>The seconds of one round of sending out.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Switched off while it plays, it lets the present round end.</summary>
    public bool Loop { get; set; }

    /// <summary>A loop begins as if it had been playing for a while.</summary>
    public bool Prewarm { get; set; }

    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>Destroys the object once this effect and all below it have played out, or were hidden.</summary>
    public bool DestroysWhenDone { get; set; }

    /// <summary>Particles stay where they are in the world when the object moves on.</summary>
    public bool StaysBehind { get; set; }

    public float SimulationSpeed { get; set; } = 1;

    public int MaxCount { get; set; } = 300;

    /// <summary>The width and height of the box around the object in which particles are born.</summary>
    public Vector2 Area { get; set; }

    public float Direction { get; set; } = 90;

    /// <summary>The whole opening around <see cref="Direction"/>.</summary>
    public float Cone { get; set; } = 360;

    public Spread Life { get; set; } = 1;

    public Spread Speed { get; set; }

    /// <summary>The width of a particle.</summary>
    public Spread Size { get; set; } = 32;

    /// <summary>The angle at birth.</summary>
    public Spread Turn { get; set; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>Degrees a second by which a particle tumbles over, as a falling scrap of paper does.</summary>
    public Spread Tumble { get; set; }

    /// <summary>The speed gained in a second.</summary>
    public Vector2 Gravity { get; set; }

    /// <summary>How strongly the air brakes: at 1 about a third of the speed is left after a second.</summary>
    public float Drag { get; set; }

    /// <summary>Each particle takes one of these.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>Multiplies a particle's colour; spaced evenly from birth to end.</summary>
    public Color[] ColorOverLife { get; set; } = [];

    /// <summary>Multiplies a particle's size; spaced evenly from birth to end.</summary>
    public float[] SizeOverLife { get; set; } = [];
}
