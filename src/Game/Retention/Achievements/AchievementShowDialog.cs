/*
 * Plays a queue of banners from the achievements in the save that are still unannounced. Open
 * starts the ShowNotices routine, which records each achievement as noticed, shows its banner,
 * holds it and lets it sink, then closes the panel when none is left. A click outside the panel,
 * or on a risen banner, can end this early through the same Close, which records the rest. The
 * click handler is attached only while the panel is active.
 */
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Retention.Achievements;

/// <summary>Announces finished achievements, one banner after another. Each comes once, also if the player closes this early.</summary>
public sealed class AchievementShowDialog : CoverPanel
{
    private const int Unannounced = (int)EAchievementRuntimeStatus.EARS_Noticing;
    private const string BannerTemplate = Template.Folder + "Retention/AchievementBanner";
    private const float ShowItem_Y = 300;
    private const float MoveSeconds = 0.7f;
    private const float SinkSeconds = 0.4f;
    private const float HoldSeconds = 1;
    private const float LastHoldSeconds = 3;

    /// <summary>
    /// Read from the save at each use, and copied to a list, so that recording entries does not
    /// disturb a loop over them.
    /// </summary>
    private static List<int> Waiting =>
        [.. PlayerRuntimeData.WaitNotifications.Where(entry => entry.Value == Unannounced).Select(entry => entry.Key)];

    public override void Open()
    {
        base.Open();
        Node.MoveToFront();
        Run(ShowNotices());
    }

    public override void Close()
    {
        // The routine and the clicks can both lead here; the second call must not run the callback
        // again.
        if (!IsOpened)
            return;
        Waiting.ForEach(PlayerRuntimeData.RecordNoticedAchi);
        // The routine has to stop before its banners are destroyed, or it would go on to animate
        // one that is gone.
        StopRoutines();
        Node.DestroyChildren();
        base.Close();
        ReviveAnimFinishCallback();
    }

    /// <summary>A click on a banner leads to the achievements, unless they are open.</summary>
    public void OpenAchievements()
    {
        if (BeginnerGuideManager.IsTutorialOpening || UIManager.CheckPanelOpeningByName(Common.AchievementDialog))
            return;
        Close();
        UIManager.GetExistencePanelByName<MenuPanel>(Common.MenuPanel)?.ClearTrophyBtnNotice();
        UIManager.OpenPanel(Common.AchievementDialog);
    }

    protected override void Activated() => PointerDispatcher.Clicking.Add(CloseOnClickElsewhere);

    protected override void Deactivated() => PointerDispatcher.Clicking.Remove(CloseOnClickElsewhere);

    /// <summary>What the player opens by a click elsewhere must not have to wait for the end of the banners.</summary>
    private void CloseOnClickElsewhere(Node clicked)
    {
        if (!clicked.IsWithin(Node))
            Close();
    }

    private IEnumerator<Wait> ShowNotices()
    {
        while (Waiting is [var next, .. var others])
        {
            // Recording comes first, because the loop reads Waiting again and would otherwise show
            // the same one forever. One that is completed during a hold is picked up too.
            PlayerRuntimeData.RecordNoticedAchi(next);
            Node banner = ShowBanner(next);
            // The rise is part of the wait: 0.7 + 1 = 1.7 seconds with others behind it, 0.7 + 3 =
            // 3.7 for the last.
            yield return Wait.Seconds(MoveSeconds + (others is [] ? LastHoldSeconds : HoldSeconds));
            banner.FadeTo(0, SinkSeconds);
            banner.MoveAnchoredTo(Vector2.Zero, SinkSeconds).Eased(Ease.InQuad).OnComplete(banner.Destroy);
        }
        // Close destroys the banners, so the last one gets its 0.4 seconds to sink.
        yield return Wait.Seconds(SinkSeconds);
        Close();
    }

    private Node ShowBanner(int achievement)
    {
        VoiceManager.PlayGetAchiveSound();
        Node banner = Assets.Load<Template>(BannerTemplate)!.Instantiate(Node);
        banner.Require<Button>().Clicked.Add(OpenAchievements);
        banner.Child<Label>("name").Text = LanguageManager.Instance.GetText(CDManager.Table<AchievementInfoTable>().GetNameID(achievement));

        // Until the banner has risen, a click is meant for what it comes over.
        banner.TakesInput = false;
        banner.Opacity = 0;
        banner.Scale = Vector2.Zero;
        banner.FadeTo(1, MoveSeconds);
        banner.ScaleTo(1, MoveSeconds).Eased(Ease.OutBack);
        banner.MoveAnchoredTo(Vector2.UnitY * ShowItem_Y, MoveSeconds).Eased(Ease.InOutExpo).OnComplete(() => banner.TakesInput = true);
        return banner;
    }
}
