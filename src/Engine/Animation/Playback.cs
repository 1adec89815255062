namespace Harborbite.Engine.Animation;

/// <summary>The running time of one clip: counts its plays and reports every event and every end of a play that it passes.</summary>
internal sealed class Playback(Action<ClipEvent> reachedEvent, Action<Clip> completed)
{
    private int playsLeft;
    private int nextEvent;
    private int changes;

    /// <summary>The clip, also after it has ended or was stopped.</summary>
    public Clip? Clip { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the present play.</summary>
    public float Time { get; private set; }

    /// <summary>The plays that have been completed and begun anew.</summary>
    public int Laps { get; private set; }

    /// <param name="playTimes">0 plays endlessly; a negative count plays as the clip says.</param>
    public void Start(Clip clip, int playTimes, float time)
    {
        Clip = clip;
        IsPlaying = true;
        Laps = 0;
        int timesAsStored = clip.Loop ? 0 : 1;
        playsLeft = playTimes >= 0 ? playTimes : timesAsStored;
        Seek(time);
    }

    /// <summary>Jumps to a time, past the events before it.</summary>
    public void Seek(float time)
    {
        if (Clip is not { } clip)
            return;

        changes++;
        Time = playsLeft == 0 && time > clip.Length ? time % clip.Length : Math.Clamp(time, 0, clip.Length);
        nextEvent = 0;
        while (nextEvent < clip.Events.Length && clip.Events[nextEvent].Time < Time)
            nextEvent++;
    }

    public void Stop()
    {
        changes++;
        IsPlaying = false;
    }

    public void Clear()
    {
        Stop();
        Clip = null;
        Time = 0;
    }

    public void Advance(float seconds)
    {
        if (!IsPlaying || Clip is not { } clip || seconds <= 0)
            return;

        // A listener may play something else or stop; the rest of the step then belongs to nobody.
        int changesBefore = changes;
        float time = Time + seconds * clip.Speed;
        while (IsPlaying && changes == changesBefore)
        {
            Time = Math.Min(time, clip.Length);
            if (nextEvent < clip.Events.Length && clip.Events[nextEvent].Time <= Time)
            {
                ClipEvent reached = clip.Events[nextEvent];
                nextEvent++;
                reachedEvent(reached);
            }
            else if (time >= clip.Length)
            {
                time -= clip.Length;
                EndPlay(clip);
            }
            else
            {
                return;
            }
        }
    }

    private void EndPlay(Clip clip)
    {
        bool isEndless = playsLeft == 0;
        if (!isEndless)
            playsLeft--;
        IsPlaying = isEndless || playsLeft > 0;
        if (IsPlaying)
        {
            Laps++;
            Time = 0;
            nextEvent = 0;
        }

        completed(clip);
    }
}
