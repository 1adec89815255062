namespace Harborbite.Kitchen.Devices;

/// <summary>The tea that runs into one cup and rises in it, for as long as the machine works. Its object is hidden otherwise.</summary>
public sealed class BlackTeaAniCtrl : DeviceHandle
{
    /// <param name="seconds">How long the machine pours.</param>
    public void PlayBlackTeaAni(int DeviceLevel, float seconds)
    {
        var tea = Node.Require<TmProductDBAnimHandle>();
        tea.ShowAndPlay($"shui{itemLevel}_{DeviceLevel}", 1);
        if (tea.DbAnimation.Current is { } clip && seconds > 0)
            tea.SetTimeScale(clip.Length / seconds);
        Timer.Start(seconds);
    }

    /// <summary>Ends the pouring at once, as the instant-cook booster does by itself.</summary>
    public void UseTheCutDownProp() => Interrupt();

    protected override void ShowRest() => Node.Active = false;
}
