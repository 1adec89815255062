using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.Events.FruitRun;

/// <summary>The result of a race: the podium, the player's place, and the reward to be had.</summary>
public sealed class FruitRunResultUiCtr : Component
{
    private const float ANIMATION_DURATION = 0.2f;

    [Child("1")] private readonly PodiumPlace first = null!;
    [Child("2")] private readonly PodiumPlace second = null!;
    [Child("3")] private readonly PodiumPlace third = null!;
    [Child("RankValue/ValueText")] private readonly Label rankText = null!;
    [Child("RankValue/PackageImg")] private readonly Image ownPackage = null!;
    [Child("ClaimButton")] private readonly Button claimButton = null!;
    [Child("Belts")] private readonly Node belts = null!;

    private int ownRank;

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    private PodiumPlace[] Podium => [first, second, third];

    private bool CanClaim => !Race.Mark.IsPaid && Race.GetCurrentRewardsList(ownRank).Count > 0;

    /// <summary>Who joins at the last moment may stand there too, but has won none of its parcels.</summary>
    private bool IsOnPodium => ownRank is > 0 and <= TrackCtr.TopPlaces && Race.GetSelfScore() > 0;

    public void Show(IReadOnlyList<FruitRunPlayerData> racers)
    {
        ownRank = racers.FirstOrDefault(racer => racer.IsSelf)?.rank ?? 0;
        rankText.Text = $"{ownRank}";
        ownPackage.Node.Active = CanClaim && !IsOnPodium;
        ownPackage.Sprite = FruitRunPackageBtnCtr.PictureOf(IsOnPodium ? ownRank : TrackCtr.TopPlaces + 1);
        claimButton.Node.Active = CanClaim;
        belts.Active = false;
        foreach (PodiumPlace place in Podium)
            place.Clear();

        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
        var entrance = new Chain(Node);
        entrance.Then(Node.ScaleTo(1, ANIMATION_DURATION));
        foreach ((PodiumPlace place, FruitRunPlayerData racer) in Podium.Zip(racers))
            entrance.Then(place.Enter(racer, racer.IsSelf && IsOnPodium && CanClaim));
        entrance.Call(() => Celebrate(racers.Count));
    }

    /// <summary>Pays the player's reward, which then shows itself.</summary>
    public void Claim()
    {
        if (Race.ClaimReward(FruitRunDataMgr.ShowFor(ownRank)) is null)
            return;
        claimButton.Node.Active = ownPackage.Node.Active = false;
        if (IsOnPodium)
            Podium[ownRank - 1].TakeParcel();
    }

    private void Celebrate(int racers)
    {
        foreach ((int index, PodiumPlace place) in Podium.Take(racers).Index())
        {
            if (index + 1 != ownRank || CanClaim)
                place.ShowParcel(index + 1);
        }
        belts.Active = IsOnPodium;
        VoiceManager.PlaySingleHandClapIdx(IsOnPodium ? 1 : 0);
    }
}
