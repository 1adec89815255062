using Harborbite.Core.Gating;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI;

// How panels come and go. A panel that is told to turn round in mid-animation does so when that animation has ended.
public abstract partial class WinBase
{
    protected const float DefaultDim = 0.87f;

    /// <summary>For a dialog above a panel that stays visible, whose own layer dims the scene already.</summary>
    protected const float LightDim = 0.6f;

    private const float PanelSeconds = 0.45f;
    private const float DialogSeconds = 0.3f;
    private const float CloseSeconds = 0.3f;

    /// <summary>A panel is opaque long before it has come to rest, so that nothing shines through its bounce.</summary>
    private const float AppearSeconds = 0.12f;

    /// <summary>How quickly the parts of a panel make room for another.</summary>
    private const float AsideSeconds = 0.15f;

    /// <summary>From and to which size a body that fills the screen comes and goes.</summary>
    private const float FullScreenScale = 1.08f;

    private static readonly Color dimColor = new(0.02f, 0, 0.04f);

    private readonly List<Node> disabledParts = [];
    private Motion motion;
    private Action? nextMotion;
    private float finalShade;
    private List<(Node Part, float Opacity)> fadedParts = [];
    private Tween? partsTween;
    private float partsShare = 1;

    private enum Motion
    {
        None,
        Opening,
        Closing,
    }

    /// <summary>An opening or closing animation runs. A panel with an animation of its own sets this itself.</summary>
    public bool IsAnimationing { get; protected set; }

    /// <summary>How opaque the dim layer becomes.</summary>
    protected virtual float Dim => DefaultDim;

    /// <summary>How dark it wants what lies behind it now.</summary>
    internal float Shade { get; private set; }

    /// <summary>How dark it will want that, while it opens; else 0.</summary>
    internal float ShadeWhenOpened => IsOpened && IsAnimationing ? finalShade : 0;

    /// <summary>How dark it makes what lies behind it, while other panels do their part.</summary>
    internal float ShadeShown => Node.Active ? (mPanelImg?.Alpha ?? 0) * Node.Opacity : 0;

    /// <summary>Frees input and puts the panel on the stack. An override, or an animation of a panel's own, has to end in this.</summary>
    public virtual void OpenAnimFinishCallback()
    {
        LockInput(false);
        MultiPanelCtrl.ForPanels?.PanelBeOpened(this);
    }

    /// <summary>Takes the panel off the stack. An override, or an animation of a panel's own, has to end in this.</summary>
    public virtual void ReviveAnimFinishCallback() => MultiPanelCtrl.ForPanels?.PanelBeClosed(this);

    /// <summary>The bounce of a full panel, after which a tap on the dim layer closes it.</summary>
    public virtual void PlayOpenAnimation() =>
        AnimateIn(PanelSeconds, backgroundCloses: true, [(1.05f, 0.2f), (0.9f, 0.1f), (1.02f, 0.08f), (1, 0.07f)]);

    /// <summary>The short swell of a dialog, which has to be answered: a tap on the dim layer does nothing.</summary>
    public virtual void PlayDialogOpenAnimation() => AnimateIn(DialogSeconds, backgroundCloses: false, [(1.05f, DialogSeconds)]);

    public virtual void PlayDialogReviveAnimation() => PlayReviveAnimation();

    /// <summary>The closing animation, at whose end the panel is hidden.</summary>
    public virtual void PlayReviveAnimation()
    {
        if (mBaseBg is null)
            return;

        SetTakesClicks(false);
        if (!TryBegin(Motion.Closing, PlayReviveAnimation))
            return;
        MultiPanelCtrl.ForPanels?.ClosingBegun(this);
        DimTo(0, CloseSeconds);
        BgFadeOut(CloseSeconds);
        mBaseBg.ScaleThrough(FillsScreen ? [(FullScreenScale, CloseSeconds)] : [(1.04f, 0.1f), (0, 0.2f)], Ease.InOutSine)
            .OnComplete(FinishClosing);
    }

    public void BgFadeIn(float duration)
    {
        mBaseBg?.Opacity = 0;
        mBaseBg?.FadeTo(1, duration);
    }

    public void BgFadeOut(float duration) => mBaseBg?.FadeTo(0, duration);

    /// <summary>Gives its place to another panel: its parts go, and its dim layer stays until that one has its own.</summary>
    public void StepAside()
    {
        if (fadedParts is [])
            fadedParts = [.. Node.Children.Select(static part => (part, part.Opacity))];
        FadeParts(to: 0, () => partsTween = Tween.After(PanelSeconds - AsideSeconds, () => Node.Active = false, Node));
    }

    /// <summary>Takes its place again.</summary>
    public void ComeBack()
    {
        Node.Active = true;
        if (fadedParts is not [])
            FadeParts(to: 1, fadedParts.Clear);
    }

    internal void ShowShade(float alpha) => mPanelImg?.Alpha = alpha;

    /// <summary>Lets the dim layer become so dark.</summary>
    protected Tween DimTo(float darkness, float seconds)
    {
        finalShade = darkness;
        ShowShade(Shade);
        UIManager.UIRoot?.GetOrAdd<SceneDimmer>().Add(this);
        return Tween.To(mPanelImg, () => Shade, SetShade, darkness, seconds);

        void SetShade(float shade)
        {
            Shade = shade;
            ShowShade(shade);
        }
    }

    /// <summary>Takes or releases the lock on all input that the panel holds.</summary>
    protected void LockInput(bool locked) => TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, this, enable: !locked);

    /// <summary>
    /// What is decided is decided: from the moment a panel is told to close, nothing on it answers any more, however long it takes to
    /// go. Its dim layer still keeps clicks from what lies behind.
    /// </summary>
    internal void SetTakesClicks(bool answers)
    {
        if (answers)
        {
            disabledParts.ForEach(part => part.TakesInput = null);
            disabledParts.Clear();
        }
        else if (Stacking != PanelStacking.Beside)
        {
            List<Node> parts = [.. Node.Children.Where(part => part.TakesInput != false)];
            parts.ForEach(part => part.TakesInput = false);
            disabledParts.AddRange(parts);
        }
    }

    private void FadeParts(float to, Action done)
    {
        partsTween?.Stop();
        partsTween = Tween.To(Node, () => partsShare, ShowParts, to, AsideSeconds).OnComplete(done);
    }

    /// <param name="share">0 while it has stepped aside, 1 in its place.</param>
    private void ShowParts(float share)
    {
        partsShare = share;
        fadedParts.ForEach(each => each.Part.Opacity = each.Opacity * share);
    }

    /// <summary>Puts the parts in their place at once.</summary>
    private void RestoreParts()
    {
        partsTween?.Stop();
        ShowParts(1);
        fadedParts.Clear();
    }

    private void AnimateIn(float seconds, bool backgroundCloses, (float Scale, float Seconds)[] steps)
    {
        if (mBaseBg is null)
            return;
        if (motion != Motion.Closing)
            SetTakesClicks(true);
        if (!TryBegin(Motion.Opening, () => AnimateIn(seconds, backgroundCloses, steps)))
            return;

        LockInput(true);
        RestoreParts();
        Node.Active = true;
        Shade = 0;
        mPanelImg?.Color = dimColor;
        DimTo(Dim, seconds);
        ScaleIn(mBaseBg, seconds, steps).OnComplete(() => FinishOpening(backgroundCloses));
    }

    private Tween ScaleIn(Node body, float seconds, (float Scale, float Seconds)[] steps)
    {
        if (FillsScreen)
        {
            BgFadeIn(seconds / 2);
            body.Scale = new Vector2(FullScreenScale);
            return body.ScaleThrough([(1, seconds)], Ease.OutSine);
        }
        BgFadeIn(AppearSeconds);
        body.Scale = Vector2.Zero;
        return body.ScaleThrough(steps, Ease.OutSine);
    }

    /// <summary>Whether the motion may start now. If the opposite one runs, <paramref name="later"/> is kept for its end.</summary>
    private bool TryBegin(Motion wanted, Action later)
    {
        bool doesOppositeRun = IsAnimationing && motion != wanted && motion != Motion.None;
        nextMotion = doesOppositeRun ? later : null;
        if (IsAnimationing)
            return false;
        motion = wanted;
        IsAnimationing = true;
        return true;
    }

    private void FinishOpening(bool backgroundCloses)
    {
        if (backgroundCloses)
            SetBackgroundTap(IsOpened);
        motion = Motion.None;
        IsAnimationing = false;
        Log.Guard(OpenAnimFinishCallback, this);
        BeginNextMotion();
    }

    private void FinishClosing()
    {
        SetBackgroundTap(false);
        Log.Guard(ReviveAnimFinishCallback, this);
        if (motion != Motion.Closing)
            return;
        Node.Active = false;
        motion = Motion.None;
        IsAnimationing = false;
        BeginNextMotion();
    }

    private void BeginNextMotion()
    {
        Action? next = nextMotion;
        nextMotion = null;
        if (!IsDestroyed)
            next?.Invoke();
    }
}
