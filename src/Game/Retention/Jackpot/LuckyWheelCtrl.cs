using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI;
using Harborbite.StatusBar;
using Harborbite.UI;
using Harborbite.UI.Figures;

namespace Harborbite.Retention.Jackpot;

public enum LuckyWheelState { ISWaitRoll, IsBeginRoll, IsRolling, IsBeginRollDown, IsWaitGetReward, IsAllDone }

/// <summary>
/// The wheel of the jackpot. Its one button spins, stops and claims. The prize is in the save as soon as the player stops the wheel; all
/// that follows only shows it, and leads back to the map.
/// </summary>
public sealed class LuckyWheelCtrl : StandardPanel
{
    private const float SlotAngle = 360f / JackpotInfo.SlotCount;
    private const float DegreesPerSecond = 450;
    private const float StartSeconds = 2.4f;
    private const float StopSeconds = 7.5f;

    /// <summary>
    /// The wheel slows down over its last three turns and a slot. So it goes on at the speed that it had, and is still seen to move when
    /// little time is left.
    /// </summary>
    private const float StopAngle = 3 * 360 + SlotAngle;

    /// <summary>The share of that time after which it seems to stand, and the prize is sure.</summary>
    private const float DecidedShare = 0.85f;

    private const float HurriedSeconds = 0.5f;

    /// <summary>How far a peg of the wheel takes the pointer along, and over how many degrees of its way.</summary>
    private const float PointerSwing = 24, PegReach = 11, PointerReturn = 4;

    private const float LastStageSeconds = 1.5f;

    [Child("BG/Wheel")] private readonly Node wheel = null!;
    [Child("BG/Wheel/Face")] private readonly Image face = null!;
    [Child("BG/Wheel/Slots")] private readonly Node slots = null!;
    [Child("BG/Pointer")] private readonly Node pointer = null!;
    [Child("BG/Lights")] private readonly ClipPlayer lights = null!;
    [Child("BG/PlayBtn")] private readonly Button button = null!;
    [Child("BG/PlayBtn/Text")] private readonly Label buttonText = null!;
    [Child("BG/Title/Text")] private readonly Label title = null!;
    [Child("BG/TimeImg")] private readonly Node time = null!;
    [Child("BG/TimeImg/Text")] private readonly Label timeText = null!;
    [Child("BG/SpinPS")] private readonly Node sparks = null!;
    [Child("JackPotPs")] private readonly Particles shower = null!;
    [Child("GirlAnim")] private readonly SlideIn girl = null!;
    [Child("GirlAnim/Figure")] private readonly RuzAnimCtrl figure = null!;
    [Child("GirlAnim/RuzTalk")] private readonly Node talk = null!;
    [Child("GirlAnim/RuzTalk/Count/Text")] private readonly Label talkCount = null!;
    [Child("HangTag")] private readonly JackpotWinnerTag tag = null!;

    private StageInfo shown;
    private JackpotSpin? spin;

    public LuckyWheelState State { get; private set; }

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    private Node Prize => slots.Children[spin!.Slot];

    /// <summary>The way out opens once the next wheel is shown, and leads to the map.</summary>
    public override void Close()
    {
        if (State == LuckyWheelState.IsAllDone && button.Interactable)
            CloseLuckyWheelAndReturnCity();
    }

    public void PlayBtnOnClick()
    {
        switch (State)
        {
            case LuckyWheelState.ISWaitRoll:
                TaskEvents.Report(EDailyTaskType.EDTT_PlayedLuckyWheel);
                Run(BeginToRoll());
                break;
            case LuckyWheelState.IsRolling:
                Run(StopRolling());
                break;
            case LuckyWheelState.IsWaitGetReward:
                GetRollDoneReward();
                break;
            case LuckyWheelState.IsAllDone:
                Close();
                break;
        }
    }

    protected override void Fill()
    {
        State = LuckyWheelState.ISWaitRoll;
        talk.Active = false;
        tag.Node.Active = false;
        if (Jackpot.WonWheel is not { } won)
        {
            CloseLuckyWheelAndReturnCity();
            return;
        }
        Show(won);
        SetButton(TextIds.SpinWheel);
        lights.Play("idle");
        girl.Enter(0.7f);
        figure.PlayRuzAnim("weixiao", loop: true);
        EverySecond(ShowTime);
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        ShowCounters();
        tag.SlideIn();
    }

    protected override void Closing()
    {
        VoiceManager.PlayLuckyWheelBgm(false);
        VoiceManager.PlayLuckyWheelGetJackPot(false);
        girl.Leave(0.4f);
        tag.SlideOut();
    }

    protected override void Update(float seconds)
    {
        if (State == LuckyWheelState.IsRolling)
            wheel.Rotation -= DegreesPerSecond * seconds;
        pointer.Rotation = PointerAt(wheel.Rotation);
    }

    /// <summary>Between any two slots stands a peg, which flips the pointer.</summary>
    private static float PointerAt(float rotation)
    {
        float sincePeg = WithinTurn(SlotAngle / 2 - rotation, SlotAngle);
        bool isPegPushing = sincePeg < PegReach;
        float swing = isPegPushing ? sincePeg / PegReach : 1 - (sincePeg - PegReach) / PointerReturn;
        return PointerSwing * Math.Max(0, swing);
    }

    /// <summary>The same angle with all full turns taken off, so from 0 to below one turn.</summary>
    private static float WithinTurn(float angle, float turn) => angle - turn * MathF.Floor(angle / turn);

    /// <summary>The wheel follows a level, where the status bar is away.</summary>
    private void ShowCounters()
    {
        if (PlayerInfoPanel.Shown is null && UIManager.OpenPanel(Common.PlayerInfoPanel) is PlayerInfoPanel bar)
            bar.hiddenTopUI.PanelNameToHidde2(Node.Name);
    }

    /// <summary>A won wheel knows no hurry, so the end of the jackpot is nothing to tell.</summary>
    private void ShowTime()
    {
        time.Active = Jackpot.SecondsLeft > 0;
        timeText.Text = Common.GetActivityRemainTimeTxt(Jackpot.SecondsLeft);
    }

    private void Show(StageInfo stage)
    {
        shown = stage;
        face.Sprite = Assets.Load<Sprite>($"jackpot/wheel-{stage.id}");
        title.Text = $"{stage.BigReward}";
        wheel.Rotation = 0;
        foreach ((int index, RewardsInfo prize) in stage.rewards.Index())
        {
            Node slot = slots.Children[index];
            slot.Rotation = -SlotAngle * index;
            slot.Opacity = 1;
            Node item = slot.Child("Item");
            item.Scale = Vector2.One;
            item.Child<Image>("Icon").Sprite = ItemIcons.Of(prize.itemId);
            item.Child<Label>("Text").Text = Booster.Amount(prize.itemId, prize.num);
        }
    }

    /// <param name="text">What a click does now; null while it does nothing.</param>
    private void SetButton(int? text)
    {
        button.Interactable = text is not null;
        if (text is not { } key)
            return;
        buttonText.Text = LanguageManager.Instance.GetText(key);
        button.Node.ScaleThrough([(1.2f, 0.12f), (0.94f, 0.1f), (1, 0.1f)]);
    }

    private IEnumerator<Wait> BeginToRoll()
    {
        State = LuckyWheelState.IsBeginRoll;
        SetButton(null);
        VoiceManager.PlayLuckyWheelBgm();
        lights.Play("spin");

        // It reaches its full speed by the end of the way.
        yield return Wait.For(wheel.TurnTo(wheel.Rotation - DegreesPerSecond * StartSeconds / 2, StartSeconds).Eased(Ease.InQuad));
        State = LuckyWheelState.IsRolling;
        SetButton(TextIds.StopWheel);
    }

    private IEnumerator<Wait> StopRolling()
    {
        State = LuckyWheelState.IsBeginRollDown;
        SetButton(null);
        spin = Jackpot.Spin(shown);
        spin.Paid.HoldWhile(() => this.IsAlive() && State < LuckyWheelState.IsAllDone);

        // The wheel turns clockwise, so its rotation falls. It slows down over the stop angle, and ends with the prize at the top.
        float prizeAtTop = spin.Slot * SlotAngle;
        float slowDownStart = prizeAtTop + StopAngle;
        float fullSpeedAngle = WithinTurn(wheel.Rotation - slowDownStart, 360);
        float fullSpeedSeconds = fullSpeedAngle / DegreesPerSecond;
        yield return Wait.For(wheel.TurnTo(wheel.Rotation - fullSpeedAngle, fullSpeedSeconds).Eased(Ease.Linear));

        float finalRotation = wheel.Rotation - StopAngle;
        Tween landing = wheel.TurnTo(finalRotation, StopSeconds).Eased(Ease.OutCubic);
        yield return Wait.For(SkippableWait.For(DecidedShare * StopSeconds));
        if (Input.WentDown)
        {
            landing.Stop();
            landing = wheel.TurnTo(finalRotation, HurriedSeconds);
        }
        VoiceManager.PlayLuckyWheelLightKaKaKa();
        lights.Play("win");
        figure.PlayRuzAnim("shengli_dejiang", loop: false);
        yield return Wait.For(landing);
        ShowPrize();
    }

    private void ShowPrize()
    {
        VoiceManager.PlayLuckyWheelBgm(false);
        VoiceManager.PlayLuckyWheelGetReward();
        foreach (Node slot in slots.Children.Where(slot => slot != Prize))
            slot.FadeTo(0.35f, 0.3f);
        Prize.Child("Item").ScaleThrough([(1.7f, 0.2f), (1.35f, 0.2f)]);
        Sparkle();
        figure.PlayRuzAnim("shengli_xunhuan", loop: true);
        if (spin!.IsJackpot)
        {
            VoiceManager.PlayLuckyWheelGetJackPot();
            shower.Play();
        }
        State = LuckyWheelState.IsWaitGetReward;
        SetButton(TextIds.ClaimPrize);
    }

    private void Sparkle()
    {
        sparks.Active = false;
        sparks.Active = true;
    }

    private void GetRollDoneReward()
    {
        State = LuckyWheelState.IsAllDone;
        SetButton(null);
        VoiceManager.PlayLuckyWheelGetJackPot(false);
        shower.Stop();
        Flight flight = Flight.From(Prize.Child("Item/Icon")) with
        {
            Order = Flight.AboveAll,
            Landed = () => this.Alive()?.Run(ReplaceWheel()),
        };
        flight.Begin(spin!.Paid);
        Prize.Child("Item").ScaleTo(0, 0.4f).Eased(Ease.InBack);
    }

    /// <summary>
    /// The next wheel takes this one's place, and shows what the next row of wins may bring. Once the jackpot is over, there is none.
    /// </summary>
    private IEnumerator<Wait> ReplaceWheel()
    {
        bool isLast = spin!.Wheel.id == JackpotInfo.WheelCount || Jackpot.CheckIfTimeOut();
        if (isLast || Jackpot.CurrentWheel is not { } next)
        {
            yield return Wait.Seconds(LastStageSeconds);
            CloseLuckyWheelAndReturnCity();
            yield break;
        }

        VoiceManager.PlayLuckyWheelSpinReplace();
        Sparkle();
        wheel.TurnTo(wheel.Rotation - 360, 0.8f).Eased(Ease.InQuad);
        yield return Wait.For(wheel.ScaleTo(0.2f, 0.8f).Eased(Ease.InBack));
        Show(next);
        lights.Play("idle");
        foreach (Node slot in slots.Children)
            slot.Child("Item").Scale = Vector2.Zero;
        yield return Wait.For(wheel.ScaleTo(1, 0.4f).Eased(Ease.OutBack));
        foreach ((int index, Node slot) in slots.Children.Index())
            slot.Child("Item").ScaleTo(1, 0.3f).Delayed(0.03f * index).Eased(Ease.OutBack);
        figure.PlayRuzAnim("weixiao", loop: true);
        talkCount.Text = $"{Jackpot.GetThJackPotBigRewardCount()}";
        talk.Active = true;
        talk.Scale = Vector2.Zero;
        talk.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
        SetButton(TextIds.Continue);
    }

    private void CloseLuckyWheelAndReturnCity()
    {
        SetButton(null);
        base.Close();
        EventButtons.Panel?.RefreshInfo();
        if (Scenes.Kind == SceneKind.Level)
            Global.JumpToLastSelectCity(false);
    }
}
