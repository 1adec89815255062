/*
 * Circles the place in the kitchen that explains a loss, then hands control on. SetCheckResult
 * turns the level's result into a reason and keeps the caller's callback; SetTargetHighLight finds
 * the place, icon and text, and starts a timed close. Every route ends in Close, which calls the
 * callback, so a result with nothing to point at passes straight through. Other code has to set
 * the target properties beforehand, and Open has to reset the circles before a new reason is
 * shown.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Figures;

namespace Harborbite.LevelUI.Loss;

/// <summary>Points for a moment at what lost the level. The first time that a reason occurs, the heroine explains it.</summary>
public sealed class GameFailReasonPanel : WinBase
{
    private const float KnownSeconds = 2;
    private const float ExplainedSeconds = 3;

    /// <summary>Clicks of the first moment were still meant for the kitchen. Later ones lead on.</summary>
    private const float MinKnownSeconds = 0.4f;
    private const float MinExplainedSeconds = 1.2f;
    private const string Worried = "worried";

    private const float OffScreen = 1000;
    private const float FadeSeconds = 0.3f;

    [Child("Circle1")] private readonly Node circle1 = null!;
    [Child("Circle1/LimitImg")] private readonly Image limitImg = null!;
    [Child("Circle2")] private readonly Node circle2 = null!;
    [Child("TopPos")] private readonly Node explanation = null!;
    [Child("TopPos/GirlPos")] private readonly Node girlPos = null!;
    [Child("TopPos/GirlPos/GirlAnim")] private readonly RuzAnimCtrl girlAnim = null!;
    [Child("TopPos/BubbleDialog")] private readonly Node textBgPos = null!;
    [Child("TopPos/BubbleDialog/DialogBGImg/DialogTxt")] private readonly Label reasonTxt = null!;

    /// <summary>
    /// Held from SetCheckResult until Close, which clears it before calling it.
    /// </summary>
    private Action? closeCb;

    /// <summary>The save remembers by these numbers which reasons were explained.</summary>
    public enum FailReason { Angry, Abandon, Burned, TimeOver, GoldLack, GoodLack, DishLack, TipLack, FruitLack, DrinkLack, CustomerOver }

    /// <summary>The panel that the head-up display has made, for those who tell it where things happened.</summary>
    public static GameFailReasonPanel? Existing => UIManager.GetExistencePanelByName<GameFailReasonPanel>(Common.GameFailReasonPanel);

    /// <summary>The reasons that are pointed at.</summary>
    public FailReason[] ShowedFailReasons { get; set; } =
        [FailReason.Abandon, FailReason.Burned, FailReason.TimeOver, FailReason.Angry, FailReason.GoldLack];

    /// <summary>How far above a customer's object the face is, in world units.</summary>
    public float FaceHeight { get; set; }

    /// <summary>The goal's count in the head-up display.</summary>
    public Node? HubTarget { get; set; }

    /// <summary>
    /// Circled for TimeOver. If it yields no position, the panel closes without pointing.
    /// </summary>
    public Node? TimeLimitTarget { get; set; }

    /// <summary>The last customer who ran out of patience.</summary>
    public Node? CustomerTarget { get; set; }

    /// <summary>The last food that burnt.</summary>
    public Node? IngredientTarget { get; set; }

    /// <summary>The heroine has explained this loss.</summary>
    public bool HasExplained => explanation.Active;

    /// <summary>Where in the world the last dish was thrown away.</summary>
    public Vector2 AbandonPos { get; set; }

    public override void Open()
    {
        base.Open();
        Global.CheckLimitItemExist();
        circle1.Active = false;
        circle2.Active = false;
        explanation.Active = false;
        Node.MoveToFront();
        // A fade-out from an earlier Close may still be running, and its completion would switch
        // the node off again.
        Tween.StopAll(Node);
        Node.Active = true;
        Node.Opacity = 0;
        Node.FadeTo(1, FadeSeconds);
    }

    /// <summary>
    /// Leaves the explanation active; it is reset in Open, so HasExplained can still be asked after
    /// closing.
    /// </summary>
    public override void Close()
    {
        base.Close();
        // Ends a pending CloseAfter, which would otherwise close the panel a second time.
        StopRoutines();

        // The shade fades while the next panel dims the kitchen, which would otherwise flash up between the two.
        Tween.StopAll(Node);
        // With no circle shown there is no highlight to fade, so the node goes at once.
        if (circle1.Active)
            Node.FadeTo(0, FadeSeconds).Eased(Ease.InQuad).OnComplete(() => Node.Active = false);
        else
            Node.Active = false;
        // The field is emptied before the call, so the callback runs once, and a new one that it
        // sets through SetCheckResult is not wiped. It runs without waiting for the fade.
        Action? next = closeCb;
        closeCb = null;
        next?.Invoke();
    }

    /// <summary>Points at the reason for this result, then closes and calls <paramref name="closed"/>.</summary>
    public void SetCheckResult(ECheckResult result, Action? closed)
    {
        // Stored before either branch, because both can reach Close immediately.
        closeCb = closed;
        if (ReasonFor(result) is { } reason)
            SetTargetHighLight(reason);
        else
            Close();
    }

    public void SetTargetHighLight(FailReason reason)
    {
        Log.Warning($"HighLight Fail Reason : {reason}");
        // Read before the reason is marked below, or the heroine would never explain anything.
        bool isKnown = PlayerRuntimeData.GetFailReasonShowed((int)reason);
        bool isSelfExplanatory = reason is FailReason.TimeOver or FailReason.GoldLack or FailReason.CustomerOver;
        // A missed gold goal is circled the first time and skipped from then on, while burnt food
        // is circled at every loss. Reasons outside ShowedFailReasons, such as DishLack by
        // default, are skipped from the start.
        bool isPointedAt = ShowedFailReasons.Contains(reason) && !(isKnown && isSelfExplanatory);
        if (!isPointedAt || PlaceOf(reason) is not { } place)
        {
            Close();
            return;
        }

        circle1.Position = place;
        circle1.Active = true;
        if (reason == FailReason.Abandon)
            ShowTrashCircle();
        ShowRuleIcon(RuleOf(reason));
        string text = TextOf(reason);
        reasonTxt.Text = text;
        bool explains = !isKnown && text != "";
        // A circle left of the world's centre, say at x = -2, brings her in from the right; at 0
        // or above she comes from the left.
        if (explains)
            Explain(besideRight: place.X < 0);
        // Reached only by reasons that were pointed at; one that closed early above stays unmarked
        // and can still be explained later.
        PlayerRuntimeData.SetFailReasonShowed((int)reason, true);
        // A first explanation stays for 3 seconds and can be skipped after 1.2; otherwise it is 2
        // seconds and 0.4.
        Run(explains ? CloseAfter(ExplainedSeconds, MinExplainedSeconds) : CloseAfter(KnownSeconds, MinKnownSeconds));
    }

    /// <summary>
    /// Adds a second circle on the bin, beside the one where the dish was thrown away. Without a
    /// bin in the scene it stays hidden.
    /// </summary>
    public void ShowTrashCircle()
    {
        Node? bin = Scenes.Find<TrashBinContrl>()?.Node;
        circle2.Active = bin is not null;
        circle2.Position = bin?.Position ?? default;
    }

    public void PlayGirlNormalAnim() => girlAnim.PlayRuzAnim(Worried, loop: true);

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Bottom);
    }

    /// <summary>
    /// Null means that there is nothing to point at, and SetCheckResult then closes at once.
    /// </summary>
    private static FailReason? ReasonFor(ECheckResult result) => result switch
    {
        ECheckResult.ECR_TimeOverFail => FailReason.TimeOver,
        ECheckResult.ECR_Abandon => FailReason.Abandon,
        ECheckResult.ECR_Burned => FailReason.Burned,
        ECheckResult.ECR_LastCustomer => FailReason.Angry,
        ECheckResult.ECR_CustomerOverFail => MissedGoal(),
        _ => null,
    };

    /// <summary>
    /// The first shortfall in this order wins: with 450 of 500 gold and too few dishes as well, the
    /// answer is GoldLack. A demand of 0 is met by a count of 0. If no goal is short, null closes
    /// the panel.
    /// </summary>
    private static FailReason? MissedGoal()
    {
        if (PlayerLevelData.GetGameSceneTotalGolds() < GameModeBase.DemandGold)
            return FailReason.GoldLack;
        if (PlayerLevelData.CurProductCount < GameModeBase.DemandProduct)
            return FailReason.DishLack;
        if (PlayerLevelData.CurGoodCount < GameModeBase.DemandGood)
            return FailReason.GoodLack;
        if (PlayerLevelData.CurFurintCount < GameModeBase.DemandFuritCount)
            return FailReason.FruitLack;
        if (PlayerLevelData.GetGameSceneComboGolds() < GameModeBase.DemandComboGolds)
            return FailReason.CustomerOver;
        return null;
    }

    /// <summary>
    /// Serves both the icon in the circle and, through TextOf, the heroine's words, so the two
    /// agree.
    /// </summary>
    private static Prohibition? RuleOf(FailReason reason) => reason switch
    {
        FailReason.Angry => Prohibition.NoLeaving,
        FailReason.Abandon => Prohibition.NoTrash,
        FailReason.Burned => Prohibition.NoBurning,
        _ => null,
    };

    /// <summary>
    /// Reasons without a case of their own take the text of their rule. CustomerOver has no rule
    /// either and gives an empty string, which keeps the heroine away.
    /// </summary>
    private static string TextOf(FailReason reason)
    {
        LanguageManager texts = LanguageManager.Instance;
        return reason switch
        {
            FailReason.TimeOver => texts.GetText(TextIds.GoalBeforeTimeIsUp),
            FailReason.GoldLack => texts.GetText(TextIds.GoalGold, GameModeBase.DemandGold),
            FailReason.GoodLack => texts.GetText(TextIds.GoalLikes, GameModeBase.DemandGood),
            FailReason.DishLack => texts.GetText(TextIds.GoalDishes, GameModeBase.DemandProduct),
            FailReason.TipLack => texts.GetText(TextIds.NotEnoughTips),
            FailReason.FruitLack => texts.GetText(TextIds.NotEnoughFruit),
            FailReason.DrinkLack => texts.GetText(TextIds.NotEnoughDrinks),
            _ => RuleOf(reason) is { } rule ? texts.GetText(rule.TextKey) : "",
        };
    }

    /// <summary>
    /// A missing target makes the whole expression null, even with the face height added, and the
    /// caller then closes. Abandon cannot fail this way, since AbandonPos is a plain value.
    /// </summary>
    private Vector2? PlaceOf(FailReason reason)
    {
        Vector2? place = reason switch
        {
            FailReason.Abandon => AbandonPos,
            FailReason.Angry => CustomerTarget.Alive()?.Position + new Vector2(0, FaceHeight),
            FailReason.Burned => IngredientTarget.Alive()?.Position,
            FailReason.TimeOver => TimeLimitTarget.Alive()?.Position,
            _ => HubTarget.Alive()?.Position,
        };
        if (place is null)
            Log.Warning("GameFailReasonPanel null target.");
        return place;
    }

    /// <summary>The heroine comes from the side of the screen that the circle is not on, so she never hides it.</summary>
    private void Explain(bool besideRight)
    {
        // At -1 the whole group is mirrored, so the start at local x = 1000 lies to the left. The
        // text is mirrored a second time to stay readable.
        float side = besideRight ? 1 : -1;
        explanation.Active = true;
        explanation.Scale = new Vector2(side, 1);
        reasonTxt.Node.Scale = new Vector2(side, 1);
        girlAnim.SetFlipX(true);
        PlayGirlNormalAnim();
        textBgPos.Opacity = 0;
        girlPos.LocalPosition = new Vector2(OffScreen, 0);
        // The bubble stays invisible until she has arrived, then fades in.
        girlPos.MoveLocalXTo(0, 0.3f).OnComplete(() => textBgPos.FadeTo(1, 0.5f));
    }

    private IEnumerator<Wait> CloseAfter(float seconds, float minSeconds)
    {
        yield return Wait.For(SkippableWait.For(seconds, minSeconds));
        Close();
    }

    private void ShowRuleIcon(Prohibition? rule)
    {
        Tween.StopAll(limitImg);
        Sprite? icon = rule?.Icon;
        limitImg.Sprite = icon;
        limitImg.Node.Active = icon is not null;
        // An earlier showing may have left the icon transparent and enlarged, so colour and scale
        // are restored before the new tweens start.
        limitImg.Color = Color.White;
        limitImg.Node.Scale = new Vector2(1.3f);
        limitImg.Node.ScaleTo(2.5f, 2).Delayed(1);
        // Would end 3.5 seconds after the start, later than either closing time, so the icon is
        // still fading when the panel goes.
        limitImg.FadeTo(0, 2.5f).Delayed(1);
    }
}
