namespace Harborbite.UI;

/// <summary>A panel that bounces in at the front of its layer and shrinks away again. Most panels only add <see cref="Fill"/>.</summary>
public abstract class StandardPanel : WinBase
{
    private int openings;
    private Routine? ticking;

    public sealed override bool IsDialog => true;

    protected virtual EUIRootType Layer => EUIRootType.EURT_Top;

    public override void Open()
    {
        openings++;
        base.Open();
        Node.MoveToFront();
        Fill();
        if (IsOpened)
            AnimateOpening();
    }

    public override void Close()
    {
        if (!IsOpened)
            return;
        base.Close();
        AnimateClosing();
        ticking?.Stop();
        Closing();
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(Layer);
    }

    /// <summary>Runs a button's answer and closes, once for each opening. If the answer opens this panel anew, it stays.</summary>
    protected void CloseAfter(Action? answer)
    {
        if (!IsOpened)
            return;
        int opening = openings;
        answer?.Invoke();
        if (opening == openings && !IsDestroyed)
            Close();
    }

    /// <summary>Calls at once and then every second until the panel closes, in place of what was called so before.</summary>
    protected void EverySecond(Action call)
    {
        ticking?.Stop();
        ticking = Every(0, 1, call);
    }

    /// <summary>Reads what it was <see cref="WinBase.Given"/> and fills in the content, at every opening.</summary>
    protected virtual void Fill()
    {
    }

    /// <summary>Runs once for each opening, as the panel begins to close, however often it is told to.</summary>
    protected virtual void Closing()
    {
    }

    protected virtual void AnimateOpening() => PlayOpenAnimation();

    protected virtual void AnimateClosing() => PlayReviveAnimation();
}

/// <summary>A small panel that swells in quickly and that a tap on the dim layer does not close.</summary>
public abstract class StandardDialog : StandardPanel
{
    protected override void AnimateOpening() => PlayDialogOpenAnimation();

    protected override void AnimateClosing() => PlayDialogReviveAnimation();
}
