using Harborbite.Items;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>Hearts: spending, the refill timer, the time away from the game and the super heart that makes them free.</summary>
public static class HeartSave
{
    /// <summary>What the top bars hold as the super heart's time while none runs.</summary>
    private const int IdleSuperHeartSeconds = 30;

    private static HeartState Hearts => Session.Get<HeartState>();

    extension(PlayerRuntimeData)
    {
        /// <summary>The refill timer runs.</summary>
        public static bool IsStartRenewEnergy => Hearts.IsRefilling;

        /// <summary>The count-down shows the running super heart.</summary>
        public static bool IsChangeSuperHeart => Hearts.IsCountingSuperHeart;

        public static ref bool IsPlayReduceEnergy => ref Hearts.IsPlayReduceEnergy;
        public static ref bool IsHeartOnUse => ref Hearts.IsHeartOnUse;

        public static int PlayerEnergy() => SaveDataRef?.PlayerEnergy ?? -1;

        /// <summary>Another heart would count.</summary>
        public static bool HasRoomForHearts => !PropManager.HasSuperHeart && PlayerEnergy() < Common.GetPlayerMaxEnergy();

        /// <summary>
        /// Adds or spends hearts and answers how many are held then. While a super heart runs, only a forced change counts.
        /// </summary>
        public static int PlayerEnergy(int Energy, bool force = false)
        {
            if (SaveDataRef is not { } record || (PropManager.IsUseSuperHeart && !force))
                return PlayerEnergy();

            int max = Common.GetPlayerMaxEnergy();
            record.PlayerEnergy = Math.Clamp(SaturatingSum(record.PlayerEnergy, Energy), 0, max);
            Global.SetCurrentPower(record.PlayerEnergy, false);
            if (record.PlayerEnergy == max)
            {
                Hearts.IsRefilling = false;
                if (!PropManager.IsUseSuperHeart)
                    Global.SetPowerRevTime(0);
            }
            else if (!PropManager.IsUseSuperHeart)
            {
                bool hasPeriodEnded = Energy >= 0 && Global.CurrPowerRevTime == 0;
                if (!Hearts.IsRefilling || hasPeriodEnded)
                    StartRefill(record, 0);
            }
            SaveBalance(Reward.Hearts, Energy);
            return record.PlayerEnergy;
        }

        /// <summary>Catches up with the clock: credits the hearts of the time away, or resumes the super heart.</summary>
        public static void InitLiveTime()
        {
            if (SaveDataRef is not { } record)
                return;

            BeginSuperHeartNowIfAhead(record);
            if (SuperHeartSecondsLeft(record) is { } secondsLeft)
            {
                Global.SuperHeartTime = secondsLeft;
                if (PropManager.IsUseSuperHeart)
                    Global.SetPowerRevTime(secondsLeft);
                PropManager.IsUseSuperHeart = true;
            }
            else
            {
                PropManager.IsUseSuperHeart = false;
                Hearts.IsCountingSuperHeart = false;
                record.SuperHeartTime = 0;
                Global.SuperHeartTime = IdleSuperHeartSeconds;
                Global.SetCurrentPower(record.PlayerEnergy, false);
                AddHeartsForTimeAway(record);
            }
            Wallet.Announce(Reward.Hearts);
        }

        /// <summary>When the player last left the game.</summary>
        public static string PlayerLastExitTime() => SaveDataRef?.LastExitGameTime ?? Common.InvalidTimeStamp;

        public static void PlayerLastExitTime(string TimeStamp) => SaveDataRef?.LastExitGameTime = TimeStamp;

        /// <summary>Sets when the super heart began.</summary>
        public static void PlayerUserSuperHeartTime(string TimeStamp) => SaveDataRef?.UseSuperHeartTime = TimeStamp;

        /// <summary>Adds to, or sets, the seconds that the super heart lasts from its beginning.</summary>
        public static void PlayerSuperHeartAllTime(int Time, bool IsInc = true) =>
            SaveDataRef?.SuperHeartTime = ChangedBalance(SaveDataRef.SuperHeartTime, Time, IsInc);
    }

    /// <summary>A clock that was set back must not stretch a super heart over the years in between.</summary>
    private static void BeginSuperHeartNowIfAhead(TmSaveData.TableItem record)
    {
        if (record.SuperHeartTime > 0 && SaveDates.Parse(record.UseSuperHeartTime) is { } start
            && SaveDates.SecondsBetween(start, Global.GetLocalTime()) < 0)
            record.UseSuperHeartTime = NowText;
    }

    private static int? SuperHeartSecondsLeft(TmSaveData.TableItem record)
    {
        if (record.SuperHeartTime <= 0 || SaveDates.Parse(record.UseSuperHeartTime) is not { } start)
            return null;
        var elapsed = SaveDates.SecondsBetween(start, Global.GetLocalTime());
        return elapsed <= record.SuperHeartTime ? (int)(record.SuperHeartTime - elapsed) : null;
    }

    private static void AddHeartsForTimeAway(TmSaveData.TableItem record)
    {
        const int Period = Common.PlayerEnergyRenewSeconds;
        var missing = Common.GetPlayerMaxEnergy() - record.PlayerEnergy;
        if (missing <= 0)
            return;

        // A period that never began counts as long ago; one that is unreadable or lies ahead begins now.
        var now = Global.GetLocalTime();
        var start = record.LastExitTime is null ? DateTime.MinValue : SaveDates.Parse(record.LastExitTime) ?? now;
        var elapsed = Math.Max(0, SaveDates.SecondsBetween(start, now));

        // The last second of a period belongs to the count-down, which adds that heart on its next step.
        var earned = (int)Math.Min(missing, (elapsed - 1) / Period);
        if (earned > 0)
            PlayerEnergy(earned);
        if (earned < missing)
            StartRefill(record, (int)(elapsed - earned * Period));
    }

    private static void StartRefill(TmSaveData.TableItem record, int secondsDone)
    {
        Hearts.IsRefilling = true;
        record.LastExitTime = SaveDates.ToText(Global.GetLocalTime().AddSeconds(-secondsDone));
        Global.SetPowerRevTime(Common.PlayerEnergyRenewSeconds - secondsDone);
    }

    /// <summary>One fixed step.</summary>
    internal static void TickEnergy()
    {
        if (PropManager.IsUseSuperHeart)
        {
            if (!Hearts.IsCountingSuperHeart)
            {
                Hearts.IsCountingSuperHeart = true;
                Hearts.IsRefilling = false;
                Global.SetPowerRevTime(Global.SuperHeartTime);
                Wallet.Announce(Reward.Hearts);
            }
            bool isSuperHeartOver = CountDown();
            if (isSuperHeartOver)
                InitLiveTime();
        }
        else if (Hearts.IsRefilling && Time.Now > Hearts.LastRenewTime && PlayerEnergy() < Common.GetPlayerMaxEnergy())
        {
            bool isHeartRefilled = CountDown();
            if (isHeartRefilled)
                PlayerEnergy(1);
        }
    }

    /// <summary>Takes a second off the count-down when one is due, and tells whether that was its last.</summary>
    private static bool CountDown()
    {
        var now = Time.Now;
        if (now <= Hearts.LastRenewTime)
            return false;

        // Counted from when the step was due: from now, every second would be up to a fixed step too long.
        bool isOnTime = now - Hearts.LastRenewTime < 1;
        Hearts.LastRenewTime = isOnTime ? Hearts.LastRenewTime + 1 : now + 1;
        return Global.ReduceTime();
    }

    private sealed class HeartState
    {
        public bool IsRefilling;
        public bool IsCountingSuperHeart;
        public bool IsPlayReduceEnergy;
        public bool IsHeartOnUse;
        public double LastRenewTime;
    }
}
