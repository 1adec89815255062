using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.City.Decorations;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Level;
using Harborbite.Notices;
using Harborbite.Retention.Achievements;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Events.Festival;

/// <summary>Conducts the festival's map: it shows how far the player is, and leads back to the city when all is over.</summary>
public sealed class ActivitySceneManager : Component
{
    /// <summary>Half the height of the view, which the player cannot change here.</summary>
    public const float CameraSize = 7.68f;

    private const string Map = "../MapCanvas/MainCity/MainCityLongBg";
    private const float ReopenDelay = 0.5f;
    private const float SurfInterval = 15, SleighInterval = 33;

    private static readonly PerStart<ActivitySceneManager?> current = new();

    [Child(Map + "/LevelBtns")]
    private readonly Node buttons = null!;

    [Child(Map + "/Buildings")]
    private readonly Node buildings = null!;

    /// <summary>The heroine, who waits where a lost level would lead back to.</summary>
    [Child(Map + "/Ruz")]
    private readonly Node ruz = null!;

    [Child(Map + "/Sounds")]
    private readonly Node sounds = null!;

    private readonly SortedDictionary<int, ActivityLevelBtn> levelBtns = [];
    private AmbientSounds surf = null!, sleigh = null!;
    private LevelOutcome? lastLevel;
    private Routine? entering;

    /// <summary>The manager of the open festival map; null in every other scene.</summary>
    public static ActivitySceneManager? instance => current.Value.Alive();

    public int CurrentCityID { get; private set; }

    /// <summary>Gift boxes and buildings set themselves up from the record that the manager's creation has made sure of.</summary>
    protected override int StepOrder => -10;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private static CameraHandle Camera => CameraHandle.Instance!;

    private bool IsPlayerFree => entering is { IsDone: true } && Global.IsPlayerFree
        && !levelBtns.Values.Any(static button => button.IsOpeningLevel);

    protected override void Created()
    {
        current.Value = this;
        MapLocks.Input(this, locked: true);
        CurrentCityID = PlayerRuntimeData.PlayerSelectedWorld;
        FestivalActivityData.Instance.OpenMap(CurrentCityID);
        ActivityMapDataHandle.ActivityMapInitialData();
        surf = new AmbientSounds(sounds, "Surf", SurfInterval);
        sleigh = new AmbientSounds(sounds, "Sleigh", SleighInterval);
        lastLevel = LevelOutcome.Take();
        PlayerRuntimeData.PlayerSelectedLevel = NextOnBranch() ?? PlayerRuntimeData.GetActivityMapPreSelectMaxLevel(CurrentCityID);
    }

    protected override void Start()
    {
        MapLocks.Input(this, locked: false);
        PlayerRuntimeData.DebugActivityEnable = false;
        PlayerRuntimeData.DebugActivityType = 0;
        DataAnalysis.ClearFailTimes();
        Camera.SetScreenSizeLimite(CameraSize, CameraSize);
        Camera.Camera2D.RestingSize = CameraSize;
        Camera.UpdateScreenSize(CameraSize);

        foreach (ActivityLevelBtn button in buttons.AllBelow<ActivityLevelBtn>(includeHidden: true))
            levelBtns.Add(button.GetLevel(), button);
        UpdateActivityLevel();

        UIManager.ShowPanelsInCity();
        UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel)?.Node.Get<HiddenTopUI>()?.ShowFor(SceneKind.FestivalMap);
        UIManager.OpenPanel(Common.FestivalActivityPanelNew);

        Camera.MoveToActivityLevel(PlayerRuntimeData.PlayerSelectedLevel, BuildingsToSee(), 0);
        VoiceManager.PlayCityBg();
        BeginnerGuideManager.CheckTutorial(TriggerType.UnlockNewCity, CurrentCityID - 1);
        ShowBetterKitchen();

        entering = Run(ReactToLastLevel());
        FestivalActivityData.Instance.ShowFestivalOverWhenDue(this, () => IsPlayerFree);
        NewsRound.ShowGiftsWhenFree(this, () => IsPlayerFree);
        AchievementNotices.Watch(this, () => IsPlayerFree);
    }

    protected override void Update(float seconds)
    {
        if (Global.IsJumpingScene)
            return;
        surf.PlayIfDue();
        sleigh.PlayIfDue();
    }

    /// <summary>Shows every level that the player has reached as it stands in the save.</summary>
    public void UpdateActivityLevel()
    {
        foreach ((int level, int status) in PlayerRuntimeData.GetActivityMapLevels())
        {
            levelBtns.GetValueOrDefault(level)?.RefreshLevelBtn(
                (ActivityMapLevelStatus)status, Levels.CheckLevelIsRewardPoint(CurrentCityID, level));
        }
        PlaceRuz();
    }

    public void OnReturnBtnClick() => Global.JumpToLastSelectCity(normalMap: true);

    /// <summary>The level that is open on the side branch where the player has just been.</summary>
    private int? NextOnBranch()
    {
        if (lastLevel?.Level is not { levelType: (int)LevelType.LT_ActivityMap, lvl: int played }
            || !Levels.CheckIsBranchLevel(CurrentCityID, played))
            return null;
        int branchPoint = Levels.GetLastCheckPointByLevel(CurrentCityID, played);
        return Levels.GetLevelCheckPointAreaList(CurrentCityID, branchPoint, played)
            .Find(row => PlayerRuntimeData.GetLevelStatus(row.lvl) == (int)ActivityMapLevelStatus.PreSelect)?.lvl;
    }

    /// <summary>The building that has just come alive, and the next one.</summary>
    private IEnumerable<Rect> BuildingsToSee()
    {
        int passed = PlayerRuntimeData.LastPassedMaxActivityLevelByWorld();
        return buildings.AllBelow<ActivityMapBuildingCtrl>().Where(building => building.LimitLevel >= passed)
            .OrderBy(building => building.LimitLevel).Select(building => building.Outline).Take(2);
    }

    /// <summary>At the end of the way she waits below the great tree.</summary>
    private void PlaceRuz()
    {
        int selected = PlayerRuntimeData.PlayerSelectedLevel;
        int level = PlayerRuntimeData.GetLevelStatus(selected) == (int)ActivityMapLevelStatus.Passed
            ? selected
            : Levels.GetLastCheckPointByLevel(CurrentCityID, selected);
        if (levelBtns.GetValueOrDefault(level) is { } checkPoint)
            ruz.Position = checkPoint.RuzPlace.Position;
    }

    /// <summary>A win on the main path may have made the kitchen better.</summary>
    private void ShowBetterKitchen()
    {
        int reached = PlayerRuntimeData.GetActivityMapPreSelectMaxLevel(CurrentCityID);
        if (lastLevel is { IsWon: true } && lastLevel.Level.lvl < reached && levelBtns.GetValueOrDefault(reached) is { } button)
            BetterKitchen.ShowIfImproved(Levels.GetLevelInfo(CurrentCityID, reached, 1), button.Node);
    }

    private IEnumerator<Wait> ReactToLastLevel()
    {
        if (lastLevel?.IsWon == true)
            Rating.Offer(afterWin: true);
        if (lastLevel?.Ending != LevelEnding.Quit)
            yield break;
        yield return Wait.Seconds(ReopenDelay);
        if (!BeginnerGuideManager.IsTutorialOpening && FestivalActivityData.Instance.IsMapOpen)
            UIManager.CheckOpenActivityLevelPanel(PlayerRuntimeData.PlayerSelectedLevel);
    }
}
