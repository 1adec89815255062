using Harborbite.Core.Language;
using Harborbite.Core.Messages;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Items.Rewards;

/// <summary>
/// Shows what the player was given, plainly or out of a gift box, and then flies it to the counters. It never comes onto the stack;
/// queued panels wait for the gate that it holds. Each object serves one opening.
/// </summary>
public sealed class RewardsPanel : WinBase
{
    /// <summary>The message that adds confetti to a panel without a box.</summary>
    public const string MessageType = "UI", ColorBeltMessage = "RewardsPanel_ColorBelt";

    private const string IconTemplate = Template.Folder + "UI/Rewards/RewardImgBig";
    private const int const_twoRowThresdhold = 7;
    private const int FlightOrder = 151;
    private const float IconScale = 1.5f;

    /// <summary>So dark does it lie over a panel that the titles of the two do not mingle.</summary>
    private const float ShadeOverPanel = 0.93f;

    /// <summary>How much lighter it becomes in a second when that panel has gone.</summary>
    private const float ShadeSpeed = 0.8f;

    private const float StepSeconds = 0.3f;

    [Child("bg/BoxShowPart/TitleImg")] private readonly Node title = null!;
    [Child("bg/BoxShowPart/Occasion")] private readonly UIText occasion = null!;
    [Child("bg/BoxShowPart/GiftAnim")] private readonly GiftBox box = null!;
    [Child("bg/BoxShowPart/StepOnePS")] private readonly Node waitingSparkles = null!;
    [Child("bg/BoxShowPart/ColorBelt")] private readonly Node colorBelt = null!;
    [Child("bg/BgEffectPS")] private readonly Node glow = null!;
    [Child("bg/RewardItems")] private readonly GridLayout rewardItems = null!;
    [Child("tocontinue")] private readonly UIText tapContinue = null!;
    [Child] private readonly Button mBGBtn = null!;

    /// <summary>Rewards that were given while these were on show.</summary>
    private readonly List<Args> waiting = [];

    private Args given = null!;
    private bool holdsGate;
    private float usualShade;

    private float WantedShade => MultiPanelCtrl.Instance?.PanelShowListCount() > 0 ? ShadeOverPanel : usualShade;

    public override void Open()
    {
        Args args = Given<Args>() ?? throw new InvalidOperationException("The reward panel is opened by paying with its Show.");
        args.Paid.HoldWhile(() => IsInFront);
        if (!IsFirstOpen)
        {
            waiting.Add(args);
            return;
        }

        given = args;
        base.Open();
        holdsGate = true;
        Node.Active = true;
        Global.SetRewardPanel(Node, isClose: false);
        MessageManager.Instance.RegisterMessage(MessageType, ColorBeltMessage, ShowColorBelt);
        ShowFrame();
        Run(given.How.Box is { } colour ? ShowBox(colour) : RevealOneByOne());
    }

    public override void Close()
    {
        if (!IsOpened)
            return;
        base.Close();
        StopRoutines();
        OnTap(null);
        StopListening();
        Tween.StopAll(title);
        tapContinue.Node.ScaleTo(0, StepSeconds);
        title.ScaleTo(0, StepSeconds).OnComplete(FinishClosing);
    }

    public void ShowColorBelt() => colorBelt.Active = true;

    /// <summary>Makes a reward's icon, which pops up after the delay.</summary>
    public static Node GetRewardImgBig(int PropID, int Count, Node parent, float duration, float delay)
    {
        RewardItem item = Assets.Load<Template>(IconTemplate)!.Instantiate(parent).GetOrAdd<RewardItem>();
        item.FillInfo(PropID, Count, true, false, false, -1);
        item.Show(duration, delay, IconScale);
        return item.Node;
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
        OnTap(null);
        usualShade = mPanelImg!.Alpha;
    }

    protected override void Update(float seconds)
    {
        float step = ShadeSpeed * seconds;
        mPanelImg!.Alpha += Math.Clamp(WantedShade - mPanelImg.Alpha, -step, step);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        StopListening();
        ReleaseGate();
    }

    private void ShowFrame()
    {
        mPanelImg!.Alpha = WantedShade;
        Node.Opacity = 0;
        Node.FadeTo(1, StepSeconds);
        occasion.Node.Active = given.How.Occasion is not null;
        if (given.How.Occasion is { } text)
            occasion.ChangeKey(text);
        title.Scale = Vector2.Zero;
        tapContinue.Node.Scale = Vector2.Zero;
        title.ScaleThrough([(1.2f, 0.2f), (0.85f, 0.16f), (1.05f, 0.16f), (0.95f, 0.16f), (1, 0.16f)])
            .OnComplete(() => tapContinue.Node.ScaleTo(1, 0.2f));
    }

    private IEnumerator<Wait> RevealOneByOne()
    {
        VoiceManager.PlayGameWin();
        yield return Wait.Seconds(StepSeconds);
        CreateIcons(duration: 0.5f, interval: StepSeconds);
        OnTap(Close);
    }

    private IEnumerator<Wait> ShowBox(CommonRewardPanelBoxColor colour)
    {
        tapContinue.ChangeKey(TextIds.ClickToOpen);
        yield return Wait.Seconds(StepSeconds);
        box.BounceIn((int)colour, given.How.BoxKind);
        After(0.45f, () => VoiceManager.PlayJumpBoxSound());
        yield return Wait.Seconds(GiftBox.BounceInSeconds / 2);

        // The box is there to be clicked, though it opens only when it has landed.
        bool isTapped = false;
        OnTap(() => isTapped = true);
        yield return Wait.Seconds(GiftBox.BounceInSeconds / 2);
        glow.ShowWithFade(true);
        waitingSparkles.Active = true;
        yield return Wait.Seconds(0.2f);
        box.Idle();
        if (isTapped)
            Run(OpenBox());
        else
            OnTap(() => Run(OpenBox()));
    }

    private IEnumerator<Wait> OpenBox()
    {
        OnTap(null);
        box.Open();
        yield return Wait.Seconds(0.25f);
        Vector2 fullSize = CreateIcons(duration: 0.1f, interval: 0);
        rewardItems.Node.Scale = Vector2.Zero;
        glow.ShowWithFade(false);
        waitingSparkles.Active = false;
        tapContinue.ChangeKey(TextIds.RewardsClickToContinue);
        ShowColorBelt();
        RunCallback(given.How.BoxOpened);
        VoiceManager.PlayGameWin();
        After(0.2f, () => box.Node.Active = false);
        yield return Wait.For(rewardItems.Node.ScaleTo(fullSize, 0.55f).Eased(Ease.OutBack).Delayed(0.2f));
        OnTap(Close);
    }

    /// <summary>Lays the icons out in one row or two, and returns the scale at which they fit the screen.</summary>
    private Vector2 CreateIcons(float duration, float interval)
    {
        IReadOnlyList<Reward> rewards = given.Paid.Rewards;
        foreach ((int index, (int id, int count)) in rewards.Index())
            GetRewardImgBig(id, count, rewardItems.Node, duration, interval * index);
        rewardItems.Columns = rewards.Count > const_twoRowThresdhold ? (rewards.Count + 1) / 2 : const_twoRowThresdhold;
        rewardItems.Rebuild();
        Vector2 fittingScale = new(Math.Min(1, (float)const_twoRowThresdhold / rewardItems.Columns));
        rewardItems.Node.Scale = fittingScale;
        return fittingScale;
    }

    private void FinishClosing()
    {
        // The callback may show further rewards, which then get a panel of their own under this name.
        UIManager.Forget(this);
        Node.Name += " (leaving)";
        Node.TakesInput = false;
        Node.FadeTo(0, StepSeconds);
        Node.DestroyAfter(0.5f);
        foreach (Args args in waiting)
            UIManager.Open(args);
        RunCallback(given.How.Closed);
        if (!IsDestroyed)
            FlyIcons();
        ReleaseGate();
    }

    private void FlyIcons()
    {
        IReadOnlyList<Node> icons = rewardItems.Node.Children;
        List<Vector2> starts = [.. icons.Select(icon => icon.ScreenPosition)];
        foreach (Node icon in icons)
        {
            Tween.StopAll(icon);
            icon.ScaleTo(0.7f, 0.2f).OnComplete(() => icon.Opacity = 0);
        }
        new Flight { Starts = starts, Icons = IconCount.Generous, Order = FlightOrder, Landed = given.How.Landed }.Begin(given.Paid);
    }

    private void RunCallback(Action? callback)
    {
        if (callback is not null)
            Log.Guard(callback, this);
    }

    private void OnTap(Action? action)
    {
        mBGBtn.Interactable = action is not null;
        if (action is not null)
            mBGBtn.Clicked.Set(action);
    }

    private void StopListening() => MessageManager.Instance.RemoveMessage(MessageType, ColorBeltMessage, (Action)ShowColorBelt);

    private void ReleaseGate()
    {
        if (holdsGate)
            Global.SetRewardPanel(Node, isClose: true);
        holdsGate = false;
    }

    public sealed record Args(Payment Paid, Show How) : PanelArgs(Common.RewardsPanel);

    /// <summary>Shows a payment in this panel.</summary>
    public sealed record Show : IRewardShow
    {
        /// <summary>The rewards come out of a box of this colour; without one they pop up one by one.</summary>
        public CommonRewardPanelBoxColor? Box { get; init; }

        public string BoxKind { get; init; } = GiftBox.Present;

        /// <summary>The text that tells what is being rewarded, for a panel that comes up by itself.</summary>
        public int? Occasion { get; init; }

        public Action? BoxOpened { get; init; }

        /// <summary>The panel is leaving, and the icons are about to fly.</summary>
        public Action? Closed { get; init; }

        /// <inheritdoc cref="Flight.Landed"/>
        public Action? Landed { get; init; }

        public void Begin(Payment paid) => UIManager.Open(new Args(paid, this));
    }
}
