using Harborbite.Engine.Inputs;

namespace Harborbite.Core.Gating;

/// <summary>
/// The locks on input and on the map camera. Each comes back when its last owner lets go or is gone, and with every change of scene.
/// </summary>
public static class TouchEventsManager
{
    private const float AutoResetSeconds = 10;

    public static LockRegister TouchEventsDict => State.InputLocks;

    public static LockRegister MoveableDict => State.CameraLocks;

    /// <summary>Tells the map camera whether the player may move it.</summary>
    public static Signal<bool> MoveableChanged => State.MoveableChanged;

    private static Locks State => Session.Get<Locks>();

    /// <summary>Takes (<paramref name="enable"/> false) or releases the owner's lock on input.</summary>
    /// <param name="autoReset">Input comes back by itself after 10 s, and the owner is forgotten.</param>
    public static void SetEventsEnable(TouchEventsType reason, Component owner, bool enable, bool autoReset = true)
    {
        TouchEventsDict.Set(reason, owner, held: !enable, expires: autoReset);
        if (TakesEffect(reason, enable))
            SwitchInput(enable, autoReset);
        else if (enable && TouchEventsDict.AllExpire)
            ScheduleReset();
    }

    /// <summary>As <see cref="SetEventsEnable"/>, after dropping all other owners of the reason.</summary>
    public static void SetEventsEnableByGroup(TouchEventsType reason, Component owner, bool enable)
    {
        ClearEventsByGroup(reason);
        SetEventsEnable(reason, owner, enable, autoReset: false);
    }

    /// <summary>Drops the reason's owners without switching input.</summary>
    public static void ClearEventsByGroup(TouchEventsType reason) => TouchEventsDict.Clear(reason);

    /// <summary>Lets the locks take effect again that a tutorial or a warning has overridden.</summary>
    public static void CheckEventsAfterTutorialEnd()
    {
        // An owner that counted on its reset may be gone, and would otherwise keep input off for good.
        if (!TouchEventsDict.IsEmpty)
            SwitchInput(false, autoReset: TouchEventsDict.AllExpire);
    }

    /// <summary>
    /// Takes (<paramref name="enable"/> false) or releases the owner's lock on the map camera. Levels have no such camera.
    /// </summary>
    public static void SetMoveable(TouchEventsType reason, Component owner, bool enable)
    {
        if (Scenes.Kind == SceneKind.Level)
            return;
        MoveableDict.Set(reason, owner, held: !enable);
        if (!enable || MoveableDict.IsEmpty)
            TellCamera(enable);
    }

    public static void SetMoveableByGroup(TouchEventsType reason, Component owner, bool enable)
    {
        ClearMoveByGroup(reason);
        SetMoveable(reason, owner, enable);
    }

    public static void ClearMoveByGroup(TouchEventsType reason) => MoveableDict.Clear(reason);

    /// <summary>Frees or stops the map camera whatever the locks say, and leaves them as they are.</summary>
    public static void SetMoveable(bool enable) => TellCamera(enable);

    public static void ClearAll()
    {
        TouchEventsDict.Clear();
        MoveableDict.Clear();
        SwitchInput(true, autoReset: false);
        TellCamera(true);
    }

    /// <summary>Lets taps reach the interface canvas and its layers, or pass through them.</summary>
    public static void SetUICanvaseRaycaster(bool enable)
    {
        if (Scenes.FindByTag(Common.UICanvasTag) is not { } canvas)
            return;
        canvas.TakesInput = enable;
        foreach (Node layer in canvas.Children.Where(child => child.TakesInput is not null))
            layer.TakesInput = enable;
    }

    /// <summary>Whether a lock that was just taken or released switches input now.</summary>
    private static bool TakesEffect(TouchEventsType reason, bool enable)
    {
        if (reason is TouchEventsType.OpenTutorial or TouchEventsType.WarnningDialog)
            return true;
        if (enable)
            return TouchEventsDict.IsEmpty;
        return !TouchEventsDict.Holds(TouchEventsType.OpenTutorial);
    }

    private static void SwitchInput(bool enable, bool autoReset)
    {
        if (Global.IsReplaceDialogOpne)
            return;
        Input.IsLocked = !enable;
        State.Timer.CancelCalls();
        if (!enable && autoReset)
            ScheduleReset();
    }

    /// <summary>
    /// Also begun anew when a lock without a reset, such as a drag's, has cancelled the wait of those that it leaves behind.
    /// </summary>
    private static void ScheduleReset()
    {
        State.Timer.CancelCalls();
        State.Timer.After(AutoResetSeconds, ResetEvents);
    }

    private static void ResetEvents()
    {
        Log.Warning($"[TouchEventsManager] Trigger ResetEvents!! {TouchEventsDict}");
        TouchEventsDict.DropExpired();
        SwitchInput(true, autoReset: false);
    }

    /// <summary>An owner that closed or was swept away with its scene leaves no lock behind.</summary>
    private static void DropGone()
    {
        if (TouchEventsDict.DropGone() && TouchEventsDict.IsEmpty)
            SwitchInput(true, autoReset: false);
        if (MoveableDict.DropGone() && MoveableDict.IsEmpty)
            TellCamera(true);
    }

    private static void TellCamera(bool canMove) => MoveableChanged.Raise(canMove);

    private sealed class Locks
    {
        public Locks()
        {
            Timer = new Node(nameof(TouchEventsManager)).Add<LockWatch>();
            Timer.Node.MakePersistent();
        }

        public LockRegister InputLocks { get; } = new();

        public LockRegister CameraLocks { get; } = new();

        public Signal<bool> MoveableChanged { get; } = new();

        public Component Timer { get; }
    }

    /// <summary>Looks after the owners, and owns the delayed reset, which has to outlive scenes and the stopping of all tweens.</summary>
    private sealed class LockWatch : Component
    {
        protected override void Update(float seconds) => DropGone();
    }
}
