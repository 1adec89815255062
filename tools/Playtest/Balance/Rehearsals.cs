using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Plays levels by the thousand, on any thread. Each play is a new game, so its outcome follows from its arguments alone.
/// </summary>
/// <param name="series">Plays of different series have nothing in common: a level is checked on others than it was tuned on.</param>
public sealed class Rehearsals(string series) : IDisposable
{
    private readonly WarmContents warm = new();
    private int count;

    public int Count => count;

    /// <param name="number">Tells the tries at one row apart.</param>
    public Shift Play(LevelInfo row, CookTrial trial, int number) => Play(row, trial, number, (_, shift) => shift);

    /// <param name="then">What comes after the play, in the same game.</param>
    public T Play<T>(LevelInfo row, CookTrial trial, int number, Func<GameDriver, Shift, T> then)
    {
        Interlocked.Increment(ref count);
        var start = new LevelStart(row.lvl, row.subLvl, row.cityId)
        {
            Row = row,
            Upgrades = trial.Upgrades,
            Change = level =>
            {
                UsualPlayer.SetDifficulty(row.cityId, row.lvl);
                DynamicDifficulty.Instance.Mode = trial.Difficulty;
                LostTries.Add(level, trial);
                foreach (int device in trial.RaisedDevices)
                    PlayerRuntimeData.PlayerUpgradeDevice(row.region, device);
            },
            Boosters = trial.Booster is { } booster && BoosterSense.IsChosenBeforehand(booster) ? [booster] : [],
        };
        return warm.Lend(content =>
        {
            var options = new DriverOptions { Seed = SeedOf(row, number), Warm = content, KeepsFiles = false };
            using var game = GameDriver.InLevel(start, options);
            var cook = new Cook(game, trial.Skill) { LongestFrame = Cook.CheapFrame };
            return then(game, cook.Play(BoosterSense.UseOnceInNeed(trial.Booster)));
        });
    }

    public void Dispose() => warm.Dispose();

    private int SeedOf(LevelInfo row, int number) =>
        BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes($"{series} {row.id} {number}"))) >>> 2;
}
