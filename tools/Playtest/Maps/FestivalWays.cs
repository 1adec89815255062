using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts onto the festival's map, for tests and pictures that are not about the cooking on the way there.</summary>
public static class FestivalWays
{
    public const int Map = (int)EActivityCityType.Christmas;

    /// <summary>How long a festival lasts.</summary>
    public const int Days = 14;

    private const int EarlyKeys = 9;

    /// <summary>The item that the festival pays with.</summary>
    public static int Tokens => Common.ActivityCurrencyArray[0];

    /// <summary>The levels of the main path. Like <see cref="AllLevels"/> they are counted once the game has started.</summary>
    public static IEnumerable<int> MainLevels => UpTo(() => Levels.GetActivityMaxMainLevel(Map));

    public static IEnumerable<int> AllLevels => UpTo(() => Levels.GetMaxLevelInCity(Map));

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>Lets a festival begin now.</summary>
    public static void BeginFestival() => Announcing.Begin("festival", days: Days);

    /// <summary>From the title to the map of a festival that has just begun, with these levels won and their gift boxes closed.</summary>
    public static void EnterFestival(this GameDriver game, params IEnumerable<int> won)
    {
        game.EnterCity(keys: EarlyKeys);
        BeginFestival();
        FestivalActivityData.Instance.OpenMap(Map);
        foreach (int level in won)
            PlayerRuntimeData.UpdateActivityMapMaxLevel(Map, level);
        game.ComeToFestival();
    }

    /// <summary>Comes to the map from wherever the player is.</summary>
    public static void ComeToFestival(this GameDriver game)
    {
        ActivitySceneManager? before = ActivitySceneManager.instance;
        Global.JumpActivitySceneAsync(Map);
        game.WaitUntil(() => ActivitySceneManager.instance is { } map && map != before && !Global.IsJumpingScene);
        game.Frames();
    }

    /// <summary>Comes back to the map from a level that was just won.</summary>
    public static void WinFestivalLevel(this GameDriver game, int level)
    {
        PlayerRuntimeData.PlayerSelectedLevel = level;
        PlayerRuntimeData.LevelInfo = Levels.GetLevelInfo(Map, level, 1);
        PlayerRuntimeData.UpdateActivityMapMaxLevel(Map, level);
        new LevelOutcome(PlayerRuntimeData.LevelInfo, LevelEnding.Won).LeaveForMap();
        game.ComeToFestival();
    }

    /// <summary>Taps a button in a task's row.</summary>
    public static void TapTask(this GameDriver game, ActivityTaskData task, string button) =>
        game.Tap(Scenes.FindAll<FestivalActivityTaskItem>().Find(row => row.Data == task)!.Node.Child(button));

    /// <summary>Brings a level's button into the middle of the view.</summary>
    public static void LookAtFestivalLevel(this GameDriver game, int level) => game.LookAt(LevelBtn.NameOf(Map, level));

    private static IEnumerable<int> UpTo(Func<int> last)
    {
        for (int level = 1; level <= last(); level++)
            yield return level;
    }
}
