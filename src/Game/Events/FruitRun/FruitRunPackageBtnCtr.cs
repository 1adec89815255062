using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items.Rewards;

namespace Harborbite.Events.FruitRun;

/// <summary>The parcel that a place wins. A click tells what is in it.</summary>
public sealed class FruitRunPackageBtnCtr : Component
{
    private const float ANIMATION_DURATION = 0.2f;

    [Child] private readonly Button packageButton = null!;
    [Child] private readonly Image img = null!;

    /// <summary>Tells what is in the parcels, one at a time.</summary>
    public RewardPreview Preview { get; set; } = null!;

    /// <summary>All places after the first three win the same plain parcel.</summary>
    public static Sprite? PictureOf(int rank) => Assets.Load<Sprite>($"fruit-run/package-{Math.Min(rank, TrackCtr.TopPlaces + 1)}");

    public void InitComponentState()
    {
        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
    }

    public void Show(int rank)
    {
        InitComponentState();
        img.Sprite = PictureOf(rank);
        packageButton.Clicked.Set(() => Preview.Show(FruitRunDataMgr.Instance.GetRewardsByRank(rank), Node));
        Node.ScaleTo(1, ANIMATION_DURATION).Eased(Ease.OutBack);
    }
}
