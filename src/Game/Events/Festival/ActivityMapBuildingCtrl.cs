using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Save;

namespace Harborbite.Events.Festival;

/// <summary>A building of the festival's map. It sleeps under the snow until its level is passed, and then comes alive.</summary>
public sealed class ActivityMapBuildingCtrl : Component
{
    private const string Idle = "idle", LockedIdle = "lockedidle", Work = "work";

    [Child("animation")]
    private readonly Puppet figure = null!;

    /// <summary>The level of the main path that wakes it.</summary>
    public int LimitLevel { get; set; }

    public Rect Outline => figure.RestBounds.Transform(figure.Node.ToWorld);

    protected override void Start()
    {
        int passed = PlayerRuntimeData.LastPassedMaxActivityLevelByWorld();
        if (passed < LimitLevel)
            figure.Play(LockedIdle);
        else if (passed > ActivityMapDataHandle.GetActMaxMainLevel() && ActivityMapDataHandle.CheckIsFirstAffectedLevels(LimitLevel))
            figure.Play(Work);
        else
            figure.Play(Idle);
    }
}
