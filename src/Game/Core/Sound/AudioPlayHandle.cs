using Harborbite.Engine.Audio;

namespace Harborbite.Core.Sound;

/// <summary>Plays its object's source again and again, as ambience.</summary>
public sealed class AudioPlayHandle : Component
{
    private const float FirstSeconds = 1;
    private const float IntervalSeconds = 4;

    public void PlaySound() => Node.Require<SoundSource>().PlayIfSoundsAreOn();

    protected override void Start() => Every(FirstSeconds, IntervalSeconds, PlaySound);
}
