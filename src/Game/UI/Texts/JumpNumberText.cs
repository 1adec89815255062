namespace Harborbite.UI.Texts;

/// <summary>Counts a number from the value shown to a new one, and hands every value to a callback that writes it.</summary>
public sealed class JumpNumberText : Component
{
    private const int MaxComparedDigit = 10000;

    private Action<int>? setTarget;
    private Routine? count;
    private bool isCounting;

    /// <summary>A count takes one second at the rate 1.</summary>
    public float JumpRate { get; set; } = 1;

    /// <summary>The value shown last, at which the next count starts.</summary>
    public int OldTarget { get; private set; }

    public int CurrentTarget { get; private set; } = -1;

    /// <summary>The number as rich text, in another size from its first changed digit on.</summary>
    public static string GetPerCharJumpText(int prevNum, int curNum, int fontSize)
    {
        int digit = MaxComparedDigit;
        while (digit > 0 && prevNum / digit == curNum / digit)
            digit /= 10;
        if (digit == 0)
            return $"{curNum}";

        string digits = $"{curNum}";
        int kept = Math.Max(0, digits.Length - $"{digit}".Length);
        return $"{digits[..kept]}<size={fontSize}>{digits[kept..]}</size>";
    }

    /// <summary>Counts to the target, unless it is shown or being counted to already. A hidden text gets it at once.</summary>
    public void ChangeTargetWithAnim(int target, Action<int> setCallback, Action? endCallBack = null)
    {
        if (target == CurrentTarget && (isCounting || target == OldTarget))
            return;

        StopCount();
        setTarget = setCallback;
        CurrentTarget = target;
        long gap = (long)target - OldTarget;
        if (Node.IsActiveInTree && Math.Abs(gap) > 1)
        {
            isCounting = true;
            count = Run(Count(OldTarget, gap, endCallBack));
        }
        else
        {
            Finish(endCallBack);
        }
    }

    public void ChangeTargetWithAnim(int origin, int target, Action<int> setCallback, Action? endCallBack = null)
    {
        SetOldTarget(origin);
        ChangeTargetWithAnim(target, setCallback, endCallBack);
    }

    public void SetOldTarget(int originNum) => OldTarget = originNum;

    /// <summary>Shows the target at once, without counting.</summary>
    public void ChangeTargetWithAnimTwo(int target, Action<int>? setCallback)
    {
        if (setCallback is null)
            return;
        StopCount();
        setTarget = setCallback;
        CurrentTarget = target;
        Show(target);
    }

    /// <summary>Stops the count at the value that it has reached.</summary>
    public void StopJumpText()
    {
        StopCount();
        StopRoutines();
        CancelCalls();
    }

    // Hiding ends the count, and the text must not come back with a value from halfway.
    protected override void Deactivated()
    {
        if (!isCounting || IsDestroyed)
            return;
        StopCount();
        Show(CurrentTarget);
    }

    private IEnumerator<Wait> Count(int start, long gap, Action? endCallBack)
    {
        double duration = 1 / JumpRate;
        for (double elapsed = 0; elapsed < duration; elapsed += Time.Delta)
        {
            Show((int)(start + Math.Round(elapsed * gap / duration)));
            yield return Wait.Frame;
        }
        Finish(endCallBack);
    }

    private void Finish(Action? endCallBack)
    {
        isCounting = false;
        Show(CurrentTarget);
        endCallBack?.Invoke();
    }

    private void Show(int value)
    {
        OldTarget = value;
        setTarget?.Invoke(value);
    }

    private void StopCount()
    {
        isCounting = false;
        count?.Stop();
    }
}
