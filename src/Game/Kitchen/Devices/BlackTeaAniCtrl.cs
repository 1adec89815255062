namespace Harborbite.Kitchen.Devices;

/// <summary>The tea that runs into one cup and rises in it, for as long as the machine works. Its object is hidden otherwise.</summary>
public sealed class BlackTeaAniCtrl : DeviceHandle
{
    public void PlayBlackTeaAni(int DeviceLevel)
    {
        var tea = Node.Require<TmProductDBAnimHandle>();
        tea.ShowAndPlay($"shui{itemLevel}_{DeviceLevel}", 1);
        if (tea.DbAnimation.Current is { } clip && WorkTime > 0)
            tea.SetTimeScale(clip.Length / WorkTime);
        Timer.Start(WorkTime);
    }

    /// <summary>Ends the pouring at once, as the instant-cook booster does by itself.</summary>
    public void UseTheCutDownProp() => Interrupt();

    protected override void ShowRest() => Node.Active = false;
}
