namespace Harborbite.Engine.Drawing;

/// <summary>Looks at the world from its object's position. Only scenes that pan or zoom need one.</summary>
public sealed class Camera : Component
{
    private static readonly PerStart<List<Camera>> running = new(() => []);

    /// <summary>The camera that began to run last.</summary>
    public static Camera? Main => running.Value is [.., var last] ? last : null;

    /// <summary>Half the height of the view, in world units.</summary>
    public float HalfHeight { get; set; } = View.Interface.HalfHeight;

    /// <summary>The half height at which the view rests most. Pictures are made to be sharp, and copied unchanged, at this one.</summary>
    public float RestingHalfHeight { get; set; } = View.Interface.HalfHeight;

    public View View => new(Node.Position, HalfHeight);

    protected override void Activated() => running.Value.Add(this);

    protected override void Deactivated() => running.Value.Remove(this);
}
