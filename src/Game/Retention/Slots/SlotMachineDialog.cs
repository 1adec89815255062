using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Notices;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Slots;

/// <summary>The slot machine of the yacht. Whatever it shows is already in the save, so it can be left at any moment.</summary>
public sealed class SlotMachineDialog : StandardPanel
{
    private const int SlotPanel = 11;
    private const float GreetingSeconds = 0.5f;
    private const float ReelDelay = 0.1f;
    private const float SuspenseSeconds = 1.5f;
    private const float WinSeconds = 1.3f;
    private const float CheerGap = 0.25f;
    private const float ShowerSeconds = 3;
    private const float SlowLights = 0.4f;
    private const float FastLights = 1.5f;
    private const string AskedKey = $"EGNT_{nameof(EGameNoticeType.EGNT_FirstOpenSlotMachine)}";

    [Child("BG/Reels")] private readonly Node reels = null!;
    [Child("BG/Lights")] private readonly ClipPlayer lights = null!;
    [Child("BG/pullrod")] private readonly ClipPlayer rod = null!;
    [Child("BG/slotmachineFg/dump_yachtgoldbg/yachtgold")] private readonly Label yachtGold = null!;
    [Child("BG/slotmachineFg/FreeTimeCountTxt")] private readonly Label freeTimesTxt = null!;
    [Child("BG/slot_machine_dashboard_bg/tapBtn")] private readonly Button tapBtn = null!;
    [Child("BG/Ques_btn")] private readonly Button rulesBtn = null!;
    [Child("BG/ExitBtn")] private readonly Button exitBtn = null!;
    [Child("BG/slot_machine_dashboard_bg/tapBtn/right")] private readonly SlotPrice price = null!;
    [Child("RewardPanel")] private readonly SlotPrize prize = null!;
    [Child("QuesMarkPanel")] private readonly Node help = null!;
    [Child("yachtGoldsPS")] private readonly Particles shower = null!;

    /// <summary>The pull whose prize has not been shown to its end yet.</summary>
    private SlotPull? shown;
    private bool isWorking;
    private Routine? showering;

    /// <summary>Yacht gold springs out of the machine, and a pull may begin.</summary>
    public bool IsShowering => showering is not null;

    private static SlotMachine Machine => SlotMachine.Instance;

    private static HomePlayerInfo? Hud => UIManager.GetExistencePanelByName<HomePlayerInfo>(Common.HomePlayerInfoPanel);

    private IReadOnlyList<SlotReel> Reels => field ??= reels.AllBelow<SlotReel>();

    /// <summary>It cannot be left while its reels turn.</summary>
    public override void Close()
    {
        if (isWorking)
            return;
        EndShower();
        base.Close();
    }

    public override bool TakeEscape()
    {
        AndriodBackBtnCheckSlotStatus();
        return true;
    }

    public override void CatchUp() => ChangeBtnState();

    /// <summary>Answers the back key.</summary>
    public void AndriodBackBtnCheckSlotStatus()
    {
        if (prize.IsShown)
            CloseReward();
        else if (help.Active)
            HideHelp();
        else
            Close();
    }

    public void onCloseClick()
    {
        if (Input.TouchCount < 2)
            Close();
    }

    public void ShowHelp() => help.ShowWithFade(true);

    public void HideHelp() => help.ShowWithFade(false);

    /// <summary>The lever and the button: a pull, or else the way to one.</summary>
    public void PullBefore()
    {
        if (!IsOpened || isWorking || prize.IsShown || Input.TouchCount > 1)
            return;
        switch (SlotMachine.NextPull)
        {
            case PullType.Video:
                Machine.WatchVideo(ChangeBtnState);
                break;
            case PullType.ShortOfDiamonds:
                GoShopping();
                break;
            default:
                onPull();
                break;
        }
    }

    /// <summary>Cuts the shower of coins short.</summary>
    public void OnBgButtonClick() => EndShower();

    /// <summary>Lets the prize fly to its counter, which has it already if another panel has covered this one meanwhile.</summary>
    public void CloseReward()
    {
        if (!prize.IsShown)
            return;
        SlotPull? pull = shown;
        shown = null;
        VoiceManager.PlayEarnReward();
        if (pull is null)
            PrizeArrived();
        else
            (prize.Flight with { Order = Flight.AboveAll, Landed = PrizeArrived }).Begin(pull.Paid);
        prize.Hide();
        ChangeBtnState();
    }

    protected override void Init()
    {
        base.Init();
        ItemCounter.Attach(yachtGold, Reward.YachtGold);
    }

    protected override void Fill()
    {
        VoiceManager.PlaySlotGameBg();
        prize.Hide();
        HideHelp();
        lights.Speed = SlowLights;
        ChangeBtnState();
        After(GreetingSeconds, () => BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, SlotPanel));
    }

    protected override void Closing()
    {
        VoiceManager.PlayCityBg();
        YachtItemManager.Instance.OnListenLeaveUsingYachtItem();
        Hud?.UpdateGoldText();
        Hud?.UpdateCityGoldText();
        Hud?.ShowTheCityGlodHUD(false);
    }

    /// <summary>Another panel may cover this one at any moment, and the show does not go on in hiding.</summary>
    protected override void Deactivated()
    {
        showering = null;
        shown = null;
        if (isWorking)
            ReturnToIdle();
    }

    private void onPull()
    {
        EndShower();
        if (Machine.Pull() is not { } pull)
            return;
        shown = pull;
        pull.Paid.HoldWhile(() => shown == pull);
        SetWorking(true);
        Run(Play(pull));
    }

    private IEnumerator<Wait> Play(SlotPull pull)
    {
        StartReels(pull.Result.Symbols);
        while (Reels.Any(reel => reel.IsTurning))
            yield return Wait.Frame;
        Tween.Number(lights, FastLights, SlowLights, 1, speed => lights.Speed = speed);

        if (pull.Result.IsTriple)
        {
            Tween.StopAll(lights);
            lights.Speed = 1;
            lights.Play("win");
            Routine cheering = Run(Cheer());
            yield return Wait.For(SkippableWait.For(SuspenseSeconds + WinSeconds));
            cheering.Stop();
            ReturnToIdle();
            ShowReward(pull);
        }
        else
        {
            yield return Wait.For(SkippableWait.For(SuspenseSeconds));
            ReturnToIdle();
            showering = Run(YachtPSCtrl());
        }
    }

    private void StartReels(IReadOnlyList<int> symbols)
    {
        VoiceManager.PlayPullRodSound();
        VoiceManager.PlaySlotMachineVoice();
        rod.Play("NewPullrod");
        lights.Play("spin");
        Tween.Number(lights, SlowLights, FastLights, 1, speed => lights.Speed = speed);
        foreach ((int i, SlotReel reel) in Reels.Index())
            reel.Turn(symbols[i], ReelDelay * (i + 1));
    }

    /// <summary>Three alike jump for joy in turn, each with a higher note than the one before.</summary>
    private IEnumerator<Wait> Cheer()
    {
        int jump = 0;
        while (true)
        {
            Reels[jump % Reels.Count].Cheer();
            if (jump < Reels.Count)
                VoiceManager.PlaySound(VoiceManager.GetComboAudioIndex(jump + 2));
            jump++;
            yield return Wait.Seconds(CheerGap);
        }
    }

    /// <summary>The machine waits for the next pull.</summary>
    private void ReturnToIdle()
    {
        foreach (SlotReel reel in Reels)
            reel.Settle();
        Tween.StopAll(lights);
        lights.Speed = SlowLights;
        lights.Play("idle");
        SetWorking(false);
    }

    /// <summary>While the machine works no button answers, and each shows it.</summary>
    private void SetWorking(bool value)
    {
        isWorking = value;
        LockInput(isWorking);
        tapBtn.Interactable = !isWorking;
        rulesBtn.Interactable = !isWorking;
        exitBtn.Interactable = !isWorking;
        ChangeBtnState();
    }

    private void ShowReward(SlotPull pull)
    {
        prize.Show(pull.Result.Prize);
        if (pull.Result.Prize.Item == Reward.Gold)
            Hud?.ShowTheCityGlodHUD(true);
    }

    /// <summary>Yacht gold springs out of the machine until the player has seen enough of it.</summary>
    private IEnumerator<Wait> YachtPSCtrl()
    {
        VoiceManager.PlayJumpYacht();
        shower.Play();
        yield return Wait.Seconds(ShowerSeconds);
        EndShower();
    }

    private void EndShower()
    {
        if (showering is null || shown is not { } pull)
            return;
        showering.Stop();
        showering = null;
        shown = null;
        shower.Stop();
        (Flight.Scattered with { Icons = IconCount.FewCoins, Order = Flight.AboveAll, Landed = PrizeArrived }).Begin(pull.Paid);
    }

    private void ChangeBtnState()
    {
        if (IsDestroyed)
            return;
        freeTimesTxt.Text = SlotPrice.FreeTimes;
        PullType next = SlotMachine.NextPull;
        price.Show(next, isOff: isWorking);
        if (next == PullType.Video)
            DataAnalysis.RecordAdPlacementImpression(AdPlacement.RewardedVideoSlotMachine, AdType.REWARDED_VIDEO);
    }

    /// <summary>The shop leads back here, once the player has read what he has bought.</summary>
    private void GoShopping()
    {
        if (ShopPanel.Enter(EShopEnterSource.MENU_SLOT_MACHINE) is not { } shop)
            return;
        shop.SetAutoCloseShop(true);
        shop.SetCloseCallBack(static () => BuyResultDialog.WhenClosed(static () => UIManager.OpenPanel(Common.SlotMachineDialog)));
        Close();
    }

    private void PrizeArrived()
    {
        Hud?.ShowTheCityGlodHUD(false);
        After(Flight.AfterglowSeconds, OfferReminder);
    }

    /// <summary>Asks once, while no other pull is under way, whether the player wants to be told of free ones.</summary>
    private void OfferReminder()
    {
        if (isWorking || !IsOpened || StoredSettings.GetInt(AskedKey) == 1)
            return;
        StoredSettings.SetInt(AskedKey, 1);
        Common.CheckNotification(GameNotificationType.GNT_SlotMachine);
    }
}
