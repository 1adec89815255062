using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.CDoTween;

/// <summary>Delayed calls, counting numbers and scale effects that many screens share. All are tweens, and are stopped as such.</summary>
public static class Common
{
    /// <param name="ID">Lets <see cref="KillByTargetOrId"/> find the wait.</param>
    public static Tween delayCall(float delayTime, Action? callback, string ID = "") =>
        Tween.After(delayTime, () => callback?.Invoke()).WithId(ID);

    /// <summary>Calls only if the object is still there. Stopping the object's own tweens leaves the wait running.</summary>
    public static Tween delayCallLinkObj(Node? obj, float delayTime, Action? callback) =>
        Tween.After(delayTime, () =>
        {
            if (obj.IsAlive())
                callback?.Invoke();
        });

    /// <summary>Waits <paramref name="LoopTime"/> times over, and calls once at the end.</summary>
    public static Tween delayCallLinkObj(Node? obj, float delayTime, int LoopTime, bool yoyo, Action? callback) =>
        delayCallLinkObj(obj, delayTime, callback).Looped(LoopTime, yoyo);

    /// <summary>Counts a text from one number to another, quickly at first.</summary>
    public static void DynamicChangeValue(Label textComp, int startValue, int endValue, float duration) =>
        Tween.Over(textComp, duration, share => textComp.Text = $"{Math.Round(double.Lerp(startValue, endValue, share)):0}")
            .Eased(Ease.OutQuart);

    /// <summary>Calls every second with a value one lower, also below zero, until it is stopped or the object is destroyed.</summary>
    public static Tween? OneSecondUpdate(double startValue, Node? trans, Action<double> onUpdateCallBack)
    {
        if (!trans.IsAlive())
            return null;
        double value = startValue;
        return Tween.After(1, () => { }, trans).Looped().OnLoop(() =>
        {
            value--;
            onUpdateCallBack(value);
        });
    }

    public static void ShowNormalScaleShake(Node? transform, Action? CallBack = null) =>
        transform.Alive()?.ScaleThrough([(0.95f, 0.1f), (1.02f, 0.1f), (1, 0.1f)]).OnComplete(CallBack);

    public static void PlayOpenAnimation(Node? transform, Action? CallBack = null) =>
        transform.Alive()?.ScaleThrough([(1.05f, 0.2f), (0.9f, 0.1f), (1.02f, 0.08f), (1, 0.07f)], Ease.Linear).OnComplete(CallBack);

    /// <summary>Swells a little and shrinks to nothing.</summary>
    public static void PlayReviveAnimation(Node? transform, Action? CallBack = null) =>
        transform.Alive()?.ScaleThrough([(1.04f, 0.1f), (0, 0.2f)], Ease.Linear).OnComplete(CallBack);

    public static void ShowIconDOShake(Node? transform, Action? CallBack = null) =>
        transform.Alive()?.ScaleThrough([(2, 0.2f), (0.85f, 0.1f), (1.2f, 0.08f), (1, 0.07f)], Ease.Linear).OnComplete(CallBack);

    public static void KillByTargetOrId(object targetOrId, bool complete = false) => Tween.StopAll(targetOrId, complete);

    public static void PauseAll() => Tween.PauseWhere(_ => true);

    public static void cancelAllTween() => Tween.StopWhere(_ => true);
}
