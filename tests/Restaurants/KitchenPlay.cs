using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;

namespace Harborbite.Tests.Restaurants;

/// <summary>The base of tests that tap their way through a kitchen of a city.</summary>
public abstract class KitchenPlay(int city = 1) : IDisposable
{
    /// <summary>In these seconds anything cooks, and nothing burns.</summary>
    private const double CookSeconds = 7.5;

    protected GameDriver Game { get; set; } = null!;

    protected KitchenController Shop => (KitchenController)Game.Level;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Enters a level that forbids nothing and to which no customer comes.</summary>
    protected void Open(int level, Upgrades upgrades = Upgrades.AsSaved, Action? change = null, DriverOptions? options = null)
    {
        Game = GameDriver.InLevel(new LevelStart(level, City: city) { Upgrades = upgrades, Change = Quieten }, options);

        void Quieten(LevelInfo row)
        {
            (row.orders.startWait, row.limits) = (1000, new Limits { visitors = 10 });
            change?.Invoke();
        }
    }

    protected int Filled(string row) => Shop.Row(row).Slots.Count(slot => !slot.IsEmpty());

    protected void Play(string steps)
    {
        foreach (string step in steps.Split(' '))
        {
            if (step != "wait")
                Game.Tap($"Kitchen/{(char.IsDigit(step[^1]) ? $"{step[..^1]}/" : "")}{step}");
            Game.Seconds(step == "wait" ? CookSeconds : 0.25);
        }
    }

    protected void DoubleTap(string name)
    {
        Game.Tap(name);
        Game.Seconds(0.1);
        Play(name);
    }

    /// <summary>Plays the taps, expects the ingredients in the row's first slot, and throws them away.</summary>
    protected void AssertFillsAndEmpties(int level, string taps, string row, string ingredients)
    {
        Open(level);
        Play(taps);
        Assert.Equal(ingredients, string.Join(' ', Shop.Row(row).Slots[0].Held.Order()));

        DoubleTap($"{row}1");
        Assert.Equal(0, Filled(row));
    }
}
