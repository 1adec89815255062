using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;

namespace Harborbite.Playtest.Driving;

/// <summary>A city's level that is played by the rules of an event, to reach the screens that end such a level.</summary>
/// <param name="IsCheckPoint">The level pays <see cref="Diamonds"/> and <see cref="Tokens"/>.</param>
public sealed record EventLevel(LevelType Type, bool IsCheckPoint = false)
{
    public const int Diamonds = 5;
    public const int Tokens = 12;

    private const int Number = 22;
    private const int Treasure = 8100225;
    private const int Goal = 100;
    private const double Timeout = 60;

    /// <summary>Plays until the win panel opens, or one that comes before it.</summary>
    public void Win(GameDriver game, string panel = Common.GameWinPanel)
    {
        Enter(game);
        PlayerLevelData.CurEarnGolds = Goal;
        game.WaitFor(panel, Timeout);
    }

    /// <summary>Plays until the offer to continue opens.</summary>
    public void Lose(GameDriver game)
    {
        Enter(game);
        game.WaitFor(Common.WaitFinishPanel, Timeout);
    }

    /// <summary>Begins the level.</summary>
    public void Enter(GameDriver game) => game.EnterLevel(new LevelStart(Number) { Change = Prepare });

    private void Prepare(LevelInfo level)
    {
        level.levelType = (int)Type;
        level.goals = new Goals { gold = Goal };
        level.limits = new Limits { timer = 20 };
        LevelInfo row = CDManager.Table<LevelInfoTable>().GetLevelInfo(level.id)!;
        row.rewards = new Rewards();
        row.checkPoint = IsCheckPoint;
        row.checkPointReward = IsCheckPoint ? Treasure : 0;
        List<BonusItem> treasure = CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(Treasure)!;
        treasure.Clear();
        treasure.Add(new BonusItem { itemId = (int)EProp.EP_PropDiamonds, param = Diamonds });
        treasure.Add(new BonusItem { itemId = Common.ActivityCurrencyArray[0], param = Tokens });
    }
}
