/*
 * Turns the state of the combo into a short-lived badge beside the guest. ShowAt decides whether
 * one is due, GetNewCombo builds and places it, and StartComboAnim plays it and finally destroys
 * its node. When a full combo opens a tutorial, the animation starts from the tutorial's callback
 * instead of from ShowAt.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level.Customers;
using Harborbite.Tutorial;

namespace Harborbite.Level.Control;

/// <summary>The badge that pops up between a guest and his order from the third dish of a combo on, drifts upwards and fades.</summary>
public sealed class ComboBadge : Component
{
    private const string TemplatePath = "Assets/Prefabs/Customers/combo.prefab";
    private const string SpritePath = "Assets/Textures/UI/Combo/combo_0";
    private const int MinCombo = ComboInfoTable.MinUnInterruptedComboCount;
    private const int MaxCombo = ComboInfoTable.MaxUnInterruptedComboCount;
    private const float DishFlightSeconds = 0.2f;
    private const float Drift = 0.3f;
    private const float GrowSeconds = 0.3f;
    private const float DriftSeconds = 1.2f;
    private const float FadeSeconds = 0.8f;

    /// <summary>From the bubble's foot: at the guest's shoulder, where it hides no dish, and no face of him or of those who pass.</summary>
    private static readonly Vector2 besideFoot = new(-1.2f, 0.4f);

    private static readonly Vector2 wobble = new(0.03f, 0.2f);

    [Child("Face/Burst")] private readonly Image burst = null!;
    [Child("Face/Count")] private readonly Label number = null!;
    [Child("Face/NormalPs")] private readonly Node sparks = null!;
    [Child("Face/FreezePs")] private readonly Node frost = null!;

    /// <summary>Shows the badge that the combo has earned, if any.</summary>
    public static ComboBadge? ShowAt(Node entry)
    {
        // The current count may already lie outside the range when a combo is full; IsMaxCombo
        // then still earns the badge for MaxCombo. The flag is cleared below, so that the same
        // full combo does not bring a second badge.
        var isCounting = ComboInfoTable.CurCombo is >= MinCombo and <= MaxCombo;
        if (!isCounting && !ComboInfoTable.IsMaxCombo)
            return null;
        var count = isCounting ? ComboInfoTable.CurCombo : MaxCombo;
        if (count == MaxCombo)
            ComboInfoTable.IsMaxCombo = false;

        // Without a CustomerDisplay above the entry, the entry's own position serves.
        var position = entry.GetAbove<CustomerDisplay>()?.Node.LocalToWorld(besideFoot) ?? entry.Position;
        if (GetNewCombo(position, count) is not { } badge)
            return null;
        var isExplained = !isCounting && badge.TryExplain();
        if (!isExplained)
            badge.StartComboAnim(DishFlightSeconds);
        return badge;
    }

    public static ComboBadge? GetNewCombo(Vector2 tmpPos, int curCombo)
    {
        // A template that fails to load gives null, which ShowAt passes on as no badge.
        var badge = Assets.Load<Template>(TemplatePath)?.Instantiate().Require<ComboBadge>();
        badge?.Node.Position = tmpPos;
        badge?.RefreshAppearance(curCombo, PropManager.IsUseFreezeCombo);
        return badge;
    }

    public void StartComboAnim(float delay)
    {
        // With a delay the badge stays invisible until the dish has landed. With 0, as after the
        // tutorial, it keeps its size and does not blink out.
        if (delay != 0)
            Node.Scale = Vector2.Zero;
        // After a delay of 0.2 the steps take 0.3, 1.2 and 0.8 seconds, so the badge lives for
        // 2.5; the shake runs beside the drift and adds nothing.
        new Chain(Node)
            .Pause(delay)
            .Call(() => (PropManager.IsUseFreezeCombo ? frost : sparks).Active = true)
            .Then(Node.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack))
            .Then(Node.MoveBy(new Vector2(0, Drift), DriftSeconds).Eased(Ease.OutCubic))
            .With(Node.ShakeScale(wobble, DriftSeconds, rate: 5))
            .Then(Node.FadeTo(0, FadeSeconds))
            .OnComplete(Node.Destroy);
    }

    private void RefreshAppearance(int count, bool isFrozen)
    {
        // The count is appended to the path's closing 0: a frozen 4 loads combo_04_Freeze.png.
        burst.Sprite = Assets.Load<Sprite>($"{SpritePath}{count}{(isFrozen ? "_Freeze" : "")}.png");
        burst.SetNativeSize();
        number.Text = $"x{count}";
    }

    /// <summary>Has the tutorial explain the first full combo; its badge stands still meanwhile.</summary>
    private bool TryExplain()
    {
        // A tutorial that was open before does not count as explaining this badge, so ShowAt then
        // animates it as usual. The callback checks that the badge is still alive, as it may be
        // gone by the time the tutorial ends.
        var wasOpen = BeginnerGuideManager.IsTutorialOpening;
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstMaxCombo, null, Node, () => this.Alive()?.StartComboAnim(0));
        return !wasOpen && BeginnerGuideManager.IsTutorialOpening;
    }
}
