using Harborbite.City;
using Harborbite.City.Levels;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Playtest.Journey;

/// <summary>
/// A player who is after the keys, or all stars, of the cities up to <paramref name="lastCity"/>: looks at the screen, does the one thing
/// that leads on, and looks again. It reads the save to know what it wants, but changes the game only with the mouse, and takes no video
/// and no offer.
/// </summary>
public sealed class Traveller(GameDriver game, CookSkill skill, Diary diary, int lastCity = 1)
{
    /// <summary>Ten tries, and the old levels that are played for gold in between.</summary>
    private const double MaxHoursForWin = 5;

    private const string Globe = "Tellurion";

    private static readonly TimeSpan nap = TimeSpan.FromMinutes(10);

    private readonly Shopper shopper = new(game, diary);
    private readonly Rescues lifelines = new(game, diary);
    private readonly YachtVisitor furnisher = new(game);
    private readonly Random slips = new(game.Options.Seed);
    private GameLogicManager? lastPlayed;
    private int? winsBefore;

    /// <summary>Ends the journey before its last city's last key.</summary>
    public Func<bool> HasEnough { get; init; } = () => false;

    private static int City => PlayerRuntimeData.GetLastActiveCity();

    private static int Keys => PlayerRuntimeData.PlayerKeysInCity(City);

    private bool IsCityFinished =>
        Keys == PlayerRuntimeData.CurentCityMaxKey() && NextLevel == 0 && !PlayerRuntimeData.IsCityRewardDue(City);

    /// <summary>The first city's last key begins the lesson that leads on to the next one, even if there are stars left.</summary>
    private bool IsAtEnd => HasEnough() || City > lastCity || (IsCityFinished && City == lastCity);

    /// <summary>The first level on the map that still holds what he is after, or 0.</summary>
    private int NextLevel => Enumerable.Range(1, PlayerRuntimeData.PlayerMaxLevel()).FirstOrDefault(IsWorthPlaying);

    /// <summary>The level to play next: that one, or an old one for its gold.</summary>
    private int WantedLevel
    {
        get
        {
            int next = NextLevel;
            if (next == 0)
                return 0;
            return lifelines.LevelToReplay(CDManager.Table<LevelInfoTable>().GetLevelInfo(City, next, 1)) ?? next;
        }
    }

    /// <summary>
    /// Plays from the title until the map shows the next ten keys, and answers how many there are; null at the journey's end.
    /// </summary>
    public int? PlayToNextGate()
    {
        game.WaitForTitle();
        game.TapWhenReady(GameDriver.PlayButton);
        if (IsCityFinished && City < lastCity)
            GoToNextCity();
        int gate = LevelInfoTable.BlockEnd(Math.Max(0, Keys) + 1);

        PlayUntil(() => IsAtEnd || IsAtGate());
        return IsAtEnd ? null : PlayerRuntimeData.PlayerAllKeys();

        bool IsAtGate() => IsCityFinished ? MapWays.IsMapFree : Keys >= gate && game.IsShown(MapWays.Scissors);
    }

    public void PlayUntil(Func<bool> isThere) => game.PlayUntil(isThere, PlayLevel, Act);

    private bool IsWorthPlaying(int level)
    {
        int nextSubLevel = PlayerRuntimeData.GetCityLevelStatus(level);
        int lastWanted = diary.CountsStars
            ? LevelTable.SubLevelCount
            : CDManager.Table<LevelInfoTable>().GetRewardGoldenCardSubLevel(City, level);
        return nextSubLevel > 0 && nextSubLevel <= lastWanted;
    }

    private void GoToNextCity()
    {
        int next = City + 1;
        PlayUntil(() => City == next && !Global.IsJumpingScene);
    }

    private void Act()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
            game.TryTutorialStep();
        else if (YachtVisitor.IsOnYacht)
            furnisher.Act();
        else if (Aim.TopPanel is { } panel)
            Answer(panel);
        else if (MapWays.IsMapFree)
            ChooseOnMap();
        else if (game.SceneName == Common.GameWorldMapName)
            game.TryTap($"Chart/City{City + 1}");
    }

    private void PlayLevel()
    {
        LevelInfo level = PlayerRuntimeData.LevelInfo!;
        bool isContinued = lastPlayed == game.Level;
        lastPlayed = game.Level;
        if (winsBefore != diary.Stages.Count)
        {
            winsBefore = diary.Stages.Count;
            game.BeginChapter($"The way to the next {diary.AimName}, in level {NextLevel} of city {City}", MaxHoursForWin);
        }
        if (level.lvl == NextLevel)
            PlayForNextStar(level, isContinued);
        else
            Replay(level);
    }

    private void PlayForNextStar(LevelInfo level, bool isContinued)
    {
        if (!isContinued)
            diary.NoteTry(level);
        if (diary.TriesFor(level) > Diary.MaxTries)
            throw game.Failure($"The {diary.AimName} of level {level.Name} was not won in {Diary.MaxTries} tries.");
        Shift shift = PlayWithCook(lifelines.UseBoosterInNeed);
        if (shift.Won)
            diary.NoteWin(level);
        else
            diary.NoteLoss(shift, game.SecondsPlayed);
    }

    private void Replay(LevelInfo level)
    {
        int before = PlayerRuntimeData.PlayerGolds();
        PlayWithCook();
        lifelines.NoteReplay(level);
        diary.NoteReplay(PlayerRuntimeData.PlayerGolds() - before);
    }

    private Shift PlayWithCook(Action? betweenMoves = null)
    {
        Shift shift = new Cook(game, skill, slips).Play(betweenMoves);
        if (shift.Won)
            game.WaitFor(Common.GameWinPanel);
        return shift;
    }

    private void Answer(WinBase panel)
    {
        string name = panel.Node.Name;
        if (panel.IsAnimationing)
            return;
        if (name == Common.WaitFinishPanel && PlayerRuntimeData.LevelInfo!.lvl == NextLevel && lifelines.TryContinue())
            return;
        if (name is Common.LevelSelectPanel or Common.GameFailPanel)
            PrepareAndPlay(name);
        else if (panel is DeviceUpgradePanel && Shopper.FindNext(PlayerRuntimeData.LevelInfo!) is { } next)
            shopper.Buy(next);
        else if (ButtonsOf(name).FirstOrDefault(game.CanTap) is { } button)
            game.Tap(button);
        else
            game.Tap(panel.Node);
    }

    /// <summary>The buttons that lead on from a panel. The jackpot's wheel has no way out but its one button.</summary>
    private static IEnumerable<string> ButtonsOf(string panel) =>
        [$"{panel}/BG/CloseBtn", "tocontinue/Button", "closebtn", $"{Common.LuckyWheelPanel}/BG/PlayBtn"];

    private void PrepareAndPlay(string panel)
    {
        LevelInfo level = PlayerRuntimeData.LevelInfo!;
        string block = $"{panel}/BG/LevelSelectInfo";
        if (level.lvl != WantedLevel)
        {
            game.TryTap($"{block}/LevelSelectExitBtn");
        }
        else if (Shopper.FindNext(level) is not null)
        {
            game.TryTap($"{block}/Btns/Normal/UpgradeBtn");
        }
        else if (PlayerRuntimeData.PlayerEnergy() == 0 && !PropManager.HasSuperHeart)
        {
            game.Minimise(nap);
            diary.NoteWait(nap);
        }
        else if (level.lvl != NextLevel || !lifelines.TryChooseBooster(level))
        {
            game.TryTap($"{block}/Btns/Normal/PlayBtn");
        }
    }

    private void ChooseOnMap()
    {
        if (game.IsShown(MapWays.Scissors))
        {
            game.SeekOnMap(MapWays.Scissors);
        }
        else if (furnisher.WantsToGo)
        {
            furnisher.GoToYacht();
        }
        else if (IsCityFinished)
        {
            game.SeekOnMap(Globe);
        }
        else if (WantedLevel > 0)
        {
            OpenOnMap(WantedLevel);
        }
    }

    private void OpenOnMap(int level)
    {
        string button = LevelBtn.NameOf(City, level);
        string gift = $"{button}/SelBtnProp/PropBtn";

        // That of a level long won may lie behind a button of the interface, and then takes no clicks.
        bool isNew = PlayerRuntimeData.GetCityLevelStatus(level) == (int)ELevelStatus.LS_Usable;
        game.SeekOnMap(isNew && game.IsShown(gift) ? gift : button);
    }
}
