namespace Harborbite.Events;

/// <summary>The ranked event in which won levels earn golden hats.</summary>
[NotYet]
public sealed class GoldenHatActivity : Singleton<GoldenHatActivity>
{
    public int LevelPlayedCount => 0;

    public EventActivityStatus GetActivityStatus() => EventActivityStatus.None;
}
