using Harborbite.Save;

namespace Harborbite.Items;

/// <summary>Where the ways of paying differ.</summary>
/// <param name="City">Whose purse gets the gold; 0 for the selected city's.</param>
public readonly record struct PayTerms(int City = 0)
{
    /// <summary>For what is not earned in one city.</summary>
    public static PayTerms ToHighestCity => new(PlayerRuntimeData.CanSelectWorld());
}

/// <summary>What the player owns, by item. It pays every reward, and announces every change to the counters.</summary>
public static class Wallet
{
    /// <summary>Carries the item whose <see cref="Balance"/> or <see cref="Arrived"/> may have changed.</summary>
    public static Signal<int> Changed => State.Changed;

    /// <summary>A counter waits for something that was paid.</summary>
    public static bool IsAnythingUnderWay => State.UnderWay.Count > 0;

    private static Ledger State => Session.Get<Ledger>();

    /// <summary>Gold is that of the selected city.</summary>
    public static int Balance(int item) => item switch
    {
        Reward.Gold => PlayerRuntimeData.PlayerGolds(),
        Reward.Hearts => PlayerRuntimeData.PlayerEnergy(),
        Reward.Tickets => PlayerRuntimeData.PlayerTickets(),
        Reward.YachtGold => PlayerRuntimeData.YachtGolds(),
        _ => PropManager.GetPropCount(item),
    };

    /// <summary>What a counter shows: the balance without what is still under way.</summary>
    public static int Arrived(int item) => Math.Max(0, Balance(item) - State.UnderWay.Sum(paid => paid.Withheld(item)));

    /// <summary>For a show that takes over from another, as the map does with a won ticket.</summary>
    public static Payment? UnderWay(int item) => State.UnderWay.FindLast(paid => paid.IsUnderWay(item));

    /// <summary>Grants the rewards in one save, together with all else that this frame changes, and then shows them.</summary>
    public static Payment Pay(IEnumerable<Reward> rewards, IRewardShow? show = null, PayTerms terms = default)
    {
        var paid = new Payment(rewards, terms);
        State.UnderWay.Add(paid);
        PlayerRuntimeData.Save();
        show?.Begin(paid);
        return paid;
    }

    /// <summary>Pays with the mark in the same save. If the save has the mark, nothing is paid or shown and the answer is null.</summary>
    public static Payment? Pay(PaidMark mark, IEnumerable<Reward> rewards, IRewardShow? show = null, PayTerms terms = default)
    {
        bool isDue = mark.TryMarkPaid();
        return isDue ? Pay(rewards, show, terms) : null;
    }

    /// <summary>
    /// For the operations that write a balance. After a spend a counter waits no longer, or it would dip below the truth.
    /// </summary>
    internal static void Announce(int item, bool isSpent = false)
    {
        if (isSpent)
        {
            for (int i = 0; i < State.UnderWay.Count; i++)
                State.UnderWay[i].Land(item);
        }
        Changed.Raise(item);
    }

    /// <summary>Answers by how much the balance has risen: hearts have a maximum, and gold may go to another city.</summary>
    internal static int Credit(Reward reward, PayTerms terms)
    {
        int before = Balance(reward.Item);
        switch (reward.Item)
        {
            case Reward.Gold:
                PlayerRuntimeData.PlayerGolds(reward.Count, city: terms.City);
                break;
            case Reward.Diamonds:
                PlayerRuntimeData.PlayerDiamons(reward.Count);
                break;
            case Reward.Hearts:
                PlayerRuntimeData.PlayerEnergy(reward.Count);
                break;
            case Reward.Tickets:
                PlayerRuntimeData.PlayerTickets(reward.Count);
                break;
            case Reward.YachtGold:
                PlayerRuntimeData.YachtGolds(reward.Count);
                break;
            default:
                PropManager.AddProp(reward.Item, reward.Count);
                break;
        }
        return Balance(reward.Item) - before;
    }

    private sealed class Ledger
    {
        public readonly Signal<int> Changed = new();
        public readonly List<Payment> UnderWay = [];

        public Ledger() => App.Current.EveryFrame(FramePhase.End, LandWhatIsNotHeld);

        private void LandWhatIsNotHeld()
        {
            for (int i = UnderWay.Count - 1; i >= 0; i--)
            {
                if (UnderWay[i] is not { IsHeld: false } paid)
                    continue;
                UnderWay.RemoveAt(i);
                paid.LandAll();
            }
        }
    }
}
