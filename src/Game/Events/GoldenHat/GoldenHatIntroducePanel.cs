using Harborbite.Events.Contests;

namespace Harborbite.Events.GoldenHat;

/// <summary>Invites the player to the golden hat.</summary>
public sealed class GoldenHatIntroducePanel : ContestIntroduction
{
    protected override EventActivityBaseManager Contest => GoldenHatActivity.Instance;
}
