namespace Harborbite.Engine.Animation;

/// <summary>Moves its object and those below it with keyframed clips. Each clip is also a state, which can lead to others.</summary>
public sealed class ClipPlayer : Component
{
    private readonly Playback playback;
    private readonly Dictionary<string, int> parameters = [];
    private readonly HashSet<string> triggers = [];
    private ClipTargets? targets;

    public ClipPlayer() => playback = new Playback(OnEvent, OnCompleted);

    public ClipSet? Clips
    {
        get;
        set
        {
            field = value;
            targets = null;
            playback.Clear();
        }
    }

    /// <summary>Begins with the first clip whenever the object is shown, unless another was asked for while it was hidden.</summary>
    public bool AutoPlay { get; set; } = true;

    public float Speed { get; set; } = 1;

    /// <summary>How much of the movement shows, from 0 to 1.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>Raised at the end of a clip, and of every round of a loop.</summary>
    public Signal Completed { get; } = new();

    /// <summary>The clip that plays or was played last.</summary>
    public Clip? Current => playback.Clip;

    public bool IsPlaying => playback.IsPlaying;

    /// <summary>The time played in lengths of the clip; it goes beyond 1 in a loop.</summary>
    public float NormalizedTime => Current is { } clip ? playback.Laps + playback.Time / clip.Length : 0;

    protected override void Activated()
    {
        if (AutoPlay && Current is null)
            Play();
    }

    protected override void Update(float seconds)
    {
        FollowSwitches();
        if (IsPlaying)
            Advance(seconds * Speed);
    }

    protected override void Deactivated()
    {
        // Being disabled only holds the clip; being hidden ends it.
        if (!Node.IsActiveInTree)
            playback.Clear();
    }

    /// <summary>Plays the first clip.</summary>
    public bool Play() => Clips is { Clips: [var first, ..] } && Play(first.Name);

    /// <summary>Plays a clip from a share of its length and shows that pose at once. An unknown name changes nothing.</summary>
    public bool Play(string name, float normalizedTime = 0)
    {
        if (Clips?.Find(name) is not { } clip)
            return false;
        float start = clip.Anywhere && normalizedTime == 0 ? Rng.Cosmetic.NextSingle() : normalizedTime;
        playback.Start(clip, Puppet.AsStored, start * clip.Length);
        Apply();
        return true;
    }

    /// <summary>Leaves the objects as they are now.</summary>
    public void Stop() => playback.Stop();

    /// <summary>Moves on by this much clip time and shows the pose at once.</summary>
    public void Advance(float seconds)
    {
        playback.Advance(seconds);
        Apply();
    }

    /// <summary>Puts the objects back, forgets the parameters, looks for the objects anew and begins again.</summary>
    public void Rebind()
    {
        targets?.Show(null, 0, Weight);
        targets = null;
        playback.Clear();
        parameters.Clear();
        triggers.Clear();
        if (AutoPlay)
            Play();
    }

    /// <summary>The seconds of a clip; 0 for an unknown one.</summary>
    public float Length(string name) => Clips?.Find(name)?.Length ?? 0;

    public int GetInteger(string name) => parameters.GetValueOrDefault(name);

    public void SetInteger(string name, int value) => parameters[name] = value;

    public void SetBool(string name, bool value) => SetInteger(name, value ? 1 : 0);

    /// <summary>Sets a parameter until a switch has answered it.</summary>
    public void SetTrigger(string name)
    {
        SetBool(name, true);
        triggers.Add(name);
    }

    private void FollowSwitches()
    {
        foreach (ClipSwitch clipSwitch in Current?.Switches ?? [])
        {
            if (GetInteger(clipSwitch.Parameter) != clipSwitch.Value)
                continue;
            if (triggers.Remove(clipSwitch.Parameter))
                SetBool(clipSwitch.Parameter, false);
            Play(clipSwitch.To);
            return;
        }
    }

    private void Apply()
    {
        if (Current is null || IsDestroyed)
            return;
        targets ??= new ClipTargets(Node, Clips!);
        targets.Show(Current, playback.Time, Weight);
    }

    private void OnEvent(ClipEvent reached)
    {
        Apply();
        reached.CallFrom(Node);
    }

    private void OnCompleted(Clip clip)
    {
        Apply();
        if (!IsPlaying && clip.Next is { } next)
            Play(next);
        Completed.Raise();
    }
}
