using Harborbite.City.LevelSelect;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>A player who is well into the first city, with a purse that is enough for a few things and then runs out.</summary>
public abstract class AdvancedSave : IStartingPoint
{
    private const int MostGold = 3000;
    private const int MostDiamonds = 60;

    public abstract string Name { get; }

    public void Reach(GameDriver game)
    {
        var random = new Random(game.Options.Seed);
        game.EnterCity(keys: Keys(random));
        PlayerRuntimeData.PlayerGolds(random.Next(MostGold), IsInc: false);
        PlayerRuntimeData.PlayerDiamons(random.Next(MostDiamonds), IsInc: false);
        int reached = PlayerRuntimeData.PlayerKeys() + 1;
        PlayerRuntimeData.LastEnterMaxLevel(reached);
        GoOn(game, reached);
    }

    protected abstract int Keys(Random random);

    /// <summary>The last step before the monkey takes over, at the first level that still holds its key.</summary>
    protected abstract void GoOn(GameDriver game, int level);
}

/// <summary>On the panel of some level between two gates.</summary>
public sealed class MidCity : AdvancedSave
{
    public override string Name => "mid-city";

    protected override int Keys(Random random) => random.Next(1, 9) * 10 + random.Next(1, 9);

    protected override void GoOn(GameDriver game, int level) => UIManager.CheckOpenLevelPanel(level);
}

/// <summary>Back on the map with the last key that some restaurant or landmark needs.</summary>
public sealed class BuildingAboutToOpen : AdvancedSave
{
    public override string Name => "building";

    protected override int Keys(Random random) => random.Next(1, 9) * 10 - 1;

    protected override void GoOn(GameDriver game, int level) => game.ReturnFromWin(level);
}

/// <summary>Back on the map with the city's last key.</summary>
public sealed class FinishedCity : AdvancedSave
{
    public override string Name => "finished-city";

    protected override int Keys(Random random) => 89;

    protected override void GoOn(GameDriver game, int level) => game.ReturnFromWin(level);
}
