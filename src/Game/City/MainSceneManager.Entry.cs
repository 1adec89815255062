/*
 * Carries the map from entry to everyday running by passing control between callbacks, flags and
 * Update. BeginEntry leads to CheckCompletRestauant, directly or through the replace dialog's
 * callback, and from there to CheckShipMoveAndBeginGuide, directly or once
 * CongratulateRestCompletHandle reports the poster done. StartCheckOpenPanel, called at once or on
 * the ship's arrival, raises CanStartLoginedHandle; the next Update that finds the map quiet
 * lowers it and runs FinishEntry. While the player is idle, Update also serves the activity
 * buttons, posters and achievements.
 */
using Harborbite.City.Celebrations;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Events;
using Harborbite.Level;
using Harborbite.Online.Panels;
using Harborbite.Resources;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;
using Harborbite.World;

namespace Harborbite.City;

// What happens by itself when the map is entered: the cloud-save choice, the poster, the voyage, and then the work of the first quiet
// frame.
public sealed partial class MainSceneManager
{
    private const float contUpdateActivityBtnDelay = 5;
    private const int SocialReminderLevel = 10020221;
    private const int LondonFirstRestaurant = 5;
    private const string ComingSoonPicture = "Assets/Textures/UI/Icons/City/comeSoon.png";

    [Child(Map + "/Tellurion")]
    private readonly TellurionCtrl TellurionGo = null!;

    /// <summary>
    /// Holds the time when the next refresh is due, not that of the last one; 0 makes it due at
    /// once.
    /// </summary>
    private double mLastCheckActPanel;

    /// <summary>The entry waits for the poster.</summary>
    private bool isContratulateRestOpen;

    private bool areTutorialsDue;

    /// <summary>The work of the first quiet frame is still to do.</summary>
    public bool CanStartLoginedHandle { get; private set; }

    internal ActivityPanelNew? mActivityDialog { get; private set; }

    /// <summary>The poster is up, or its rewards are still flying.</summary>
    internal bool congratulateRestaurantFlag { get; private set; }

    /// <summary>The finished city is being celebrated.</summary>
    internal bool isShowCityBox { get; private set; }

    /// <summary>Neither the camera nor the ship nor the tutorial holds the player's attention.</summary>
    internal bool IsQuiet => !Global.IsCityCameraMoving && !IsTakenUp;

    internal bool IsTakenUp => ship.IsStart || BeginnerGuideManager.IsTutorialOpening;

    protected override void Update(float seconds)
    {
        // Tutorials held back by a voyage get started here: the first frame after the ship stops
        // finds them still due.
        BeginEntryTutorials();
        if (CanStartLoginedHandle && IsQuiet)
        {
            // Lowered first, so FinishEntry runs once for each time StartCheckOpenPanel raises it.
            // This stands before the idle test, so the entry does not depend on PlayerGS.
            CanStartLoginedHandle = false;
            FinishEntry();
        }

        if (PlayerStatus.PlayerGS != EPlayerGameStatus.EPGS_Idle)
            return;
        EventHandle();
        if (Global.IsCityCameraMoving)
            return;
        if (PlayerRuntimeData.sCongratulateRestaurant > 0 && !isShowCityBox && !congratulateRestaurantFlag)
        {
            congratulateRestaurantFlag = true;
            UIManager.OpenPanel(Common.CongratulatePassedLevel);
        }

        Notices.WatchForAchievements();
    }

    /// <summary>Goes on with the entry once the poster's rewards have flown.</summary>
    public void CongratulateRestCompletHandle()
    {
        // Update can also open a poster after the entry has gone on; closing that one must not
        // start the ship and the guides again.
        if (isContratulateRestOpen)
            CheckShipMoveAndBeginGuide();
        // sCongratulateRestaurant must be back at 0 by now, or Update opens the poster anew.
        isContratulateRestOpen = congratulateRestaurantFlag = false;
    }

    private static void ServeLevelPanelRequest()
    {
        if (!Global.IsNeedOpenLevelPanel)
            return;
        Global.IsNeedOpenLevelPanel = false;
        if (PlayerRuntimeData.PlayerCanSelectedMaxLevel() is > 0 and var level)
            UIManager.CheckOpenLevelPanel(level);
    }

    /// <summary>Whether the keys have opened a restaurant that the ship has not reached.</summary>
    private static bool CheckIsDeblockingNewShopType()
    {
        // Also records the ship's station in LastCanSelectShopType, whatever the answer.
        int station = Global.LastCanSelectShopType = PlayerRuntimeData.ShipShopType();
        int selectable = PlayerRuntimeData.PlayerCanSelectShopType();
        if (selectable == station)
            return false;
        if (Global.IsPassedMaxLevel)
        {
            Global.IsPassedMaxLevel = false;
            return true;
        }

        if (station > selectable)
            Log.Warning("deblocking new shop error");
        // With the ship at 3 and restaurant 4 selectable the answer is true; at 4 with 5
        // selectable it is false, as restaurants 1 and 5 are left out. IsPassedMaxLevel, tested
        // before, overrides both this exclusion and the order of the two numbers.
        return station < selectable && selectable is not (1 or LondonFirstRestaurant);
    }

    private void ReopenLevelPanelAfterPause()
    {
        if (!Global.IsPauseClickReturenMainCity)
            return;
        Global.IsPauseClickReturenMainCity = false;
        After(0.5f, () =>
        {
            if (!IsTakenUp && !UIManager.CheckPanelOpeningByName(Common.StageClearEventDialog))
                UIManager.OpenPanel(Common.LevelSelectPanel);
        });
    }

    private void BeginEntry()
    {
        // If a tutorial is open or the dialog does not open, the entry goes on and the flag stays
        // up.
        if (Global.AfterCompareTimeStamp_NeedReplace && !BeginnerGuideManager.IsTutorialOpening
            && UIManager.OpenIfBuilt(Common.GameProgressReplaceDialog) is ReplaceProgressDialog choice)
        {
            Global.AfterCompareTimeStamp_NeedReplace = false;
            choice.SetMainSceneStartAct(CheckCompletRestauant);
        }
        else
        {
            CheckCompletRestauant();
        }
    }

    private void CheckCompletRestauant()
    {
        // If a poster is due, the entry stops here: Update opens it and
        // CongratulateRestCompletHandle goes on.
        isContratulateRestOpen = PlayerRuntimeData.sCongratulateRestaurant > 0;
        if (!isContratulateRestOpen)
            CheckShipMoveAndBeginGuide();
    }

    private void CheckShipMoveAndBeginGuide()
    {
        if (BeginnerGuidePanel.Existing is { IsOpened: true } overlay)
            overlay.SetBGMaskImgColor(0, 0, 0, 0);
        ship.Init(CurrentCityID);
        Global.IsFirstEnterMap = false;
        // A ship already under way after Init is not sent off again; the other branch then raises
        // the flag at once, and IsQuiet holds FinishEntry back until the ship stops.
        if (!ship.IsStart && CheckIsDeblockingNewShopType())
            ship.StartShipMove(moveToLevel: true, ArriveAtNewRestaurant);
        else
            StartCheckOpenPanel();

        mLastCheckActPanel = 0;
        areTutorialsDue = true;
        BeginEntryTutorials();
        RemindOfUncutRibbon();
        After(0.3f, Notices.ShowNoticeDialog);
        After(0.5f, Notices.OpenLastGoldsExchangeActivity);
    }

    /// <summary>They wait for the end of a voyage, during which the camera belongs to the ship.</summary>
    private void BeginEntryTutorials()
    {
        if (!areTutorialsDue || ship.IsStart)
            return;
        // Lowered before the checks, so if one of the first two opens a tutorial, the three
        // triggers below are dropped for this entry, not postponed.
        areTutorialsDue = false;
        BeginnerGuideManager.CheckForceBind();
        BeginnerGuideManager.CheckBeginYachtTutorial();
        if (BeginnerGuideManager.IsTutorialOpening)
            return;
        BeginnerGuideManager.CheckTutorial(TriggerType.TicketCount);
        BeginnerGuideManager.CheckTutorial(TriggerType.LevelUsable);
        BeginnerGuideManager.CheckTutorial(TriggerType.FindKey);
    }

    /// <summary>The player may have left between a restaurant's appearance and its opening.</summary>
    private void RemindOfUncutRibbon()
    {
        if (!ship.IsStart && GetCityBuildingByShopId(PlayerRuntimeData.ShipShopType()) is { } reached && reached.UnlockEnable())
            BeginnerGuideManager.CheckTutorial(TriggerType.CanUnlockBuilding, (int)reached.buildingType, reached.Node);
    }

    private void ArriveAtNewRestaurant()
    {
        StartCheckOpenPanel();
        GetCityBuildingByShopId(Global.LastCanSelectShopType)?.PlayRestaurantAppearAnim();
    }

    private void StartCheckOpenPanel()
    {
        CanStartLoginedHandle = true;
        if (GameModeBase.GameWin && PlayerRuntimeData.LevelInfo?.id == SocialReminderLevel)
            MapNotices.RemindOfSocialLogin();
    }

    private void FinishEntry()
    {
        if (PlayerRuntimeData.IsCityRewardDue(CurrentCityID))
        {
            // The celebration replaces the rest of this entry's work, login calendar included; its
            // callback shows the notices.
            CelebrateCity();
            return;
        }

        if (Global.IsJumpingScene)
            return;
        // A pending download goes first and leaves the level panel request standing.
        if (!ShowPendingDownload())
            ServeLevelPanelRequest();
        Notices.LoginHandle();
        if (!ResourceManager.IsCloseDonwloadConfirmDialog)
            ResourceManager.CheckNeedUpdateCityAllRes(CurrentCityID);
        DailyTaskManager.Instance.CheckDailyTaskGoToInCity();
    }

    private static bool ShowPendingDownload()
    {
        if (AssetsManager.NeedLoadShopNum < 1)
            return false;
        if (ResourceManager.GetDownloadItemByShop(AssetsManager.NeedLoadShopNum) is { } item)
        {
            Camera.MoveToTarget(item.Node, 2);
            // Cleared only when the item was found; otherwise the number stays for a later try,
            // though the answer is true either way.
            AssetsManager.NeedLoadShopNum = Common.InvalidValue;
        }

        return true;
    }

    private void CelebrateCity()
    {
        isShowCityBox = true;
        // The last city's id equals the count: with three scenes, city 3 gets this picture in
        // place of a next city.
        if (CurrentCityID == Common.CityScenes.Count)
            NextCityIcon = Assets.Load<Sprite>(ComingSoonPicture);
        UIManager.GetPanelByName<CityPassRewardPanel>(Common.CityPassRewardPanel)?.Celebrate(CurrentCityID, NextCityIcon, () =>
        {
            TellurionGo.PlayTellurionAnimCtrl();
            BeginnerGuideManager.CheckTutorial(TriggerType.CityPassed, CurrentCityID);
            isShowCityBox = false;
            Notices.ShowNoticeDialog();
        });
    }

    private void EventHandle()
    {
        if (mActivityDialog is null || PlayerRuntimeData.PlayerGameID() == 0 || Time.Now < mLastCheckActPanel)
            return;
        // Set only past the guards, so a missing dialog or game id postpones nothing. A refresh at
        // second 12 makes the next one due at 17.
        mLastCheckActPanel = Time.Now + contUpdateActivityBtnDelay;
        foreach (int activity in CDManager.Table<ActivityInfoTable>().getCurrentUsableActivity())
            mActivityDialog.ShowLocalActivityBtn(activity, true);
        mActivityDialog.ShowTopRankBtnOfOnlyEvent();
        mActivityDialog.CheckRewardBtn();
    }
}
