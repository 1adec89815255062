using Harborbite.Core.Sound;

namespace Harborbite.Retention.Season;

/// <summary>A treasure of the season. While it is the next to be had, it stands in the dialog and is heard now and then.</summary>
public sealed class SeasonTreasure : Component
{
    private const float MinRestSeconds = 3;
    private const float MaxRestSeconds = 6;

    /// <summary>0 for a silent one.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    protected override void Activated()
    {
        if (Sound > 0)
            Run(CallOut());
    }

    private IEnumerator<Wait> CallOut()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Cosmetic.Between(MinRestSeconds, MaxRestSeconds));
            VoiceManager.PlaySound(Sound);
        }
    }
}
