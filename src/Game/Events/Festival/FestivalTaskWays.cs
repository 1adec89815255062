using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.UI;
using static Harborbite.ConfigureTable.EActivityTaskType;

namespace Harborbite.Events.Festival;

/// <summary>The way from a festival task to where it can be done: the festival's map, a level, the yacht or the daily tasks.</summary>
public static class FestivalTaskWays
{
    private const int Map = (int)EActivityCityType.Christmas;

    private static bool IsAtFestival => Scenes.Kind == SceneKind.FestivalMap;

    /// <summary>Some tasks are done here and there, and some places are out of reach.</summary>
    public static bool CanGoToTask(EActivityTaskType type)
    {
        if (IsFestive(type))
            return FestivalActivityData.Instance.IsMapOpen && CanStillBeDone(type);
        return type switch
        {
            ServeCustomer or EActivityTaskType.WinningStreak or OfferDish => true,
            ReplaceSkin or PlaySlot => PlayerRuntimeData.ShipShopType() != 0,
            DailyTaskCompleteNum => Scenes.Kind == SceneKind.City,
            _ => false,
        };
    }

    /// <summary>A level of the festival is won only once, and so are its check points; the yacht asks for furniture and gold.</summary>
    public static bool CanStillBeDone(EActivityTaskType type, int count = 1) => type switch
    {
        ReplaceSkin => DailyTaskDraw.AmountLeft(EDailyTaskType.EDTT_ReplaceNewSkin) >= count,
        PlaySlot => DailyTaskDraw.AmountLeft(EDailyTaskType.EDTT_PlaySlot) >= count,
        _ => !IsFestive(type) || AreLevelsLeft(checkPointsOnly: type == ChristmasPassedCheckPoint),
    };

    public static void GoToTaskTarget(EActivityTaskType type)
    {
        UIManager.ClosePanel(Common.ChristmasTaskPanel);
        DailyTaskShortcut shortcut = DailyTaskManager.Instance.Shortcut;
        if (type is ReplaceSkin or PlaySlot)
            shortcut.GoToTaskTarget(type == PlaySlot ? EDailyTaskType.EDTT_PlaySlot : EDailyTaskType.EDTT_ReplaceNewSkin);
        else if (type == DailyTaskCompleteNum)
            UIManager.OpenPanel(Common.DailyTaskDialog);
        else if (IsAtFestival)
            OpenFestivalLevel();
        else if (IsFestive(type))
            Global.JumpActivitySceneAsync(Map);
        else
            shortcut.GoToTaskTarget(EDailyTaskType.EDTT_OfferDish);
    }

    private static bool AreLevelsLeft(bool checkPointsOnly)
    {
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        return Enumerable.Range(1, levels.GetMaxLevelInCity(Map)).Any(level =>
            PlayerRuntimeData.GetActLevelStatus(Map, level) != (int)ActivityMapLevelStatus.Passed
            && (!checkPointsOnly || levels.CheckLevelIsCheckPoint(Map, level)));
    }

    private static bool IsFestive(EActivityTaskType type) =>
        type is (>= Christmas_SweetHouse and <= ChristamsRestOfferDish) or ChristmasPassedCheckPoint;

    /// <summary>Once all of the festival's levels are won, the city has more.</summary>
    private static void OpenFestivalLevel()
    {
        if (PlayerRuntimeData.GetActPreSelectLevels(Map) is [var level, ..])
            UIManager.CheckOpenActivityLevelPanel(level);
        else
            Global.JumpToLastSelectCity(normalMap: true);
    }
}
