using Harborbite.City.Levels;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts onto the festival's map, for tests and pictures that are not about the cooking on the way there.</summary>
public static class FestivalWays
{
    public const int Map = (int)EActivityCityType.Christmas;

    private const int EarlyKeys = 9;

    /// <summary>The item that the festival pays with.</summary>
    public static int Tokens => Common.ActivityCurrencyArray[0];

    /// <summary>From the title to the map of a festival that has just begun, with these levels won and their gift boxes closed.</summary>
    public static void EnterFestival(this GameDriver game, params IEnumerable<int> won)
    {
        game.EnterCity(keys: EarlyKeys);
        Announcing.Begin("festival");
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

    /// <summary>Taps a button in a task's row.</summary>
    public static void TapTask(this GameDriver game, ActivityTaskData task, string button) =>
        game.Tap(Scenes.FindAll<FestivalActivityTaskItem>().Find(row => row.Data == task)!.Node.Child(button));

    /// <summary>Brings a level's button into the middle of the view.</summary>
    public static void LookAtFestivalLevel(this GameDriver game, int level) => game.LookAt(LevelBtn.NameOf(Map, level));
}
