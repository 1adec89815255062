using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>
/// What is seen of a task between its payment and its end. The save knows only these two, so a player who leaves in between
/// sees it again. A tap hurries every step.
/// </summary>
public sealed class HomeTaskFlow(HomeSceneManager home)
{
    private const float ApproachSeconds = 1.2f;
    private const float ShowSeconds = 0.9f;
    private const float ShowRoomSeconds = 0.8f;

    /// <summary>So long the player has the room to himself, with what he has just done there, before anything else is offered.</summary>
    private const float LookSeconds = 2;

    private bool isGiftOpen;
    private bool hasOfferedVideo;

    /// <summary>A paid task is being carried out.</summary>
    public bool IsBusy { get; private set; }

    private static TaskInfoTable Table => CDManager.Table<TaskInfoTable>();

    private static YachtTaskManager Tasks => YachtTaskManager.Instance;

    /// <summary>
    /// Pays for a task, unless that is done, and carries it out. Answers false, and takes nothing, if the tickets do not suffice.
    /// </summary>
    public bool Begin(int task)
    {
        if (IsBusy)
            return false;
        bool isPaid = Tasks.IsPaid || Tasks.Pay(task);
        if (!isPaid)
            return false;
        BeginnerGuideManager.CheckTutorial(TriggerType.HomeSceneCompleteHidePartyTask, task);
        home.Run(Resume());
        return true;
    }

    /// <summary>Carries out the task that is paid for, if there is one, on whichever floor it is.</summary>
    public IEnumerator<Wait> Resume()
    {
        if (IsBusy || !Tasks.IsPaid || Tasks.CurrentTask is not { } task)
            yield break;
        int room = TaskInfoTable.GetRoomId(task);
        if (home.RoomOf(room) is not { } place)
        {
            Global.JumpSceneToHome(Common.GetFloorIndexByRoomId(room));
            yield break;
        }

        IsBusy = true;
        SetLocked(true);
        yield return Wait.For(Play(task, place));

        Tasks.TaskFinalStep(task);
        Payment? gifts = Tasks.PayGifts()?.HoldWhile(() => IsBusy && home.IsAlive());
        TaskEvents.Report(EDailyTaskType.EDTT_ReplaceNewSkin);
        home.Refresh();
        ShowWholeRoom(place);
        yield return Wait.For(SkippableWait.For(ShowRoomSeconds + LookSeconds));
        if (gifts is not null)
            ShowGifts(gifts);
        SetLocked(false);
        IsBusy = false;
        while (isGiftOpen)
            yield return Wait.Frame;
        NotifyTutorial(task);
        if (!hasOfferedVideo)
            yield return Wait.For(OfferVideo());
        home.OfferNextTask();
    }

    private void ShowGifts(Payment gifts)
    {
        isGiftOpen = true;
        new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow, Closed = () => isGiftOpen = false }.Begin(gifts);
    }

    private void SetLocked(bool locked)
    {
        TouchEventsManager.SetEventsEnable(TouchEventsType.Home, home, enable: !locked, autoReset: false);
        TouchEventsManager.SetMoveable(TouchEventsType.Home, home, enable: !locked);
    }

    private static void NotifyTutorial(int task)
    {
        (ETaskActionType action, int subject) = Table.WorkOf(task);
        BeginnerGuideManager.CheckTutorial(
            action == ETaskActionType.TAT_UnlockRoom ? TriggerType.UnlockHome : TriggerType.UnlockYachtItem, subject);
    }

    /// <summary>Once a visit: a player who declines is not asked again after the next task.</summary>
    private IEnumerator<Wait> OfferVideo()
    {
        hasOfferedVideo = HomeTaskAdsDialog.OpenIfDue();
        while (UIManager.CheckPanelOpeningByName(Common.HomeTaskAdsDialog) || AdsManager.IsShowing || Global.IsHaveRewardPanel)
            yield return Wait.Frame;
        if (hasOfferedVideo)
            yield return Wait.Until(() => MultiPanelCtrl.IsClearing);
    }

    private IEnumerator<Wait> Play(int task, YachtRoom room)
    {
        (ETaskActionType action, int subject) = Table.WorkOf(task);
        YachtItem? item = home.ItemOf(subject);
        yield return Wait.For(MoveCameraTo(item?.Place ?? room.Node.Position, item is null));
        switch (action)
        {
            case ETaskActionType.TAT_UnlockRoom:
                VoiceManager.PlayReplaceSkin();
                room.OpenShutters();
                yield return Wait.For(SkippableWait.For(ShowSeconds));
                break;
            case ETaskActionType.TAT_RemoveItem when item is not null:
                item.Vanish();
                yield return Wait.For(SkippableWait.For(ShowSeconds));
                if (room.Items.Count(other => other.IsJunk && other.Node.Active) <= 1)
                {
                    room.ShowClean();
                    yield return Wait.For(SkippableWait.For(ShowSeconds));
                }
                break;
            case ETaskActionType.TAT_ActivateItem when item is not null:
                item.Preview(Math.Max(1, YachtItemManager.Instance.SkinOf(subject)));
                ReplaceSkinAnimHandle.PlayReplaceSkinAnim(item);
                yield return Wait.For(SkippableWait.For(ShowSeconds));
                SetLocked(false);
                yield return Wait.UntilCalled(picked => UIManager.Open(new HomeItemSkinDialog.Args(subject, task, picked)));
                SetLocked(true);
                break;
        }
    }

    /// <summary>Lets the player see the whole room again.</summary>
    private static void ShowWholeRoom(YachtRoom room)
    {
        CameraHandle camera = CameraHandle.Instance!;
        camera.UpdateScreenSize(HomeSceneManager.DefaultCameraSize, ShowRoomSeconds);
        camera.MoveToPos(room.Node.Position, ShowRoomSeconds);
    }

    private static IEnumerator<Wait> MoveCameraTo(Vector2 place, bool isWide)
    {
        CameraHandle camera = CameraHandle.Instance!;
        float size = isWide ? HomeSceneManager.DefaultCameraSize : HomeSceneManager.PieceCameraSize;
        camera.UpdateScreenSize(size, ApproachSeconds);
        camera.MoveToPos(place, ApproachSeconds);
        yield return Wait.For(SkippableWait.For(ApproachSeconds));
        if (!Global.IsCityCameraMoving)
            yield break;
        camera.UpdateScreenSize(size);
        camera.MoveToPos(place, 0);
    }
}
