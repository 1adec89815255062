namespace Harborbite.Items;

/// <summary>A super heart that was given and not yet used begins by itself after a minute.</summary>
public static class SuperHeartWait
{
    private const float SuperHeartDelay = 60;

    private static readonly PerStart<Routine?> wait = new();

    extension(Global)
    {
        /// <summary>Starts the minute anew.</summary>
        public static void DelayCheckSuperHeart()
        {
            wait.Value?.Stop();
            wait.Value = Global.Instance.After(SuperHeartDelay, () => PropManager.SuperHeartCtl(true));
        }
    }
}
