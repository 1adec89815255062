using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save;

namespace Harborbite.City.Levels;

/// <summary>The level buttons of a city's map: their art, how they appear, and which of them holds what.</summary>
public sealed class LevelPath : Component
{
    private const string HintBubblePath = "Assets/Prefabs/Map/HintBubbleAnim.prefab";
    private const int Open = (int)ELevelStatus.LS_Usable;
    private const int Finished = (int)ELevelStatus.LS_Passed3;

    private readonly Dictionary<int, LevelBtn> levelBtns = [];
    private MainSceneManager map = null!;
    private ClipPlayer? HintBubbleAnimGo;

    /// <summary>The face of a locked level.</summary>
    public Sprite? ClockImg { get; set; }

    public Sprite? YellowColor { get; set; }

    public Sprite? BlueColor { get; set; }

    /// <summary>The pictures of one star, two stars and so on.</summary>
    public Sprite[] StarList { get; set; } = [];

    /// <summary>Where on a button each of the three stars lands.</summary>
    public Vector2[] StarsPos { get; set; } = [];

    public Sprite? RewardKeySprite { get; set; }

    public Sprite? RewardTicketSprite { get; set; }

    public Template? BtnUnlockEffectObj { get; set; }

    /// <summary>The seconds between two buttons that fly in.</summary>
    public float LevelBtnDisplayDelay { get; set; } = 0.2f;

    public float LevelBtnSpeed { get; set; } = 1000;

    /// <summary>Where new buttons fly in from.</summary>
    public Node? CurLevelBtnStartFlyPos { get; set; }

    public Sprite? RedColor { get; set; }

    public IReadOnlyDictionary<int, LevelBtn> Buttons => levelBtns;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public void RegisterLevelButtons(MainSceneManager owner)
    {
        map = owner;
        foreach (LevelBtn button in map.MainBgObj.Child("LevelBtns").AllBelow<LevelBtn>(includeHidden: true))
        {
            button.Init(map);
            levelBtns.Add(button.Level, button);
        }

        var room = new MapRoom(map.MainBgObj, MapGuide.ViewsOf(map.CurrentCityID).Widest);
        foreach (LevelBtn button in levelBtns.Values)
            button.PlacePrizes(room);
    }

    public Sprite? GetLevelStarImg(int stars) => StarList.ElementAtOrDefault(stars - 1);

    public Node? GetLevelBtn(int level) => levelBtns.GetValueOrDefault(level)?.Node;

    public Vector2 GetLevelPos(int level) => GetLevelBtn(level)?.Position ?? Vector2.Zero;

    public int GetContainsTicketLevel() => FindLowest(button => button.TicketIndex > 0);

    public int GetContainsKeyLevel() => FindLowest(button => button.ContainsLevelKey());

    public int GetContainsStarLevel(int star) => FindLowest(button => button.levelStatus == star);

    /// <summary>The lowest level among those that are least advanced, if their status is below this one; else -1.</summary>
    public int GetBeforeStarLevel(int star)
    {
        for (int status = 1; status < star; status++)
        {
            int level = GetContainsStarLevel(status);
            if (level > 0)
                return level;
        }
        return Common.InvaildLevel;
    }

    /// <summary>The lowest level whose next sub-level has a goal of this kind, or -1.</summary>
    public int GetContainsGoalLevel(GoalType goal) => FindLowestUnfinished(next => next.Goal == goal);

    /// <summary>The lowest level of a restaurant that still has a star to win, or -1.</summary>
    public int GetLevelOfRestaurant(int restaurant) => FindLowestUnfinished(next => next.region == restaurant);

    /// <summary>Shows the buttons of the reached levels after <paramref name="from"/>: at once, or flying in one by one.</summary>
    public void UpdateActivityLevel(int from, bool playAnim)
    {
        int reached = Math.Min(PlayerRuntimeData.PlayerMaxLevel(), levelBtns.Count);
        foreach (int level in Enumerable.Range(1, reached).Skip(from))
        {
            map.Friends.HideAt(level);
            if (playAnim)
                After(LevelBtnDisplayDelay * (level - reached + LevelInfoTable.LevelsPerBlock), () => PlayLevelBtnAnim(level));
            else
                InitSelBtnLevel(level);
        }
    }

    /// <summary>Tells the tutorial of the boosters that can be taken.</summary>
    public void CheckGiftTutorials()
    {
        foreach (LevelBtn button in levelBtns.Values)
            button.CheckGiftTutorial();
    }

    public void InitSelBtnLevel(int level) => levelBtns.GetValueOrDefault(level)?.RefreshLevelBtn();

    public void PlayLevelBtnAnim(int level) => levelBtns.GetValueOrDefault(level)?.PlayAnim(CurLevelBtnStartFlyPos, LevelBtnSpeed);

    /// <summary>Says "coming soon" over something that cannot be played yet.</summary>
    public void PlayHintBubbleAnim(Node parent)
    {
        HintBubbleAnimGo = HintBubbleAnimGo.Alive() ?? Assets.Load<Template>(HintBubblePath)?.Instantiate(parent).Get<ClipPlayer>();
        if (HintBubbleAnimGo is not { IsPlaying: false })
            return;
        HintBubbleAnimGo.Node.SetParent(parent);
        HintBubbleAnimGo.Node.LocalPosition = Vector2.Zero;
        HintBubbleAnimGo.Play();
    }

    private int FindLowestUnfinished(Func<LevelInfo, bool> matches) => FindLowest(button =>
    {
        int status = PlayerRuntimeData.GetCityLevelStatus(button.Level);
        return status is >= Open and < Finished && matches(Levels.GetLevelInfo(map.CurrentCityID, button.Level, status));
    });

    private int FindLowest(Func<LevelBtn, bool> matches) =>
        Enumerable.Range(1, Math.Min(PlayerRuntimeData.PlayerMaxLevel(), levelBtns.Count))
            .FirstOrDefault(level => matches(levelBtns[level]), Common.InvaildLevel);
}
