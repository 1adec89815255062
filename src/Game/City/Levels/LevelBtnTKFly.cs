using Harborbite.City.Buildings;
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
/// Flies the key of a won level to the building that it helps to open, or its ticket to the status bar. Both are credited already.
/// </summary>
public sealed class LevelBtnTKFly : Component
{
    private const float Speed = 1300;
    private const float LongestFlight = 1.5f;

    private static readonly IReadOnlyList<float> bounces = [1.2f, 0.85f, 1.1f, 0.95f, 1];

    [Child("FlyImg")]
    private readonly Image picture = null!;

    private Payment? ticket;
    private bool isKey;
    private int level;

    public Sprite? Key { get; set; }

    public Sprite? Ticket { get; set; }

    public Template? KeyFlyHitEffect { get; set; }

    private static MainSceneManager City => MainSceneManager.instance!;

    public void SetFlyImgStatus(int lev, bool isK)
    {
        (level, isKey) = (lev, isK);
        picture.Sprite = isKey ? Key : Ticket;
        picture.Node.Child("KeyLight").Active = isKey;
    }

    /// <param name="completeCb">Runs when a key has arrived at a building that it completes.</param>
    public void PlayFlyImgAni(Action? completeCb) => Run(FLyOnStep(completeCb));

    private Node? BarTarget() => isKey ? PlayerInfoPanel.Shown?.GetBagObj() : PlayerInfoPanel.Shown?.TargetOf(Reward.Tickets);

    private IEnumerator<Wait> FLyOnStep(Action? completed)
    {
        MapLocks.Input(this, locked: true);
        ticket = Wallet.UnderWay(Reward.Tickets)?.HoldWhile(this.IsAlive);
        Node.Require<ClipPlayer>().Play();
        yield return Wait.Seconds(0.34);
        Node.Child("KeyShowEffect").Active = true;
        yield return Wait.Seconds(1);

        CityBuilding? building = isKey ? City.GetCityBuilding((level - 1) / LevelPath.LevelsPerBlock + 2) : null;
        if ((building is null ? BarTarget() : building.KeyTarget) is { IsActiveInTree: true } target)
        {
            yield return Wait.For(FlyToTarget(target));
            yield return Wait.For(LandOn(target));
        }
        else
        {
            CountUp();
        }

        if (building is { GetCanUnLock: true })
        {
            completed?.Invoke();
            building.FadeTip();
        }

        MapLocks.Input(this, locked: false);
        Node.Destroy();
        City.Guide.CheckOpenPanelAfterGameWin();
    }

    private Tween FlyToTarget(Node target)
    {
        Vector2 onScreen = Node.ScreenPosition;
        Node.SetParent(target.IsInInterface ? UIManager.UIRoot : City.OverGround);
        Node.Position = Node.View.FromScreen(onScreen);
        Node.Child(isKey ? "K_Tail" : "T_Tail").Active = true;
        float distance = Vector2.Distance(Node.Position, target.Position) * View.PixelsPerUnit;
        return Node.MoveTo(target.Position, Math.Min(distance / Speed, LongestFlight)).Eased(Ease.InQuint);
    }

    private IEnumerator<Wait> LandOn(Node target)
    {
        KeyFlyHitEffect?.Instantiate(target);
        picture.Node.Active = false;
        if (isKey)
            VoiceManager.PlayGetKeySound();
        else
            VoiceManager.PlayGetTicketSound();
        CountUp();

        Vector2 rest = target.Scale;
        foreach (float bounce in bounces)
            yield return Wait.For(target.ScaleTo(rest * bounce, 0.2f));
    }

    private void CountUp()
    {
        if (isKey)
            City.RefreshBuildTipText();
        else
            ticket?.LandAll();
    }
}
