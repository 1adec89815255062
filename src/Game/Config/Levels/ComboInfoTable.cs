namespace Harborbite.ConfigureTable;

/// <summary>
/// Counts the dishes served in quick succession and raises a notice for each step. Each load of the tables makes a new one.
/// </summary>
public sealed class ComboInfoTable
{
    public const int MinUnInterruptedComboCount = 3;
    public const int MaxUnInterruptedComboCount = 8;

    private const int MinActivityCombo = 5;

    /// <summary>The <see cref="Time.Now"/> at which the open window closes; 0 while none is open. Pauses move it by themselves.</summary>
    public static double LastComboTime => State.WindowEnd;

    /// <summary>The dishes of the current combo.</summary>
    public static int LastComboCount { get => State.Count; private set => State.Count = value; }

    /// <summary>The count that was last announced.</summary>
    public static ref int CurCombo => ref State.Announced;

    /// <summary>The maximum was reached, and its badge is still to be shown.</summary>
    public static ref bool IsMaxCombo => ref State.IsBadgeDue;

    /// <summary>Combos that ran out after five dishes or more.</summary>
    public static int ActivityComboCount { get => State.ActivityCount; private set => State.ActivityCount = value; }

    public static int ActivityComboGold { get => State.ActivityGold; private set => State.ActivityGold = value; }

    /// <summary>A combo has formed.</summary>
    public Signal NoticeGenCombo { get; } = new();

    /// <summary>The count changed; 0 when the combo ends.</summary>
    public Signal<int> NoticeComboCount { get; } = new();

    /// <summary>The count with which it goes on after a maximum combo.</summary>
    public Signal<int> NoticeUpdateMaxCombo { get; } = new();

    /// <summary>A step that may earn gold.</summary>
    public Signal<int> NoticeUpdateComboGolds { get; } = new();

    public Signal<int> NoticeComboScore { get; } = new();
    public Signal NoticeMaxCombo { get; } = new();

    private static Combo State => Session.Get<Combo>();

    public static void RestActivityCombo()
    {
        ActivityComboCount = 0;
        ActivityComboGold = 0;
    }

    /// <summary>
    /// Counts a served dish, or as many as <paramref name="Force"/> says. Only a booster counts in a window that has run out.
    /// </summary>
    public void Active(int Force = 0, bool isUseProp = false)
    {
        var wasOpen = LastComboTime > 0;
        if (wasOpen && Time.Now >= LastComboTime && !isUseProp)
            return;

        State.WindowEnd = Time.Now + Common.GetComboDelayTime();
        int served = Force == 0 ? 1 : Force;
        LastComboCount = wasOpen ? LastComboCount + served : served;
        NoticeComboCount.Raise(LastComboCount);
        if (wasOpen)
            RewardStep(LastComboCount);
    }

    /// <summary>Scores and closes a window that has run out.</summary>
    public void SettlementCombo()
    {
        if (LastComboTime == 0 || Time.Now <= LastComboTime)
            return;
        if (LastComboCount >= MinUnInterruptedComboCount)
        {
            NoticeGenCombo.Raise();
            NoticeComboScore.Raise(LastComboCount);
            if (LastComboCount > MaxUnInterruptedComboCount)
                NoticeMaxCombo.Raise();
            if (LastComboCount >= MinActivityCombo)
                ActivityComboCount++;
        }
        CloseWindow();
    }

    /// <summary>Ends the combo, unscored, with the level.</summary>
    public void GameIsDoneRefreshComboTime()
    {
        TaskEvents.Report(EDailyTaskType.EDTT_5Combo, 0);
        CloseWindow();
    }

    internal static void Reset() => Session.Set(new Combo());

    /// <summary>Gives an open window back the time that a pause took.</summary>
    internal static void PostponeWindow(double seconds)
    {
        if (LastComboTime > 0)
            State.WindowEnd += seconds;
    }

    private void RewardStep(int count)
    {
        switch (count)
        {
            case >= MinUnInterruptedComboCount and < MaxUnInterruptedComboCount:
                if (count == MinUnInterruptedComboCount)
                    NoticeGenCombo.Raise();
                NoticeUpdateComboGolds.Raise(count);
                break;
            case MaxUnInterruptedComboCount:
                NoticeMaxCombo.Raise();
                NoticeComboScore.Raise(count);
                IsMaxCombo = true;
                NoticeUpdateComboGolds.Raise(count);
                LastComboCount = 0;
                NoticeUpdateMaxCombo.Raise(0);
                break;
            case > MaxUnInterruptedComboCount:
                LastComboCount = 1;
                NoticeUpdateComboGolds.Raise(1);
                NoticeComboCount.Raise(1);
                break;
        }
    }

    private void CloseWindow()
    {
        LastComboCount = 0;
        NoticeComboCount.Raise(0);
        State.WindowEnd = 0;
    }

    private sealed class Combo
    {
        public double WindowEnd;
        public int Count;
        public int Announced;
        public bool IsBadgeDue;
        public int ActivityCount;
        public int ActivityGold;
    }
}
