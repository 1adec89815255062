using Harborbite.Engine.Animation;

namespace Harborbite.UI.Figures;

/// <summary>The chain player: plays separate armatures one after another, each beginning shortly before the last has ended.</summary>
public class DragonBonesMultiAnimHandle : Component
{
    /// <summary>The step that is not shown together with the one before it.</summary>
    private const int StepWithoutOverlap = 3;

    /// <summary>For each step, the seconds before its end at which the next begins.</summary>
    private static readonly IReadOnlyList<float> cuts = [1, 1, 0.66f, 0.2f];

    private bool isInited;
    private Action<int>? animChangeCallback;
    private Node? previous;
    private float previousSecondsLeft;

    public bool AutoPlay { get; set; }

    /// <summary>The clip of each step.</summary>
    public string[] AnimNames { get; set; } = [];

    /// <summary>The loader of each step, each on an object of its own.</summary>
    public DBAnimLoadHandle[] SkeletonAnimations { get; set; } = [];

    public int AnimIndex { get; private set; }

    protected override void Start()
    {
        InitCheck();
        if (AutoPlay)
            BeginAutoPlayAnim();
    }

    public int GetAnimCount() => SkeletonAnimations.Length;

    /// <summary>The callback gets the index of each step as that hands over, and is dropped after the last.</summary>
    public void SetAnimChangeCallback(Action<int>? cb) => animChangeCallback = cb;

    /// <summary>Plays the chain from the present step on.</summary>
    public void BeginAutoPlayAnim()
    {
        InitCheck();
        StopRoutines();
        Run(PlayChain());
    }

    public void InitCheck()
    {
        if (isInited)
            return;
        isInited = true;
        foreach (DBAnimLoadHandle loader in SkeletonAnimations)
            loader.Node.Active = false;
    }

    private IEnumerator<Wait> PlayChain()
    {
        while (AnimIndex < AnimNames.Length)
        {
            HidePrevious();
            float stepSeconds = BeginStep();
            yield return Wait.Seconds(stepSeconds);
            animChangeCallback?.Invoke(AnimIndex);
            AnimIndex++;
        }
        animChangeCallback = null;
    }

    private void HidePrevious()
    {
        // A chain that is begun again in the middle of a step would hide that very step.
        if (previous is not { } before || before == SkeletonAnimations[AnimIndex].Node)
            return;
        if (AnimIndex == StepWithoutOverlap)
            before.Active = false;
        else
            this.CallWhileShown(previousSecondsLeft, () => before.Active = false);
    }

    /// <returns>The seconds until the step hands over.</returns>
    private float BeginStep()
    {
        DBAnimLoadHandle loader = SkeletonAnimations[AnimIndex];
        previous = loader.Node;
        loader.Node.Active = true;
        loader.InitAnim();
        if (loader.dBAnimation?.Rig?.Find(AnimNames[AnimIndex]) is not { } clip)
        {
            previousSecondsLeft = 0;
            return 0;
        }

        loader.dBAnimation.Play(clip.Name, Puppet.AsStored);
        float wait = clip.Length / clip.Speed - cuts.ElementAtOrDefault(AnimIndex);
        previousSecondsLeft = clip.Length - wait;
        return wait;
    }
}
