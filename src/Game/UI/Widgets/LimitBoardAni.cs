using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>Pops up the board that lists what a gift holds, and puts it away again after a while.</summary>
public sealed class LimitBoardAni : Component
{
    /// <summary>All boards share it, as only one is open at a time.</summary>
    private const string AutoCloseTweenerId = "AutoClose";

    private const float ShownSeconds = 3;

    private Action? closeCallback;
    private Tween? effect;

    public bool IsOpened { get; private set; }

    public void SetCloseCallback(Action? callback) => closeCallback = callback;

    public void DisplayBoard()
    {
        if (IsOpened)
            return;
        StopTweens();
        IsOpened = true;
        Node.Active = true;
        effect = Node.ScaleThrough([(0.95f, 0.1f), (1.02f, 0.1f), (1, 0.1f)]);
        Tween.After(ShownSeconds, () => CloseBoard(true), this).WithId(AutoCloseTweenerId);
    }

    public void CloseBoard(bool doCloseCallback)
    {
        if (!IsOpened)
            return;
        End(doCloseCallback);
        effect = Node.ScaleThrough([(1.04f, 0.1f), (0, 0.2f)], Ease.Linear);
    }

    /// <summary>Hides the board at once.</summary>
    public void CloseSoonBoard(bool doCloseCallback)
    {
        End(doCloseCallback);
        Node.Active = false;
    }

    // It does not come back with the panel on which it was left.
    protected override void Deactivated()
    {
        if (IsOpened && !IsDestroyed)
            CloseSoonBoard(doCloseCallback: true);
    }

    private void End(bool doCloseCallback)
    {
        StopTweens();
        IsOpened = false;
        if (!doCloseCallback)
            return;
        Action? callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }

    private void StopTweens()
    {
        effect?.Stop();
        Tween.StopAll(AutoCloseTweenerId);
    }
}
