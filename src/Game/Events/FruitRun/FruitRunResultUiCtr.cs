using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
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

    /// <summary>The plain parcel, for a player who does not stand on the podium.</summary>
    [Child("RankValue/PackageImg")] private readonly Node ownPackage = null!;

    [Child("ClaimButton")] private readonly Button claimButton = null!;
    [Child("Belts")] private readonly Node belts = null!;

    private int ownRank;

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    private PodiumPlace[] Podium => [first, second, third];

    private bool CanClaim => !Race.Mark.IsPaid && Race.OwnRewards.Count > 0;

    private bool IsOnPodium => ownRank is > 0 and <= TrackCtr.TopPlaces;

    /// <summary>Who joins at the last moment may stand on the podium too, but has won nothing there.</summary>
    private bool HasWon => Race.PaidPlace is > 0 and <= TrackCtr.TopPlaces;

    public void Show(IReadOnlyList<FruitRunPlayerData> racers)
    {
        ownRank = racers.FirstOrDefault(racer => racer.IsSelf)?.rank ?? 0;
        rankText.Text = $"{ownRank}";
        ownPackage.Active = CanClaim && !IsOnPodium;
        claimButton.Node.Active = CanClaim;
        belts.Active = false;
        foreach (PodiumPlace place in Podium)
            place.Clear();

        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
        var entrance = new Chain(Node);
        entrance.Then(Node.ScaleTo(1, ANIMATION_DURATION));
        foreach ((PodiumPlace place, FruitRunPlayerData racer) in Podium.Zip(racers))
            entrance.Then(place.Enter(racer, racer.IsSelf && CanClaim));
        entrance.Call(() => Celebrate(racers));
    }

    /// <summary>Pays the player's reward, which then shows itself.</summary>
    public void Claim()
    {
        if (Race.ClaimParcel() is null)
            return;
        claimButton.Node.Active = false;
        ownPackage.Active = false;
        if (IsOnPodium)
            Podium[ownRank - 1].TakeParcel();
    }

    private void Celebrate(IReadOnlyList<FruitRunPlayerData> racers)
    {
        foreach ((PodiumPlace place, FruitRunPlayerData racer) in Podium.Zip(racers))
        {
            if (!racer.IsSelf || CanClaim)
                place.ShowParcel(racer.Parcel);
        }
        belts.Active = HasWon;
        VoiceManager.PlaySingleHandClapIdx(HasWon ? 1 : 0);
    }
}
