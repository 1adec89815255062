using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.Events.FruitRun;

/// <summary>One lane of the track, with its racer, the racer's card and the badge of the place.</summary>
public sealed class TrackCtr : Component
{
    /// <summary>The places that stand on the podium and win a parcel of their own.</summary>
    public const int TopPlaces = 3;

    private const float ANIMATION_DURITION = 0.2f;
    private const float RANK_BG_NORMAL_WIDTH = 112;
    private const float RANK_BG_TOP3_WIDTH = 200;
    private const float PauseBetweenCards = 0.2f;

    /// <summary>Where the badge stands beside the result: between the card and the racer.</summary>
    private const float BadgeBesideResult = 396;

    [Child("Ground")] private readonly RollingImage ground = null!;
    [Child("Rank")] private readonly Node rankTr = null!;
    [Child("Rank/Medal")] private readonly Image medal = null!;
    [Child("Rank/Value")] private readonly Label place = null!;
    [Child("Rank/PackageButton")] private readonly FruitRunPackageBtnCtr packageBtnctr = null!;
    [Child("Info")] private readonly FruitRunPlayerInfoCtr card = null!;

    private Vector2 badgeInRace;
    private Sprite? secondTexture;

    [Child("Player")] public FruitRunPlayerCtr Player { get; private set; } = null!;

    /// <summary>From 0.</summary>
    public int Number => Node.SiblingIndex;

    public void InitComponentState()
    {
        ResetMaterial();
        SetTrackImage(isOwn: false);
        rankTr.Active = false;
        card.InitComponentState();
        Player.Init();
    }

    /// <summary>Lets the ground pass by.</summary>
    public void SetTrackImageMoveSpeed(float speed) => ground.Speed = speed;

    // With these a developer tries other looks of a lane, until the panel opens anew.
    public void SetMainColor(Color color) => ground.Color = color;

    public void SetSecondColor(Color color) => ground.OverlayColor = color;

    public void SetSecondTexture(Sprite? texture)
    {
        secondTexture = texture;
        EnableSecondTextureUse(ground.Overlay is not null);
    }

    public void EnableSecondTextureUse(bool isUsed) => ground.Overlay = isUsed ? secondTexture : null;

    public void EnableSecondRollingUse(bool isRolling)
    {
        ground.IsOverlayRolling = isRolling;
        if (isRolling)
            EnableSecondTextureUse(true);
    }

    /// <summary>Shows whose lane it is.</summary>
    public void SetPlayer(FruitRunPlayerData racer)
    {
        SetTrackImage(racer.IsSelf);
        card.SetPlayerInfo(racer, Number * PauseBetweenCards);
    }

    /// <summary>Shows a place in the race, and what it would win.</summary>
    public void SetRank(int rank)
    {
        bool isTop = rank <= TopPlaces;
        ShowBadge(rank, badgeInRace, isTop ? RANK_BG_TOP3_WIDTH : RANK_BG_NORMAL_WIDTH);
        packageBtnctr.Node.Active = isTop;
        if (isTop)
            packageBtnctr.Show(rank);
    }

    /// <summary>Shows a final place.</summary>
    public void SetFinalRank(int rank)
    {
        ShowBadge(rank, badgeInRace with { X = BadgeBesideResult - Node.Size.X }, RANK_BG_NORMAL_WIDTH);
        packageBtnctr.Node.Active = false;
    }

    protected override void Created() => badgeInRace = rankTr.AnchoredPosition;

    private void ResetMaterial()
    {
        SetTrackImageMoveSpeed(0);
        ground.Overlay = null;
        ground.IsOverlayRolling = false;
        ground.Color = Color.White;
        ground.OverlayColor = Color.White;
    }

    private void SetTrackImage(bool isOwn)
    {
        string otherLane = Number % 2 == 0 ? "even" : "odd";
        ground.Sprite = Assets.Load<Sprite>($"fruit-run/lane-{(isOwn ? "own" : otherLane)}");
    }

    private void ShowBadge(int rank, Vector2 at, float width)
    {
        bool hasMedal = rank <= TopPlaces;
        rankTr.Active = true;
        rankTr.AnchoredPosition = at;
        rankTr.Size = rankTr.Size with { X = width };
        medal.Node.Active = hasMedal;
        if (hasMedal)
            medal.Sprite = Assets.Load<Sprite>($"ui/medal-{rank}");
        place.Text = hasMedal ? "" : $"{rank}";
        Tween.StopAll(rankTr);
        rankTr.Scale = new Vector2(0, 1);
        rankTr.ScaleTo(1, ANIMATION_DURITION);
    }
}
