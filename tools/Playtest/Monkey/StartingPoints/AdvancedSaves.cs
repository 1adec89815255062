using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>A player who is well into some city, with a purse that is enough for a few things and then runs out.</summary>
public abstract class AdvancedSave : IStartingPoint
{
    private const int MaxGold = 3000;
    private const int MaxDiamonds = 60;

    public abstract string Name { get; }

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        var random = new Random(game.Options.Seed);
        int[] cities = [.. Places.Cities()];
        int city = cities[random.Next(cities.Length)];
        game.EnterCity(city, Keys(random, CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city)));
        PlayerRuntimeData.PlayerGolds(random.Next(MaxGold), IsInc: false);
        PlayerRuntimeData.PlayerDiamons(random.Next(MaxDiamonds), IsInc: false);

        // Or a restart would send a player of a later city into the very first level.
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
        int reached = PlayerRuntimeData.PlayerKeys() + 1;
        PlayerRuntimeData.LastEnterMaxLevel(reached);
        Continue(game, reached);
    }

    protected abstract int Keys(Random random, int keysInCity);

    /// <summary>The last step before the monkey takes over, at the first level that still holds its key.</summary>
    protected abstract void Continue(GameDriver game, int level);
}

/// <summary>On the panel of some level between two gates.</summary>
public sealed class MidCity : AdvancedSave
{
    public override string Name => "mid-city";

    protected override int Keys(Random random, int keysInCity) => random.Next(1, 9) * 10 + random.Next(1, 9);

    protected override void Continue(GameDriver game, int level) => UIManager.CheckOpenLevelPanel(level);
}

/// <summary>Back on the map with the last key that some restaurant or landmark needs.</summary>
public sealed class BuildingAboutToOpen : AdvancedSave
{
    public override string Name => "building";

    protected override int Keys(Random random, int keysInCity) => random.Next(1, 9) * 10 - 1;

    protected override void Continue(GameDriver game, int level) => game.ReturnFromWin(level);
}

/// <summary>Back on the map with the city's last key.</summary>
public sealed class FinishedCity : AdvancedSave
{
    public override string Name => "finished-city";

    protected override int Keys(Random random, int keysInCity) => keysInCity - 1;

    protected override void Continue(GameDriver game, int level) => game.ReturnFromWin(level);
}

/// <summary>On the map of the last city, with the keys of all.</summary>
public sealed class FinishedGame : IStartingPoint
{
    public string Name => "finished-game";

    public void Reach(GameDriver game)
    {
        game.WaitForTitle();
        game.FinishCities(Places.Cities().Last());
    }
}
