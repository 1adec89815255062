using Harborbite.Items;

namespace Harborbite.LevelUI.Win;

/// <summary>What a win has paid, broken down as the win panel shows it.</summary>
public sealed record Winnings(Payment Paid)
{
    /// <summary>The gold of the dishes.</summary>
    public int Golds { get; init; }

    public int Tips { get; init; }
    public int ComboGolds { get; init; }

    /// <summary>The booster has doubled <see cref="Golds"/>.</summary>
    public bool IsDoubleGolds { get; init; }

    public int Diamonds { get; init; }

    /// <summary>The share of <see cref="Diamonds"/> that a hard level adds.</summary>
    public int HardBonus { get; init; }

    public int Tickets { get; init; }
    public int Keys { get; init; }
    public Reward Tokens { get; init; }

    /// <summary>What the video has paid on top.</summary>
    public Payment? Doubled { get; private set; }

    /// <summary>All gold of this win, twice that after the video.</summary>
    public int FinalGolds => Golds + Tips + ComboGolds + (Doubled?.CountOf(Reward.Gold) ?? 0);

    public int FinalDiamonds => Diamonds + (Doubled?.CountOf(Reward.Diamonds) ?? 0);

    /// <summary>Pays the gold, or the diamonds, a second time. They reach their counter together with the first.</summary>
    public void PayAgain(int item)
    {
        if (Doubled is not null)
            return;
        int amount = item == Reward.Gold ? FinalGolds : FinalDiamonds;
        Doubled = Wallet.Pay([new(item, amount)]).HoldWhile(() => Paid.IsUnderWay(item));
    }
}
