/*
 * Runs the two ceremonies of a building as coroutines that lock the player out while they play.
 * Appear lets a restaurant rise and leaves it ready, with its ribbon still to cut. UnlockBuilding,
 * begun by UnlockClick, plays the opening, books the levels and the reward, and opens the reward
 * panel, whose callback runs ShowNewLevels. IsInCeremony stays set across that whole chain, so
 * clicks on the building cannot start it again, and ShowNewLevels clears it at the end.
 */
using Harborbite.Analytics;
using Harborbite.City.Celebrations;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Notices;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Buildings;

// How a restaurant appears when the ship arrives, and how a building opens: scissors, fireworks, reward, new levels.
public sealed partial class CityBuilding
{
    public const int CommonUnlockBuildingRewardsBoxID = 8100235;

    private const int FirstLandmarkRewardsBoxID = 8100297;
    private const int FirstLandmark = 3;
    private const int RatingRestaurant = 2;
    private const float UnlockDelayTime = 2.2f;
    private const float FireworksSeconds = 6;
    private const float RumbleSeconds = 1.0833334f;
    private const float RiseSeconds = 3.5f;
    private const float RideSeconds = 1.5f;
    private const float OverviewSize = 9.9f;

    private BuildingUnlockAnimHandle? waitUnlockAnimHandle;

    private static CameraHandle Camera => CameraHandle.Instance!;

    /// <summary>It rises from its site, or is being opened.</summary>
    public bool IsInCeremony { get; private set; }

    /// <summary>What its opening pays.</summary>
    public int RewardPackage
    {
        // A restaurant takes its package from the table, or the common one if the table gives none
        // above zero. Among landmarks only building 3 of city 1 differs: it pays 8100297, while
        // building 3 of city 2 pays 8100235.
        get
        {
            if (IsRestaurant)
            {
                int package = CDManager.Table<CityInfoTable>().GetCityUnlockRestaurantBoxId(CityId, ShopType);
                return package > 0 ? package : CommonUnlockBuildingRewardsBoxID;
            }

            bool isFirstLandmark = CityId == 1 && Id == FirstLandmark;
            return isFirstLandmark ? FirstLandmarkRewardsBoxID : CommonUnlockBuildingRewardsBoxID;
        }
    }

    /// <summary>Lets a restaurant that the ship has reached rise from its site, with a ribbon to cut.</summary>
    public void PlayRestaurantAppearAnim()
    {
        // Appear clears this flag through ShowAsReady, so a restaurant that has risen does not
        // rise again.
        if (isDelayShowAnim)
            Run(Appear());
    }

    /// <summary>Puts the ribbon before a city's first restaurant, when the ship has first arrived.</summary>
    public void ShowFirstRestauantLoadUnlockAnimHandle()
    {
        // A ribbon that Start has already put up is not faded in a second time.
        if (IsUnopenedFirstRestaurant && waitUnlockAnimHandle is null)
            LoadUnlockAnimHandle()?.FadeIn(ribbonDelay: 0, scissorsDelay: 1.5f);
    }

    /// <summary>Locks the interface, the map's buttons and the camera, or releases them.</summary>
    private void HoldPlayer(bool held)
    {
        TouchEventsManager.SetUICanvaseRaycaster(!held);
        MapLocks.InputAndCamera(this, held);
    }

    private BuildingUnlockAnimHandle? LoadUnlockAnimHandle()
    {
        // Loaded once and then reused; each call sets it back to its ready state. The result is
        // null if the template cannot be loaded, so callers have to allow for that.
        string template = $"{Template.Folder}Map/{(IsRestaurant ? "RestaurantUnlock" : "BuildingUnlock")}.prefab";
        waitUnlockAnimHandle ??= Assets.Load<Template>(template)?.Instantiate(buildingImg.Node).Get<BuildingUnlockAnimHandle>();
        waitUnlockAnimHandle?.Node.LocalPosition = Vector2.Zero;
        waitUnlockAnimHandle?.PlayBuildingCanUnlockAnim(buildingType);
        return waitUnlockAnimHandle;
    }

    private IEnumerator<Wait> Appear()
    {
        IsInCeremony = true;
        MapLocks.InputAndCamera(this, locked: true);
        Node.Require<ClipPlayer>().SetTrigger("CDBuilding");
        VoiceManager.PlayBuildingSound();
        yield return Wait.For(SkippableWait.For(RumbleSeconds));

        lockGo?.Active = false;
        // Clears the delay that makes UnlockClick ignore clicks; until the end of the rise
        // IsInCeremony still holds them off.
        ShowAsReady();
        FadeTip();
        PlayBuildingAnim(appears: true);
        // The scissors need 2.5 seconds of delay and 1 of fading, which is just RiseSeconds. If
        // the wait below ends sooner, EndFadeIn completes both fades.
        LoadUnlockAnimHandle()?.FadeIn(ribbonDelay: 1, scissorsDelay: 2.5f);
        waitUnlockAnimHandle?.PlayDustAnim();
        After(2.7f, () => VoiceManager.PlayUnlockBuildSound());
        yield return Wait.For(SkippableWait.For(RiseSeconds));
        waitUnlockAnimHandle?.EndFadeIn();

        IsInCeremony = false;
        MapLocks.InputAndCamera(this, locked: false);
        // Comes after the release, when UnlockClick accepts a click on the building again.
        BeginnerGuideManager.CheckTutorial(TriggerType.CanUnlockBuilding, (int)BuildingType.BT_Restaurant, Node);
    }

    private IEnumerator<Wait> UnlockBuilding()
    {
        IsInCeremony = true;
        HoldPlayer(true);
        LoadUnlockAnimHandle()?.PlayBuildingWaitUnlockAnim(buildingType);
        // Only a building with a present has this step; the fireworks wait until the present has
        // burst.
        if (lockGo?.Get<BuildingQuest>() is { } quest)
            yield return Wait.For(quest.Open());
        UnlockBuildingEnd();
        // Shorter than the fireworks: the reward comes after 2.2 seconds, while they go on until
        // 6.
        yield return Wait.For(SkippableWait.For(UnlockDelayTime));
        Payment paid = UnlockCompeleted();
        UnlockBuildingReward(paid);
    }

    private void UnlockBuildingEnd()
    {
        waitUnlockAnimHandle?.PlayFireworks(FireworksSeconds);
        if (waitUnlockAnimHandle is not null)
            Assets.TryLoad<Template>(BuildingAssets.Opening(CityId, Id))?.Instantiate(waitUnlockAnimHandle.Node);
        // A restaurant already shows its finished building, from Start or from Appear. A landmark
        // rises only now.
        if (!IsRestaurant)
        {
            waitUnlockAnimHandle?.PlayDustAnim();
            PlayBuildingAnim(appears: true);
        }
    }

    /// <summary>The new levels and the reward go into one save, so that quitting can neither lose the reward nor repeat it.</summary>
    private Payment UnlockCompeleted()
    {
        // Goes first, because ShowDecorations, RefreshDownloadState and ChangeRuzPos below all
        // decide by isLock.
        RemoveLock();
        PlayerRuntimeData.UnlockNewWatchMaxLevels();
        // Created never locks a building with UnlockLevel 0, so the opening of the first
        // restaurant is noted separately.
        if (UnlockLevel == 0)
            PlayerRuntimeData.NoteFirstRestaurantOpened(CityId);
        Payment paid = Wallet.Pay(Reward.Package(RewardPackage));
        TaskEvents.Report(EDailyTaskType.EDTT_UnlockBuilding);
        DataAnalysis.RecordRegionUnlocked(CityId, PlayerRuntimeData.PlayerCanSelectShopType(), Id,
            PlayerRuntimeData.PlayerGolds(), Global.CurrentPower, PlayerRuntimeData.PlayerDiamons());

        BuildingTip?.Active = false;
        waitUnlockAnimHandle?.StopBuildingUnlockAnim();
        ShowDecorations(isOpen: true);
        ChangeRuzPos(isPassAllLevel: false);
        OnUnlock.Raise();
        return paid;
    }

    private void UnlockBuildingReward(Payment paid)
    {
        // The reward is already booked; the panel only shows it. If the map is left before the
        // callback comes, the ride to the new levels is dropped.
        UIManager.Open(new BuildingRewardPanel.Args(paid, Id, buildingType, NameId, () => this.Alive()?.Run(ShowNewLevels())));

        // The camera stays locked: it will show the new levels.
        TouchEventsManager.SetUICanvaseRaycaster(true);
        MapLocks.Input(this, locked: false);
    }

    private IEnumerator<Wait> ShowNewLevels()
    {
        HoldPlayer(true);
        // Set before the update, so that the new level buttons fly out from this building.
        City.Path.CurLevelBtnStartFlyPos = Middle;
        City.Path.UpdateActivityLevel(UnlockLevel, playAnim: true);
        // Zooms out while the buttons appear; after any tutorial the camera rides to the newest
        // level and back to its default size.
        Camera.UpdateScreenSize(OverviewSize, RideSeconds);
        yield return Wait.For(SkippableWait.For(RideSeconds));
        yield return Wait.For(CheckTutorialAfterUnlock());
        int newest = PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true);
        yield return Wait.For(Camera.MoveAndZoom(
            MainSceneManager.DefaultCameraSize, RideSeconds, (seconds, shown) => Camera.MoveToLevel(newest, seconds, shown)));

        IsInCeremony = false;
        HoldPlayer(false);
        if (ShopType == RatingRestaurant)
            Rating.Offer(afterWin: false);
        City.QueueNewestLevel();
    }

    private IEnumerator<Wait> CheckTutorialAfterUnlock()
    {
        City.Path.CheckGiftTutorials();
        // City 2 and building 3 give 203.
        BeginnerGuideManager.CheckTutorial(TriggerType.UnlockBuilding, TutorialParameter(CityId, Id));
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            // Whatever kind of tutorial it is, it gets the player for as long as it lasts.
            HoldPlayer(false);
            yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
            // Locked again, because the camera ride is still to come.
            HoldPlayer(true);
        }
    }
}
