using Harborbite.ConfigureTable;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Tutorial;

/// <summary>Where the tutorial stands in this start of the game. <see cref="BeginnerGuideManager"/> shows it to the others.</summary>
internal sealed class GuideState
{
    public bool IsSwitchedOff, Inited, IsTutorialOpening, IsForceLock, IsClickTrue, IsSpecial, IsSkipDelayFindTarget;

    /// <summary>The map's camera follows an object for the step, until the tutorial ends.</summary>
    public bool HoldsCamera;

    public int CurrentID, NextID, CurrentTextParam;
    public TmTouchData? TouchData;
    public ForcedChains Forced = new();
    public Candidates Optional = new(TutorialType.Optional);
    public Candidates Activity = new(TutorialType.Activate);
    public List<Node> Targets = [];
    public Node? OtherHighLightGo, NextHighLightGo;
    public Action? Completed, TutorialEndCb;
    public readonly Highlights Highlights = new();

    public static GuideState Now => Session.Get<GuideState>();

    /// <summary>The first of the <see cref="Targets"/>; most steps have just one.</summary>
    public Node? Target
    {
        get => Targets.FirstOrDefault().Alive();
        set => Targets = value is null ? [] : [value];
    }
}
