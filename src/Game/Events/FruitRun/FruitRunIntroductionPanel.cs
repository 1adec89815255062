using Harborbite.Events.Contests;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Events.FruitRun;

/// <summary>Invites the player to the fruit run. The others see a name and a picture.</summary>
public sealed class FruitRunIntroductionPanel : ContestIntroduction
{
    private const int NoPhoto = -1;

    protected override EventActivityBaseManager Contest => FruitRunDataMgr.Instance;

    protected override IReadOnlyList<Reward> JoinGift => [];

    protected override bool HasName => base.HasName && PlayerRuntimeData.GetPlayerPersonalPhotoId() != NoPhoto;
}
