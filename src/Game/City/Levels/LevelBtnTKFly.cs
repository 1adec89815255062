using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.City.Levels;

/// <summary>
/// Flies the key of a won level to the building that it helps to open, or its ticket to the status bar. Both are credited already, and
/// count where they land as soon as the flight is over.
/// </summary>
public sealed class LevelBtnTKFly : Component
{
    private const float Speed = 1300;
    private const float MaxFlightSeconds = 1.5f;
    private const float BounceSeconds = 0.2f;

    /// <summary>How long the last of its tail shines.</summary>
    private const float AfterglowSeconds = 0.8f;

    private static readonly IReadOnlyList<float> bounces = [1.2f, 0.85f, 1.1f, 0.95f, 1];

    [Child("FlyImg")]
    private readonly Image picture = null!;

    private bool isKey;
    private int level;
    private bool hasLanded;

    public Sprite? Key { get; set; }

    public Sprite? Ticket { get; set; }

    public Template? KeyFlyHitEffect { get; set; }

    private static MainSceneManager City => MainSceneManager.instance!;

    public void SetFlyImgStatus(int lev, bool isK)
    {
        level = lev;
        isKey = isK;
        picture.Sprite = isKey ? Key : Ticket;
        picture.Node.Child("KeyLight").Active = isKey;
    }

    /// <summary>Shows the prize, and takes it to its place. The routine ends as it lands.</summary>
    public IEnumerator<Wait> PlayFlyImgAni()
    {
        Node.Require<ClipPlayer>().Play();
        yield return Wait.Seconds(0.34);
        Node.Child("KeyShowEffect").Active = true;
        yield return Wait.Seconds(1);
        if (FindTarget() is { IsActiveInTree: true } target)
        {
            yield return Wait.For(FlyToTarget(target));
            LandOn(target);
        }
    }

    /// <summary>Takes it away, wherever it has come to. Once it has landed, its tail dies down by itself.</summary>
    public void End()
    {
        if (hasLanded)
            Node.DestroyAfter(AfterglowSeconds);
        else
            Node.Destroy();
    }

    private Node? FindTarget()
    {
        if (!isKey)
            return PlayerInfoPanel.Shown?.TargetOf(Reward.Tickets);
        int nextBuilding = (level - 1) / LevelInfoTable.LevelsPerBlock + 2;
        return City.GetCityBuilding(nextBuilding) is { } building ? building.KeyTarget : PlayerInfoPanel.Shown?.GetBagObj();
    }

    private Tween FlyToTarget(Node target)
    {
        Vector2 onScreen = Node.ScreenPosition;
        Node.SetParent(target.IsInInterface ? UIManager.UIRoot : City.OverGround);
        Node.Position = Node.View.FromScreen(onScreen);
        Node.Child(isKey ? "K_Tail" : "T_Tail").Active = true;
        float distance = Vector2.Distance(Node.Position, target.Position) * View.PixelsPerUnit;
        return Node.MoveTo(target.Position, Math.Min(distance / Speed, MaxFlightSeconds)).Eased(Ease.InQuint);
    }

    private void LandOn(Node target)
    {
        hasLanded = true;
        picture.Node.Active = false;
        KeyFlyHitEffect?.Instantiate(target);
        if (isKey)
            VoiceManager.PlayGetKeySound();
        else
            VoiceManager.PlayGetTicketSound();
        Vector2 rest = target.Scale;
        var bouncing = new Chain(target);
        foreach (float bounce in bounces)
            bouncing.Then(target.ScaleTo(rest * bounce, BounceSeconds));
    }
}
