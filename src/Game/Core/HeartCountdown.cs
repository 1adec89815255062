namespace Harborbite.Core;

/// <summary>The hearts that are shown, and the countdown to the next one.</summary>
public static class HeartCountdown
{
    private static HeartState Hearts => Session.Get<HeartState>();

    extension(Global)
    {
        /// <summary>The hearts that the status bars show; the player's state keeps it equal to the save's.</summary>
        public static int CurrentPower => Hearts.CurrentPower;

        /// <summary>Seconds until the next heart or, while a super heart runs, until that ends.</summary>
        public static int CurrPowerRevTime => Hearts.Countdown;

        /// <summary>Seconds that the running super heart has left.</summary>
        public static ref int SuperHeartTime => ref Hearts.SuperHeartTime;

        public static int Day => Hearts.Shown.Days;

        public static int Hour => Hearts.Shown.Hours;

        public static int Minute => Hearts.Shown.Minutes;

        public static int Second => Hearts.Shown.Seconds;

        /// <param name="isInc">True adds the value; false sets it.</param>
        public static void SetCurrentPower(int value, bool isInc = false) =>
            Hearts.CurrentPower = isInc ? Global.CurrentPower + value : value;

        public static void SetPowerRevTime(int seconds)
        {
            Hearts.Countdown = seconds;
            if (seconds == 0)
                Global.ReduceTime();
        }

        /// <summary>Counts one second down. Returns whether the countdown has run out, which also adds a heart if there is room.</summary>
        public static bool ReduceTime()
        {
            HeartState hearts = Hearts;
            hearts.Countdown = Math.Max(0, hearts.Countdown - 1);
            hearts.Shown = TimeSpan.FromSeconds(hearts.Countdown);
            if (hearts.Countdown == 0 && hearts.CurrentPower < Common.GetPlayerMaxEnergy())
                hearts.CurrentPower++;
            return hearts.Countdown == 0;
        }
    }

    private sealed class HeartState
    {
        public int CurrentPower;
        public int Countdown;
        public int SuperHeartTime;
        public TimeSpan Shown;
    }
}
