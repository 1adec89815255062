using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.UI.Figures;

namespace Harborbite.City.Buildings;

/// <summary>The outline within which a building takes clicks.</summary>
public sealed class BuildPolColliderPress : HitArea;

/// <summary>Plays a building's puppet by the numbers of its clips, without fades.</summary>
public sealed class CityBuildingSpineAnimHandle : DragonBonesAnimHandle
{
    [Child]
    private readonly Puppet skeAnimation = null!;

    protected override void Created() => AnimNames = [.. skeAnimation.Rig?.Clips.Select(clip => clip.Name) ?? []];

    public override void SwitchAnimation(int idx, bool isFadeIn = false, float fadeDuration = 0, int playTimes = Puppet.AsStored)
    {
        base.SwitchAnimation(idx, isFadeIn: false, 0, playTimes);
        ActiveMeshRenderer();
        skeAnimation.Advance(0.01f);
    }

    public void StopAnim() => skeAnimation.ToSetupPose();

    public void ActiveMeshRenderer() => skeAnimation.Enabled = true;
}

/// <summary>A salvo of fireworks over an open building every few seconds, heard only while it is seen.</summary>
public sealed class BuildingFireworks : Component
{
    private const float Interval = 5.8f;
    private const float SalvoSeconds = 2.15f;

    [Child]
    private readonly SoundSource sound = null!;

    private List<Particles> bursts = [];

    protected override void Created()
    {
        bursts = Node.AllBelow<Particles>();
        Every(0.2f, Interval, Fire);
        Every(0.2f + SalvoSeconds, Interval, () => bursts.ForEach(static burst => burst.Loop = false));
    }

    private void Fire()
    {
        foreach (Particles burst in bursts)
        {
            burst.Loop = true;
            burst.Play(withChildren: false);
        }

        if (VoiceManager.GetSoundSet() && Node.View.Area.Contains(Node.Position))
            sound.Play();
    }
}
