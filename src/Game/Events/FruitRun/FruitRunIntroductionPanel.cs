using Harborbite.Events.Contests;
using Harborbite.Items;

namespace Harborbite.Events.FruitRun;

/// <summary>Invites the player to the fruit run. The others see the player's name.</summary>
public sealed class FruitRunIntroductionPanel : ContestIntroduction
{
    protected override EventActivityBaseManager Contest => FruitRunDataMgr.Instance;

    protected override IReadOnlyList<Reward> JoinGift => [];
}
