using Harborbite.City.Celebrations;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Items;
using Harborbite.Online.Account;
using Harborbite.Profile;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;
using Harborbite.World;

namespace Harborbite.City;

/// <summary>
/// All that happens by itself when a city's map is entered, each thing when the one before is over: what the level brought, what that
/// opened, the news, and the way to the next level. A player who goes ahead himself is only held up by what his days have brought.
/// </summary>
public sealed class MapEntry(MainSceneManager map)
{
    private const int LondonFirstRestaurant = 5;

    /// <summary>The map is the player's for so long before something comes up by itself: one panel often leads to another.</summary>
    private const float FreeSeconds = 0.3f;

    /// <summary>How long the camera takes to the globe, which leads on to the next city.</summary>
    private const float WayOnSeconds = 1;
    private const string WorldPicture = "Assets/Textures/UI/Icons/City/comeSoon.png";

    /// <summary>What the tutorial may have to say of the map after a level.</summary>
    private static readonly IReadOnlyList<TriggerType> lessons =
        [TriggerType.FirstBeginYacht, TriggerType.TicketCount, TriggerType.LevelUsable, TriggerType.FindKey];

    private bool showsCelebration;
    private bool hasPlayed;
    private DateTime day;

    /// <summary>What the last level brought has been shown, or cut short.</summary>
    public bool AreWinningsShown { get; private set; }

    /// <summary>The finished city is being celebrated, or will be as soon as its last key has landed.</summary>
    public bool IsCelebrating => showsCelebration || PlayerRuntimeData.IsCityRewardDue(City);

    /// <summary>The player has come on another day since the map has told its news.</summary>
    public bool IsNewDay => Presence.Day != day;

    /// <summary>The bar that is still taking away the first lost heart, with a lesson to follow. Null at all other times.</summary>
    private static PlayerInfoPanel? HeartLessonBar =>
        PlayerInfoPanel.Shown is { IsHeartLeaving: true } bar && BeginnerGuideManager.IsLessonDue(TriggerType.ReduceEnergyInMap)
            ? bar
            : null;

    private static CameraHandle Camera => CameraHandle.Instance!;

    private int City => map.CurrentCityID;

    /// <summary>The player has come from a level, and has turned to another himself.</summary>
    private bool HasGoneAhead => hasPlayed && map.LastLevel is null;

    private bool HasJustPassedCity =>
        map.LastLevel is { IsFirstWin: true } win && win.Level.lvl == CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(City);

    public IEnumerator<Wait> Play()
    {
        hasPlayed = map.LastLevel is not null;
        yield return Wait.For(OfferCloudSave());

        // What the level has opened takes the player anyway, as the gifts of his days do. Whoever went on at once would never see it.
        bool hasGift = DayGifts.AreWaiting;
        bool isLedOn = hasGift || map.Ship.IsDue || CheckIsDeblockingNewShopType() || lessons.Any(BeginnerGuideManager.IsLessonDue);
        MapLocks.Input(map, locked: isLedOn);
        yield return Wait.For(ShowWinnings(isLedOn));
        AreWinningsShown = true;
        while (map.IsPlayerElsewhere)
            yield return Wait.Frame;
        yield return Wait.For(ShowPoster());

        SendShip();
        yield return Wait.Until(() => map is { Ship.IsStart: false, IsBuildingInCeremony: false });
        BeginLessons();
        bool isShownShop = BeginnerGuideManager.CurrentID == GuideSteps.ShopEntry;
        MapLocks.Input(map, locked: false);
        if (HeartLessonBar is { } bar)
            yield return Wait.Until(() => !bar.IsHeartLeaving);
        yield return Wait.For(WaitUntilFree(hasGift ? 0 : FreeSeconds));

        bool isCelebrated = PlayerRuntimeData.IsCityRewardDue(City);
        if (isCelebrated)
            yield return Wait.For(CelebrateCity());
        yield return Wait.For(ShowNews(mayAsk: !isShownShop));
        if (!isCelebrated && !TryShowPendingDownload())
            map.Guide.OpenNextLevel();
    }

    /// <summary>Whoever has left the game open overnight finds what the day brings as if he had just come.</summary>
    public IEnumerator<Wait> PlayNewDay()
    {
        hasPlayed = false;
        yield return Wait.For(WaitUntilFree());
        yield return Wait.For(ShowNews());
    }

    /// <summary>Lets the player choose between this save and a cloud copy that has come meanwhile.</summary>
    private static IEnumerator<Wait> OfferCloudSave()
    {
        // By a choice between two saves of this computer, he may have answered already.
        Global.AfterCompareTimeStamp_NeedReplace &= !CloudCopy.IsOurs(PlayerRuntimeData.ServerData);
        if (!Global.AfterCompareTimeStamp_NeedReplace || BeginnerGuideManager.IsTutorialOpening)
            yield break;
        if (UIManager.OpenPanel(Common.GameProgressReplaceDialog) is not ReplaceProgressDialog choice)
            yield break;
        Global.AfterCompareTimeStamp_NeedReplace = false;
        yield return Wait.UntilCalled(choice.SetMainSceneStartAct);
    }

    /// <summary>Shows the poster of a restaurant that has all its stars, until its rewards have flown.</summary>
    private IEnumerator<Wait> ShowPoster()
    {
        if (PlayerRuntimeData.sCongratulateRestaurant == 0)
            yield break;
        MapLocks.Input(map, locked: false);
        yield return Wait.Until(() => PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Idle && !Global.IsCityCameraMoving);
        yield return Wait.UntilCalled(over => UIManager.Open(new CongratulatePassedLevel.Args(over)));

        // While they flew, the player may have turned to something. The ship would lock him in there, with a lesson that he cannot answer.
        while (map.IsPlayerElsewhere)
            yield return Wait.Frame;
    }

    private static bool TryShowPendingDownload()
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

    /// <summary>Waits until the map has been the player's for a moment. Without one, what follows comes before he can click.</summary>
    private IEnumerator<Wait> WaitUntilFree(float seconds = FreeSeconds)
    {
        double freeSince = Time.Now;
        while (!map.IsPlayerFree || Time.Now < freeSince + seconds)
        {
            yield return Wait.Frame;
            if (!map.IsPlayerFree)
                freeSince = Time.Now;
        }
    }

    /// <summary>
    /// Plays on its button what the last level has brought. Whatever the player opens meanwhile cuts that short, and has him for itself.
    /// Where he is led on anyway, any click takes him there.
    /// </summary>
    private IEnumerator<Wait> ShowWinnings(bool isLedOn)
    {
        if (map.LastLevel is not { StatusBefore: > 0 } win || map.Path.Buttons.GetValueOrDefault(win.Level.lvl) is not { } button)
            yield break;
        Routine show = map.Run(button.ShowWin(win));
        yield return Wait.Until(() => show.IsDone || map.IsPlayerElsewhere || (isLedOn && Input.WentDown));
        show.Stop();
        button.EndWin();
        map.RefreshBuildTipText();
    }

    /// <summary>Sends the ship in from the sea, out of the city or on to a new restaurant.</summary>
    private void SendShip()
    {
        if (BeginnerGuidePanel.Existing is { IsOpened: true } overlay)
            overlay.SetBGMaskImgColor(0, 0, 0, 0);
        Global.LastCanSelectShopType = PlayerRuntimeData.ShipShopType();
        map.Ship.Init(City);
        if (!map.Ship.IsStart && CheckIsDeblockingNewShopType())
            map.Ship.StartShipMove(moveToLevel: true, ShowNewRestaurant);
    }

    /// <summary>Whether the keys have opened a restaurant that the ship has not reached.</summary>
    private bool CheckIsDeblockingNewShopType()
    {
        int station = PlayerRuntimeData.ShipShopType();
        int selectable = PlayerRuntimeData.PlayerCanSelectShopType();
        if (selectable != station && HasJustPassedCity)
            return true;
        if (station > selectable)
            Log.Warning("deblocking new shop error");
        return station < selectable && selectable is not (1 or LondonFirstRestaurant);
    }

    private void ShowNewRestaurant() => map.GetCityBuildingByShopId(Global.LastCanSelectShopType)?.PlayRestaurantAppearAnim();

    /// <summary>Tells the tutorial of all on the map that may need a word. The first that does gets the player.</summary>
    private void BeginLessons()
    {
        BeginnerGuideManager.CheckForceBind();
        map.Path.CheckGiftTutorials();
        foreach (TriggerType lesson in lessons)
        {
            if (!BeginnerGuideManager.IsTutorialOpening)
                BeginnerGuideManager.CheckTutorial(lesson);
        }
        map.CheckBuildingUnlockTutorial();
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
            yield return Wait.UntilCalled(shown => Camera.MoveToGlobe(WayOnSeconds, shown));
        globe.PlayTellurionAnimCtrl();
        BeginnerGuideManager.CheckTutorial(TriggerType.CityPassed, City);
    }

    /// <summary>
    /// First what belongs to an arrival; then all that is the player's, his days' gifts before what he has won; and then one thing at most
    /// that wants something of him, unless he has gone ahead meanwhile.
    /// </summary>
    /// <param name="mayAsk">Nothing has wanted something of him yet.</param>
    private IEnumerator<Wait> ShowNews(bool mayAsk = true)
    {
        day = Presence.Day;
        var round = new NewsRound();
        while (round.TryShowNextForPlayer())
            yield return Wait.For(WaitUntilFree());
        if (TryAskForDownload() || (mayAsk && !HasGoneAhead && NewsRound.TryShowRequest()))
            yield return Wait.For(WaitUntilFree());
    }

    /// <summary>Begins to download the rest of the city, and returns whether the player is asked first.</summary>
    private bool TryAskForDownload() => !ResourceManager.IsCloseDonwloadConfirmDialog
        && ResourceManager.CheckNeedUpdateCityAllRes(City) && UIManager.CheckPanelOpeningByName(Common.DownloadConfirmDialog);
}
