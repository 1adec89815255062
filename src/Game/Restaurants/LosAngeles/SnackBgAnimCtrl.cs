using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The skaters behind the snack bar: after their opening they go round and round, also while the level is paused.</summary>
public sealed class SnackBgAnimCtrl : Component
{
    private const string LoopClip = "hanbaoxunhuan";

    /// <summary>The seconds that the opening takes.</summary>
    public float startLength { get; set; } = 12.5f;

    [Child("Armature")] private readonly ClipPlayer bgArmature = null!;

    protected override void Start() => After(startLength, () => bgArmature.Play(LoopClip));
}
