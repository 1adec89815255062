using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.UI;

namespace Harborbite.Events.PiggyBank;

/// <summary>The piggy bank on the map, with what is in it.</summary>
public sealed class PiggyBankEntry : EventEntry
{
    [Child("Stock")] private readonly Label stock = null!;

    public override bool IsOffered => Bank.GetPiggyBankState();

    protected override int? SecondsLeft => Bank.SecondsLeft;

    protected override bool HasPrize => Bank.GetPiggyBankIsFull();

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    public override void Enter() => UIManager.OpenPanel(Common.ActivityForPiggyBankPanel);

    protected override void Dress() => stock.Text = $"{Bank.Stock}";
}
