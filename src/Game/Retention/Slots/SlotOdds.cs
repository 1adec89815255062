using Harborbite.ConfigureTable;
using Harborbite.Items;

namespace Harborbite.Retention.Slots;

/// <summary>Where the reels stop, by symbols counted from 1, and what that brings.</summary>
public sealed record SlotResult(IReadOnlyList<int> Symbols, Reward Prize)
{
    public bool IsTriple => Symbols.Distinct().Count() == 1;
}

/// <summary>Draws the results of the slot machine. Three alike bring their symbol's prize, all else some yacht gold.</summary>
public sealed class SlotOdds
{
    private const float contOneRate = 0.15f;
    private const float contTwoRate = 0.6f;
    private const int NoLuckyMustWinNum = 10;
    private const int ThreeDiffYachtGoldNum = 30;
    private const int TwoDiffYachtGoldNum = 50;
    private const int FirstDiamonds = 40;
    private const int contMaxDiamonds = 200;

    /// <summary>The prize of each symbol, and the percentages below which a draw means it: after a paid pull and a free one.</summary>
    private static readonly IReadOnlyList<(EProp Item, int Paid, int Free)> prizes =
    [
        (EProp.EP_PropNoBurn, 11, 8),
        (EProp.EP_PropGreenFood, 23, 11),
        (EProp.EP_PropHeart15, 25, 11),
        (EProp.EP_PropDiamonds, 26, 11),
        (EProp.EP_PropGolds, 49, 71),
        (EProp.EP_PropSpeed, 60, 76),
        (EProp.EP_PropSnack, 76, 89),
        (EProp.EP_PropCandy, 90, 89),
        (EProp.EP_PropYGolds, 100, 100),
    ];

    private int NoLuckyIdx;

    private enum Likeness { AllDiffer, TwoAlike, Triple }

    /// <summary>The items that the symbols stand for, in their order on the reels.</summary>
    public static IReadOnlyList<int> Items { get; } = [.. prizes.Select(prize => (int)prize.Item)];

    /// <summary>
    /// A developer's wish for every drawn pull: the symbol to show three times, −2 for three that differ, −3 for two alike; 0 for none.
    /// </summary>
    public int ForcedSymbols { get; set; }

    /// <summary>A player's first pull, which is no draw.</summary>
    public static SlotResult First() => Triple((int)EProp.EP_PropDiamonds, FirstDiamonds);

    public SlotResult Draw(bool isFree)
    {
        int forcedItem = Items.ElementAtOrDefault(ForcedSymbols - 1);
        if (forcedItem > 0)
            return Triple(forcedItem, CountOf(forcedItem));

        Likeness likeness = ForcedSymbols switch
        {
            -2 => Likeness.AllDiffer,
            -3 => Likeness.TwoAlike,
            _ => DrawLikeness(),
        };
        List<int> symbols = [.. Enumerable.Range(1, Items.Count)];
        switch (likeness)
        {
            case Likeness.AllDiffer:
                return new([DrawFrom(symbols), DrawFrom(symbols), DrawFrom(symbols)], new(Reward.YachtGold, ThreeDiffYachtGoldNum));
            case Likeness.TwoAlike:
                int pair = DrawFrom(symbols);
                int other = DrawFrom(symbols);
                return new(Rng.Range(0, 2) == 0 ? [pair, pair, other] : [pair, other, pair], new(Reward.YachtGold, TwoDiffYachtGoldNum));
            default:
                int percent = Rng.Range(0, 100);
                int item = (int)prizes.First(prize => percent < (isFree ? prize.Free : prize.Paid)).Item;
                return Triple(item, CountOf(item));
        }
    }

    /// <summary>After ten pulls without a triple, the next one is sure to be.</summary>
    private Likeness DrawLikeness()
    {
        Likeness drawn = Rng.Value switch
        {
            <= contOneRate => Likeness.AllDiffer,
            <= contTwoRate => Likeness.TwoAlike,
            _ => Likeness.Triple,
        };
        if (drawn == Likeness.Triple)
            NoLuckyIdx = 0;
        if (NoLuckyIdx < NoLuckyMustWinNum)
        {
            NoLuckyIdx++;
            return drawn;
        }

        NoLuckyIdx = 0;
        return Likeness.Triple;
    }

    private static SlotResult Triple(int item, int count)
    {
        int symbol = Enumerable.Range(1, Items.Count).First(number => Items[number - 1] == item);
        return new([symbol, symbol, symbol], new(item, count));
    }

    private static int CountOf(int item) => item switch
    {
        Reward.Gold => Rng.Range(50, 200),
        Reward.YachtGold => Rng.Range(50, 150),
        Reward.Diamonds => contMaxDiamonds,
        _ => 1,
    };

    private static int DrawFrom(List<int> symbols)
    {
        int index = Rng.Range(0, symbols.Count);
        int taken = symbols[index];
        symbols.RemoveAt(index);
        return taken;
    }
}
