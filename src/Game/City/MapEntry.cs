using Harborbite.City.Celebrations;
using Harborbite.City.Levels;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Profile;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;
using Harborbite.World;

namespace Harborbite.City;

/// <summary>What happens by itself when a city's map is entered, one thing after the other.</summary>
public sealed class MapEntry(MainSceneManager map)
{
    private const int SocialReminderLevel = 10020221;
    private const int LondonFirstRestaurant = 5;
    private const float NewsDelay = 0.3f;
    private const float ReopenDelay = 0.2f;

    /// <summary>How long the camera takes to the globe, which leads on to the next city.</summary>
    private const float WayOnSeconds = 1;
    private const string WorldPicture = "Assets/Textures/UI/Icons/City/comeSoon.png";

    private bool showsCelebration;

    /// <summary>The finished city is being celebrated, or will be as soon as its last key has landed.</summary>
    public bool IsCelebrating => showsCelebration || PlayerRuntimeData.IsCityRewardDue(City);

    private static CameraHandle Camera => CameraHandle.Instance!;

    private int City => map.CurrentCityID;

    private bool HasJustPassedCity =>
        map.LastLevel is { IsFirstWin: true } win && win.Level.lvl == CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(City);

    public IEnumerator<Wait> Play()
    {
        yield return Wait.For(OfferCloudSave());
        yield return Wait.For(ShowPoster());

        bool hasSailed = CastOff();
        if (hasSailed)
            yield return Wait.Until(() => !map.Ship.IsStart);
        if (map.LastLevel is { IsWon: true, Level.id: SocialReminderLevel })
            MapNotices.RemindOfSocialLogin();
        BeginTutorials();
        if (!hasSailed)
        {
            RemindOfUncutRibbon();

            // This may still be the map's first step, and the rest of the scene has yet to start.
            yield return Wait.Frame;
        }

        // After a voyage or a lesson the player has seen enough, and the news keep for the next entry.
        bool hasRoomForMore = !hasSailed && !map.IsTakenUp;
        while (!map.IsQuiet)
            yield return Wait.Frame;
        if (PlayerRuntimeData.IsCityRewardDue(City))
        {
            // No ship leaves the last city, so the key may still be on its way.
            yield return Wait.Until(() => !TouchEventsManager.TouchEventsDict.Holds<LevelBtnTKFly>(TouchEventsType.Map));
            yield return Wait.For(CelebrateCity());
            BringNews();
            yield break;
        }

        ComeToRest();
        if (!hasRoomForMore)
            yield break;
        yield return Wait.Seconds(NewsDelay);
        BringNews();
        yield return Wait.Seconds(ReopenDelay);
        ReopenLevelThatWasLeft();
    }

    /// <summary>Lets the player choose between this save and a cloud copy that has come meanwhile.</summary>
    private static IEnumerator<Wait> OfferCloudSave()
    {
        if (!Global.AfterCompareTimeStamp_NeedReplace || BeginnerGuideManager.IsTutorialOpening
            || UIManager.OpenPanel(Common.GameProgressReplaceDialog) is not ReplaceProgressDialog choice)
            yield break;
        Global.AfterCompareTimeStamp_NeedReplace = false;
        yield return Wait.UntilCalled(choice.SetMainSceneStartAct);
    }

    /// <summary>Shows the poster of a restaurant that has all its stars, until its rewards have flown.</summary>
    private static IEnumerator<Wait> ShowPoster()
    {
        if (PlayerRuntimeData.sCongratulateRestaurant == 0)
            yield break;
        yield return Wait.Until(() => PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Idle && !Global.IsCityCameraMoving);
        yield return Wait.UntilCalled(over => UIManager.Open(new CongratulatePassedLevel.Args(over)));
    }

    private static void BeginTutorials()
    {
        BeginnerGuideManager.CheckForceBind();
        BeginnerGuideManager.CheckBeginYachtTutorial();
        if (BeginnerGuideManager.IsTutorialOpening)
            return;
        BeginnerGuideManager.CheckTutorial(TriggerType.TicketCount);
        BeginnerGuideManager.CheckTutorial(TriggerType.LevelUsable);
        BeginnerGuideManager.CheckTutorial(TriggerType.FindKey);
    }

    private static void ServeLevelPanelRequest()
    {
        if (!Global.IsNeedOpenLevelPanel)
            return;
        Global.IsNeedOpenLevelPanel = false;
        if (PlayerRuntimeData.PlayerCanSelectedMaxLevel() is > 0 and var level)
            UIManager.CheckOpenLevelPanel(level);
    }

    private static bool ShowPendingDownload()
    {
        if (AssetsManager.NeedLoadShopNum < 1)
            return false;
        if (ResourceManager.GetDownloadItemByShop(AssetsManager.NeedLoadShopNum) is { } item)
        {
            Camera.MoveToTarget(item.Node, 2);
            AssetsManager.NeedLoadShopNum = Common.InvalidValue;
        }

        return true;
    }

    /// <summary>Sends the ship in from the sea, out of the city or on to a new restaurant. Answers whether it goes anywhere.</summary>
    private bool CastOff()
    {
        if (BeginnerGuidePanel.Existing is { IsOpened: true } overlay)
            overlay.SetBGMaskImgColor(0, 0, 0, 0);
        map.Ship.Init(City);
        Global.IsFirstEnterMap = false;
        if (!map.Ship.IsStart && CheckIsDeblockingNewShopType())
            map.Ship.StartShipMove(moveToLevel: true, ShowNewRestaurant);
        return map.Ship.IsStart;
    }

    /// <summary>Whether the keys have opened a restaurant that the ship has not reached.</summary>
    private bool CheckIsDeblockingNewShopType()
    {
        int station = Global.LastCanSelectShopType = PlayerRuntimeData.ShipShopType();
        int selectable = PlayerRuntimeData.PlayerCanSelectShopType();
        if (selectable != station && HasJustPassedCity)
            return true;
        if (station > selectable)
            Log.Warning("deblocking new shop error");
        return station < selectable && selectable is not (1 or LondonFirstRestaurant);
    }

    private void ShowNewRestaurant() => map.GetCityBuildingByShopId(Global.LastCanSelectShopType)?.PlayRestaurantAppearAnim();

    /// <summary>The player may have left between a restaurant's appearance and its opening.</summary>
    private void RemindOfUncutRibbon()
    {
        if (map.GetCityBuildingByShopId(PlayerRuntimeData.ShipShopType()) is { } reached && reached.UnlockEnable())
            BeginnerGuideManager.CheckTutorial(TriggerType.CanUnlockBuilding, (int)reached.buildingType, reached.Node);
    }

    private IEnumerator<Wait> CelebrateCity()
    {
        bool isLast = City == Common.CityScenes.Count;
        Sprite? next = isLast ? Assets.Load<Sprite>(WorldPicture) : map.NextCityIcon;
        showsCelebration = true;
        yield return Wait.UntilCalled(over =>
            UIManager.GetPanelByName<CityPassRewardPanel>(Common.CityPassRewardPanel)?.Celebrate(City, next, over));
        showsCelebration = false;
        TellurionCtrl globe = map.MainBgObj.Child<TellurionCtrl>("Tellurion");
        if (!isLast)
            yield return Wait.UntilCalled(shown => Camera.MoveToTarget(globe.Node, WayOnSeconds, shown: shown));
        globe.PlayTellurionAnimCtrl();
        BeginnerGuideManager.CheckTutorial(TriggerType.CityPassed, City);
    }

    private void ComeToRest()
    {
        if (Global.IsJumpingScene)
            return;
        if (!ShowPendingDownload())
            ServeLevelPanelRequest();
        FeatureList.Tell(feature => feature.MapAtRest());
        if (!ResourceManager.IsCloseDonwloadConfirmDialog)
            ResourceManager.CheckNeedUpdateCityAllRes(City);
    }

    private void BringNews()
    {
        if (!map.IsTakenUp)
            FeatureList.Tell(feature => feature.MapNewsDue());
    }

    private void ReopenLevelThatWasLeft()
    {
        if (map.LastLevel is { Ending: LevelEnding.Quit, IsCityLevel: true } && !map.IsTakenUp
            && !UIManager.CheckPanelOpeningByName(Common.StageClearEventDialog))
            UIManager.OpenPanel(Common.LevelSelectPanel);
    }
}
