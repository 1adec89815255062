/*
 * Shows the bank's stock on the map and plays the latest filling once. The base class's Refresh
 * drives it: each round either starts the Fill routine, leaves a running one alone, or writes the
 * current stock. Taking the filling from the manager also clears it there, so it cannot play
 * twice.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Map;
using Harborbite.UI;
using Harborbite.UI.Texts;

namespace Harborbite.Events.PiggyBank;

/// <summary>The piggy bank on the map, with what is in it. What the last win has brought is counted up there.</summary>
public sealed class PiggyBankEntry : EventEntry
{
    private const float SecondsToLook = 1;
    private const float PopSeconds = 0.3f;

    [Child("Stock")] private readonly Label stock = null!;
    [Child("Stock")] private readonly JumpNumberText counter = null!;
    [Child("Addition")] private readonly Label addition = null!;

    private Routine? filling;

    public override bool IsOffered => Bank.GetPiggyBankState();

    protected override int? SecondsLeft => Bank.SecondsLeft;

    protected override bool HasPrize => Bank.GetPiggyBankIsFull();

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    public override void Enter() => UIManager.OpenPanel(Common.ActivityForPiggyBankPanel);

    protected override void RefreshAppearance()
    {
        // An entry hidden by a parent leaves the filling with the manager until it can be seen.
        if (Node.IsActiveInTree)
        {
            (int before, int added) = Bank.TakeAddition();
            if (added > 0)
                filling = Run(Fill(before, added));
        }
        // The stock already includes the addition, so writing it now would give away the result
        // before the count.
        if (filling is { IsDone: false })
            return;
        ShowStock(Bank.Stock);
        addition.Node.Scale = Vector2.Zero;
    }

    /// <summary>
    /// With 40 before and 12 added, it shows 40, pops up "+12" after a second, counts to 52 and
    /// then shrinks the addition away.
    /// </summary>
    private IEnumerator<Wait> Fill(int before, int added)
    {
        ShowStock(before);
        addition.Text = $"+{added}";
        yield return Wait.Seconds(SecondsToLook);
        addition.Node.ScaleTo(1, PopSeconds).Eased(Ease.OutBack);
        yield return Wait.Seconds(SecondsToLook);
        yield return Wait.UntilCalled(counted => counter.ChangeTargetWithAnim(before, before + added, ShowStock, counted));
        yield return Wait.For(addition.Node.ScaleTo(0, PopSeconds).Eased(Ease.InBack));
    }

    private void ShowStock(int value) => stock.Text = $"{value}";
}
