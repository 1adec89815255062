using Harborbite.Engine.Templates;

namespace Harborbite.Events.FruitRun;

/// <summary>An arrow on a lane that lights up while the racer sprints over it.</summary>
public sealed class FruitRunFlashArrowCtr : Component
{
    [Child("Flash")] private readonly Node lit = null!;

    /// <summary>The racer of the lane.</summary>
    public FruitRunPlayerCtr Target { get; set; } = null!;

    protected override void Update(float seconds) =>
        lit.Active = Target.IsSprinting && Math.Abs(Target.Node.AnchoredPosition.X - Node.AnchoredPosition.X) < Node.Size.X / 2;
}
