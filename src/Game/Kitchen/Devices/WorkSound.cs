using Harborbite.Core.Sound;

namespace Harborbite.Kitchen.Devices;

/// <summary>The sound that loops while a device works. Devices that sound alike share one loop, which ends with the last of them.</summary>
public sealed class WorkSound
{
    /// <summary>For each device at work the number of its sound.</summary>
    private static readonly PerStart<List<int>> working = new(() => []);

    public bool IsOn { get; private set; }

    /// <summary>May be called in every frame. The number 0 is silence.</summary>
    public void Set(int number, bool isOn, Node device)
    {
        if (IsOn == isOn)
            return;
        IsOn = isOn;
        if (number <= 0)
            return;
        if (isOn)
        {
            working.Value.Add(number);
            VoiceManager.PlaySound(number, isLoop: true, replay: false, from: device);
        }
        else if (working.Value.Remove(number) && !working.Value.Contains(number))
        {
            VoiceManager.StopAudio(number);
        }
    }
}
