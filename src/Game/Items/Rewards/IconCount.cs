namespace Harborbite.Items.Rewards;

/// <summary>How many icons of a <see cref="Flight"/> stand for a reward.</summary>
public static class IconCount
{
    /// <summary>From this amount on, a handful of icons stands for all.</summary>
    private const int Many = 9;

    private const int GoldPerIcon = 50;
    private const int DiamondsPerIcon = 10;
    private const int MaxShownSingly = 5;

    public static int Handful() => Rng.Cosmetic.Next(3, 8);

    public static int Usual(Reward reward) => reward.Count < Many ? reward.Count : Handful();

    /// <summary>For gifts: gold always comes by the handful, and a handful of anything else is a large one.</summary>
    public static int Generous(Reward reward)
    {
        if (reward.Item is Reward.Gold or Reward.YachtGold)
            return Handful();
        return reward.Count < Many ? reward.Count : Rng.Cosmetic.Next(5, 8);
    }

    public static int UpToFive(Reward reward) => Math.Clamp(reward.Count, 1, MaxShownSingly);

    /// <summary>One to five, the more the more the gold or the diamonds are worth; anything else comes as one.</summary>
    public static int UpToFiveByWorth(Reward reward) => Math.Clamp(ByWorth(reward), 1, MaxShownSingly);

    /// <summary>For the prizes of a machine: three to five coins or diamonds, and one of anything else.</summary>
    public static int FewCoins(Reward reward) =>
        reward.Item is Reward.Gold or Reward.YachtGold or Reward.Diamonds ? Rng.Cosmetic.Next(3, MaxShownSingly + 1) : 1;

    public static int OneForEach(Reward reward) => reward.Count;

    /// <summary>Only gold and diamonds fly, the more the more they are worth.</summary>
    public static int ByWorth(Reward reward) => reward.Item switch
    {
        Reward.Gold => reward.Count / GoldPerIcon,
        Reward.Diamonds => reward.Count / DiamondsPerIcon,
        _ => 0,
    };
}
