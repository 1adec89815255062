using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Retention.Jackpot;

/// <summary>What the save keeps of the jackpot wheel. Its end is in whole seconds since the year 1.</summary>
public static class JackpotSave
{
    private const int LastJackpotWheelState = 2;

    private static TmSaveData.JackpotPlayerData? Jackpot => SaveDataRef?.JackpotPlayerData;

    extension(PlayerRuntimeData)
    {
        /// <summary>Begins the jackpot with this end, or goes on with it.</summary>
        public static void CreatNewJackpotDataInfo(double endtimeticks) => ChangeAndSave(SaveDataRef, record =>
        {
            TmSaveData.JackpotPlayerData? leaving = record.JackpotPlayerData is { EndTimeTicks: > 0 } last ? last : null;
            TmSaveData.JackpotPlayerData? coming = record.Aside.Jackpots.Exchange(leaving, run => run.EndTimeTicks == endtimeticks);
            record.JackpotPlayerData = coming ?? new() { EndTimeTicks = endtimeticks };
        });

        public static double GetJackPotDataInfoEndTimeTicks() => Jackpot?.EndTimeTicks ?? 0;

        public static int GetJackpotLuckyWheelState() => Jackpot?.LuckyWheelSate ?? 0;

        public static void SetJackpotLuckyWheelState(int state) => Jackpot?.LuckyWheelSate = state;

        /// <summary>Moves on to the next wheel and begins a new streak.</summary>
        public static void JackpotLuckyWheelDonePart()
        {
            SetJackpotLuckyWheelState(Math.Min(GetJackpotLuckyWheelState() + 1, LastJackpotWheelState));
            SetJackpotDataSequenWinTimes(false);
        }

        public static int GetJackpotDataSequenWinTimes() => Jackpot?.SequenWinTimes ?? 0;

        /// <summary>Lengthens the winning streak, or ends it.</summary>
        public static void SetJackpotDataSequenWinTimes(bool isafterwin) =>
            Jackpot?.SequenWinTimes = isafterwin ? Jackpot.SequenWinTimes + 1 : 0;

        /// <summary>The oldest wheel that was won and not spun yet.</summary>
        public static StageInfo? GetWonWheel() => SaveDataRef?.Owed.Wheels.FirstOrDefault() is { } wheel ? ToStage(wheel) : null;

        /// <summary>Forgets wheels that could not be finished.</summary>
        public static void DropBrokenWheels() => SaveDataRef?.Owed.Wheels.RemoveAll(wheel => !ToStage(wheel).IsWhole);

        /// <summary>Notes that a row of wins has earned a wheel; the caller saves.</summary>
        public static void AddWonWheel(StageInfo wheel) => SaveDataRef?.Owed.Wheels.Add(new()
        {
            Stage = wheel.id,
            WinsNeeded = wheel.levelNeeded,
            Prizes = [.. wheel.rewards.Select(prize => new TmSaveData.WheelPrize
            {
                Item = prize.itemId,
                Count = prize.num,
                Weight = prize.wt,
            })],
        });

        /// <summary>Notes that the oldest wheel was spun; the caller saves.</summary>
        public static void RemoveWonWheel() => SaveDataRef?.Owed.Wheels.RemoveAt(0);

        public static int GetJackpotDataRollTimes() => Jackpot?.VezevRollTimes ?? 0;

        public static void SetJackpotDataRollTimes(int times) => Jackpot?.VezevRollTimes = times;
    }

    private static StageInfo ToStage(TmSaveData.WonWheel wheel) => new(
        wheel.Stage, wheel.WinsNeeded, [.. wheel.Prizes.Select(prize => new RewardsInfo(prize.Item, prize.Count, prize.Weight))]);
}
