using Harborbite.Core.Sound;

namespace Harborbite.Kitchen.Devices;

/// <summary>The sound that loops while a device works.</summary>
public sealed class WorkSound
{
    public bool IsOn { get; private set; }

    /// <summary>May be called in every frame. The number 0 is silence.</summary>
    public void Set(int number, bool isOn, Node device)
    {
        if (IsOn == isOn)
            return;
        IsOn = isOn;
        if (number > 0)
            VoiceManager.CommonPlaySound(number, isOn, isLoop: true, from: device);
    }
}
