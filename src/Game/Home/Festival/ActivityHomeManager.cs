/*
 * Stages the arrival on the yacht's festival deck. Created registers the instance and turns home
 * touches off; Start places the camera, opens the player info and prepares the rooms. The Arrive
 * coroutine then zooms in, fades the mask, turns touches on again and shows the decoration bought
 * last. Only after that does it queue the gifts and the news that the festival is over, both for
 * when the player is free.
 */
using Harborbite.City;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Festival;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Home.Festival;

/// <summary>Conducts the yacht's festival deck: its lights go on, and what was bought last finds its place.</summary>
public sealed class ActivityHomeManager : Component
{
    /// <summary>
    /// The sizes the arrival uses, 7.68 and then 5.5, lie between these limits; a changed one
    /// should stay there.
    /// </summary>
    private const float WidestCameraSize = 8.96f, ClosestCameraSize = 4.85f;
    private const float FirstCameraSize = 7.68f, DefaultCameraSize = 5.5f;

    private static readonly PerStart<ActivityHomeManager?> current = new();

    [Child("../HomeCanvas/Ship/Rooms/Deck")] private readonly Node deck = null!;
    [Child("../UICanvas/Medium/FestivalMenu")] private readonly ActivityHomeMenuPanel homeMenuPanel = null!;
    [Child("../UICanvas/Top/YachtMask")] private readonly Image YachtMask = null!;

    /// <summary>Null in every other scene.</summary>
    public static ActivityHomeManager? instance => current.Value.Alive();

    [Child("../HomeCanvas/Ship/Rooms")] public ActivityRoomManager RoomManager { get; private set; } = null!;

    public float CameraBeginScaleInterval { get; set; } = 0.3f;

    /// <summary>
    /// Serves the zoom, the fade of the mask and the wait for both, so they keep in step. With the
    /// default values touches come back 1.3 seconds after Arrive begins: 0.3 before the zoom and 1
    /// for it.
    /// </summary>
    public float CameraScaleDelay { get; set; } = 1;

    protected override int StepOrder => -10;

    protected override void Created()
    {
        current.Value = this;
        ActivityYachtData.CheckActivityYatchData();
        // Arrive turns this on again under the same owner. If that coroutine did not get so far,
        // home touches would stay off.
        TouchEventsManager.SetEventsEnable(TouchEventsType.Home, this, enable: false);
        HomeSceneManager.MakeHeroine(deck.Child("Heroine"));
    }

    protected override void Start()
    {
        CameraHandle camera = CameraHandle.Instance!;
        camera.SetScreenSizeLimite(WidestCameraSize, ClosestCameraSize);
        camera.Camera2D.RestingSize = DefaultCameraSize;
        camera.UpdateScreenSize(FirstCameraSize);
        camera.MoveToPos(deck.Position, 0);
        VoiceManager.PlayCityBg();
        UIManager.OpenPanel(Common.HomePlayerInfoPanel);
        UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.HomePlayerInfoPanel)?.Node.Get<HiddenTopUI>()
            ?.ShowFor(SceneKind.FestivalFloor);
        // Comes before Arrive, which may ask the rooms to show a new item.
        RoomManager.Initialize();
        Run(Arrive());
    }

    private IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(CameraBeginScaleInterval);
        CameraHandle.Instance!.UpdateScreenSize(DefaultCameraSize, CameraScaleDelay);
        YachtMask.FadeTo(0, CameraScaleDelay);
        yield return Wait.Seconds(CameraScaleDelay);
        YachtMask.Node.Active = false;
        TouchEventsManager.SetEventsEnable(TouchEventsType.Home, this, enable: true);
        homeMenuPanel.Initialize();
        if (PlayerRuntimeData.GetLastNewlyPurchasedYachtDecoItem() is { } bought)
        {
            // The mark is cleared once the item has been read into bought, so the next visit does
            // not present the same purchase again.
            PlayerRuntimeData.ResetNewlyPurchasedYachtDecoItemID();
            RoomManager.ShowNewUnlockItem(bought.yachtDecoIndex, bought.skinID);
            homeMenuPanel.ShowChangeItemNode();
        }
        NewsRound.ShowGiftsWhenFree(this, () => Global.IsPlayerFree);
        FestivalActivityData.Instance.ShowFestivalOverWhenDue(this, () => Global.IsPlayerFree);
    }
}
