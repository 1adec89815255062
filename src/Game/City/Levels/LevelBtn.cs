using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engagement;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.City.Levels;

/// <summary>The button of one level on a city's map: its lock or its stars, and the key and ticket that it still pays.</summary>
public sealed partial class LevelBtn : Component
{
    private const int Open = (int)ELevelStatus.LS_Usable;
    private const int Finished = (int)ELevelStatus.LS_Passed3;
    private const int NoCampaignLock = -1;
    private const string Effects = Template.Folder + "Map/";

    [Child]
    private readonly Button button = null!;

    [Child("Color")]
    private readonly Image colorImg = null!;

    [Child("Star_1")]
    private readonly Image stars = null!;

    [Child("BigStar")]
    private readonly Node bigStar = null!;

    [Child("LevelTxt")]
    private readonly Label levelTxt = null!;

    [Child("Rewards")]
    private readonly Node rewardsGrid = null!;

    private MainSceneManager city = null!;
    private LevelPath path = null!;
    private BoosterGift? gift;
    private Node? lockBrand;
    private bool forceBlue;

    /// <summary>The status before the last win, until its star has landed.</summary>
    private int? statusBefore;

    /// <summary>The order below which the light of a newly reached level is drawn.</summary>
    public int BtnUnlockEffectSort { get; set; }

    /// <summary>The number within the city: the last part of the object's name.</summary>
    public int Level { get; private set; }

    /// <summary>The status that was last drawn.</summary>
    public int levelStatus { get; private set; }

    public bool Islock { get; private set; } = true;

    /// <summary>A button is not on the map before its first refresh.</summary>
    public bool IsShown => colorImg.Node.Active;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private int StoredStatus => PlayerRuntimeData.GetCityLevelStatus(Level);

    public static string NameOf(int city, int level) =>
        Common.CheckIsActivityWorld(city) ? $"ActBtn-{city - Common.ActivityCityMinValue}-{level}" : $"SelBtn-{city}-{level}";

    /// <summary>Lets a button that was pressed spring back, and then runs the action.</summary>
    public static void SpringBack(Node button, Action released)
    {
        Tween.StopAll(button);
        button.Scale = new Vector2(0.5f);
        button.ScaleTo(1, 0.2f).Eased(Ease.OutBounce).OnComplete(released);
    }

    public void Init(MainSceneManager sManager)
    {
        city = sManager;
        path = sManager.Path;
        Level = int.Parse(Node.Name.Split('-')[^1]);
        button.Interactable = false;
        gift = BoosterGift.CheckPropBubble(this, city.CurrentCityID);
        if (city.LastLevel is { StatusBefore: > 0 } win && win.Level.lvl == Level)
            statusBefore = win.StatusBefore;
    }

    public void Press() => city.Guide.OnLevelSelectCallback(this);

    /// <summary>Draws the stored status, without a star that is still to land.</summary>
    public void RefreshLevelBtn()
    {
        int status = StoredStatus;
        int landedStatus = statusBefore ?? status;

        // Until the third star has landed, all of the button stays as it was.
        Draw(status == Finished ? landedStatus : status, landedStatus);
        levelStatus = status;
    }

    /// <summary>Tells the tutorial of a booster that can be taken here.</summary>
    public void CheckGiftTutorial() => gift?.RefreshPropBubbleBtn();

    /// <summary>Marks this level as the one to play next.</summary>
    public void ChangeToBlueBtn()
    {
        forceBlue = true;
        colorImg.Sprite = path.BlueColor;
        AddBlueBtnPS();
    }

    private static Node? Make(string template, Node parent) => Assets.Load<Template>(template)?.Instantiate(parent);

    /// <summary>Draws the star of the last win too, from now on; false if there is none to add.</summary>
    private bool TryDrawWonStar()
    {
        if (statusBefore is null)
            return false;
        statusBefore = null;
        RefreshLevelBtn();
        return true;
    }

    private void Draw(int status, int starStatus)
    {
        UpdateLock(status);
        button.Interactable = !Islock && StoredStatus < Finished;
        levelTxt.Node.Active = !Islock;
        levelTxt.Text = $"{Level}";
        DrawFace(status);
        stars.Sprite = path.GetLevelStarImg(starStatus - Open);
        stars.Node.Active = !Islock && status != Finished && stars.Sprite is not null;
        ShowRewardsLeft();
        bigStar.Active = status == Finished;
        city.Friends.CreatFriendPicPropInLevelBtn(this);
    }

    /// <summary>A level is blue when it first appears. If it is drawn again, it stays blue only as the one to play next.</summary>
    private void DrawFace(int status)
    {
        colorImg.Node.Active = true;
        bool isNew = status == Open && levelStatus != Open;
        bool isNext = forceBlue && status != Finished;
        if (Islock)
            colorImg.Sprite = path.ClockImg;
        else if (isNew || isNext)
        {
            colorImg.Sprite = path.BlueColor;
            AddBlueBtnPS();
        }
        else
            colorImg.Sprite = path.YellowColor;
    }

    /// <summary>A level is locked until the player reaches it, and for as long as a campaign holds it back.</summary>
    private void UpdateLock(int status)
    {
        Islock = status < Open;
        int lockedFrom = DDNAManager.GetLockLevelID(out int daysLeft);
        if (lockedFrom == NoCampaignLock)
            return;
        int next = Levels.GetLevelID(city.CurrentCityID, Level, LevelInfoTable.FixedSubLevel(status));
        Islock |= next >= lockedFrom;

        // Only the first level that is held back says for how long.
        if (next == lockedFrom)
            ShowDaysLeft(daysLeft);
        else
            lockBrand?.Active = false;
    }

    private void ShowDaysLeft(int days)
    {
        lockBrand ??= Make(Effects + "LockBrand", Node);
        lockBrand?.Child<Label>("Text").Text = LanguageManager.Instance.GetText(TextIds.DaysLeft, days);
        lockBrand?.Active = true;
    }
}
