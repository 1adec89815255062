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

    public void InitComponentState()
    {
        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
    }

    /// <param name="place">The place that wins it.</param>
    public void Show(int place)
    {
        InitComponentState();
        img.Sprite = Assets.Load<Sprite>($"fruit-run/package-{place}");
        packageButton.Clicked.Set(() => Preview.Show(FruitRunDataMgr.Instance.GetCurrentRewardsList(place), Node));
        Node.ScaleTo(1, ANIMATION_DURATION).Eased(Ease.OutBack);
    }
}
