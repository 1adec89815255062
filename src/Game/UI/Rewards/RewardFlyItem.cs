using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.UI.Rewards;

/// <summary>One icon that flies to a counter with a trail behind it, makes that pulse and count up, and is gone.</summary>
public sealed class RewardFlyItem : Component
{
    private const float HoverSeconds = 6;
    private const float HopHeight = 80;
    private const float LevelButtonSpeed = 1500;
    private const float ShrinkSeconds = 0.3f;
    private const float FlourishSeconds = 0.8f;
    private const float EndScale = 0.9f;

    [Child] private readonly Image Img = null!;

    private Node target = null!;
    private Node? trail;
    private float duration;
    private float delay;
    private float waited;
    private bool isHovering;
    private (int Start, int End) orders = (-1, -1);
    private Action? flyEndCallBack;

    /// <summary>The trails of gold, of diamonds, of tickets and of all else.</summary>
    public Template[] Trails { get; set; } = [];

    public RewardType Type { get; private set; }

    /// <summary>How far from its start a hovering icon lands.</summary>
    internal Vector2 JumpOffset { get; set; }

    /// <summary>The pulse of a button into which something has flown.</summary>
    public static void BtnAni(Node? btn)
    {
        if (btn is not { IsActiveInTree: true })
            return;
        Tween.StopAll(btn);
        btn.Scale = Vector2.One;
        btn.ScaleThrough([(1.15f, 0.2f), (0.8f, 0.2f), (1.05f, 0.2f), (0.95f, 0.2f), (1, 0.2f)]);
    }

    /// <summary>Starts the flight.</summary>
    /// <param name="needJump">It first hops out and waits for the pointer.</param>
    /// <param name="stayPos">It starts on a picture of itself, and shrinks off that.</param>
    /// <param name="FromLevBtn">It speeds towards the bag, and no counter takes notice.</param>
    public void FillInfo(
        RewardType Type, int propId, Node TargetTrans, float Duration, float Delay,
        bool needJump = false, bool stayPos = false, bool FromLevBtn = false)
    {
        Prepare(Type, SpritePath(Type, propId), TargetTrans, Duration, Delay);
        if (needJump)
            Hover();
        else if (FromLevBtn)
            FlyFromLevelButton();
        else
            Fly(stayPos);
    }

    public void FillInfo(RewardType Type, Node TargetTrans, float Duration, float Delay, bool needJump = false, bool stayPos = false) =>
        FillInfo(Type, 0, TargetTrans, Duration, Delay, needJump, stayPos);

    /// <summary>Starts the flight of a slot machine's prize, which finds its place on the yacht's status bar by itself.</summary>
    public void fillItemInfo(RewardType type, int itemid, float durationTime, float delaytime)
    {
        if (RewardTargets.InHome(type) is not { } counter)
        {
            Node.Destroy();
            return;
        }

        string? sprite = type switch
        {
            RewardType.Gold => SpritePath(RewardType.Prop, (int)EProp.EP_PropGolds),
            RewardType.YGold => "UI/Icons/Common/hud_youtingbi",
            _ => SpritePath(type, itemid),
        };
        Prepare(type, sprite, counter, durationTime, delaytime);
        TakeOff(type == RewardType.YGold ? RewardType.Gold : type);
        FollowCurve(fadeBeforeEnd: 0.2f);
        Node.ScaleTo(Node.Scale * EndScale, 1).Delayed(ShrinkSeconds).OnComplete(() => Global.BeginJumpNum(type)).OnComplete(Land);
    }

    public void SetFlyEndCallBack(Action? cb) => flyEndCallBack = cb;

    public void InitItemSortingOrder(int startOrder, int endOrder) => orders = (startOrder, endOrder);

    /// <summary>Keeps the last digit of the present order. An order below 1 changes nothing.</summary>
    public void SetItemSortingOrder(int order)
    {
        if (order >= 1)
            Node.Order = order + Node.EffectiveOrder % 10;
    }

    public void ResetWaitTime() => waited = 0;

    /// <summary>The pointer collects a hovering icon; the others then wait their full time again.</summary>
    public void ItemPointEnter()
    {
        if (!isHovering)
            return;
        Collect();
        AnimationHelp.ResetAllWatingFlyItems();
    }

    /// <summary>Changes the parent, also for one that another camera sees, and stays at the same place and size on the screen.</summary>
    internal void MoveBelow(Node parent)
    {
        (Vector2 place, Vector2 seenScale) = (Node.ScreenPosition, Node.WorldScale / Node.View.HalfHeight);
        Node.SetParent(parent);
        Node.ScreenPosition = place;
        Node.Scale = Vector2.Abs(seenScale * parent.View.HalfHeight / parent.WorldScale);
    }

    private static string? SpritePath(RewardType type, int propId) => type switch
    {
        RewardType.Gold when Common.CheckIsActivityWorld(PlayerRuntimeData.PlayerSelectedWorld) =>
            $"UI/Icons/Gold/{PlayerRuntimeData.CanSelectWorld()}",
        RewardType.Gold => $"UI/Icons/Gold/{PlayerRuntimeData.PlayerSelectedWorld}",
        RewardType.Diamond => "UI/Icons/Common/diamond",
        RewardType.Ticket => "UI/Icons/Common/ticket",
        RewardType.Key => "UI/Icons/Common/key1",
        RewardType.None => null,
        _ => $"{Common.PropItemIconPath}prop_{propId}",
    };

    private void Prepare(RewardType type, string? sprite, Node to, float seconds, float after)
    {
        (Type, target, duration, delay) = (type, to, seconds, after);
        Img.Sprite = sprite is null ? null : Assets.Load<Sprite>(sprite);
        Img.Enabled = Img.Sprite is not null;
    }

    private void Hover()
    {
        isHovering = Img.CatchesTaps = true;
        new Chain(Node)
            .Then(Node.MoveBy(JumpOffset, 0.15f))
            .At(delay + 0.5f, Node.MoveBy(new(0, HopHeight), 0.2f).Looped(2, yoyo: true));
        Run(CollectAfter(delay + HoverSeconds));
    }

    private IEnumerator<Wait> CollectAfter(float limit)
    {
        for (waited = 0; waited < limit; waited += Time.Delta)
            yield return Wait.Frame;
        Collect();
    }

    private void Collect()
    {
        isHovering = Img.CatchesTaps = false;
        delay = 0;
        StopRoutines();
        Tween.StopAll(Node);
        Fly(shrinkFirst: false);
    }

    private void Fly(bool shrinkFirst)
    {
        TakeOff(Type);
        FollowCurve(fadeBeforeEnd: 0.3f);
        var scaling = new Chain(Node);
        if (shrinkFirst)
            scaling.Then(Node.ScaleTo(Node.Scale * 0.8f, ShrinkSeconds).Eased(Ease.OutBack));
        scaling.At(delay, Node.ScaleTo(Node.Scale * EndScale, duration)).OnComplete(Arrive);
    }

    private void FlyFromLevelButton()
    {
        TakeOff(Type);
        Vector2 from = FromTarget();
        Follow(new Spline([from, new(0.8f * from.X, from.Y - 0.125f * from.X), Vector2.Zero]), from.Length() / LevelButtonSpeed)
            .Eased(Ease.InCubic)
            .OnComplete(() => Img.FadeTo(0, 0.2f).OnComplete(() => BtnAni(RewardTargets.MenuButton)).OnComplete(Node.Destroy));
    }

    /// <summary>The icon flies in the top layer: below its target it would be thrown about by every pulse of that.</summary>
    private void TakeOff(RewardType trailKind)
    {
        AnimationHelp.BeginPlayFlyItem(this);
        MoveBelow(RewardTargets.Top);
        trail = Trails.ElementAtOrDefault(Math.Min((int)trailKind, (int)RewardType.Prop))?.Instantiate(Node);
        SetItemSortingOrder(orders.Start);
        trail?.Order = Node.EffectiveOrder - 1;
    }

    private Vector2 FromTarget() => Node.ScreenPosition - (target.Alive() ?? Node).ScreenPosition;

    private void FollowCurve(float fadeBeforeEnd)
    {
        Vector2 from = FromTarget();
        Follow(new Spline([from, from * new Vector2(0.3f, 0.67f), Vector2.Zero]), duration).OnComplete(() => flyEndCallBack?.Invoke());
        Img.FadeTo(0, 0.1f).Delayed(delay + duration - fadeBeforeEnd).OnComplete(() => SetItemSortingOrder(orders.End));
    }

    /// <summary>The path is measured from the target, which may move meanwhile.</summary>
    private Tween Follow(Spline path, float seconds)
    {
        Vector2 goal = Node.ScreenPosition - FromTarget();
        Vector2 start = Node.ScreenPosition - goal;
        return Tween.Over(Node, seconds, share =>
        {
            goal = target.Alive()?.ScreenPosition ?? goal;
            Node.ScreenPosition = goal + (start == Vector2.Zero ? start : path.At(share));
        }).Delayed(delay);
    }

    private void Arrive()
    {
        if (target.Name == "BagPos")
            BtnAni(RewardTargets.MenuButton);
        if (target.Name != "yachtGoldsImg" && Type != RewardType.Multifarious)
            Global.BeginJumpNum(Type);
        if (Type == RewardType.Diamond)
            VoiceManager.PlayGoldDiamonFlyFewSound();
        else if (Type == RewardType.Gold)
            VoiceManager.PlayGoldDiamonFlyMoreSound();
        Land();
    }

    /// <summary>The target pulses, and the trail swirls around it for a moment.</summary>
    private void Land()
    {
        Tween.StopAll(target);
        target.Alive()?.ScaleThrough([(1.2f, 0.15f), (1, 0.3f)]);
        if (trail is null)
        {
            Node.Destroy();
            return;
        }

        trail.Child("Arrival").Active = true;
        Particles sparks = trail.Require<Particles>();
        sparks.Size = new Spread(sparks.Size.Min / 2, sparks.Size.Max / 2);
        sparks.RateOverDistance *= 2;
        trail.MoveLocalAlong([Nearby(), Nearby(), Nearby()], FlourishSeconds).Eased(Ease.OutCubic).OnComplete(Node.Destroy);

        Vector2 Nearby() => Node.Size * new Vector2(Rng.Looks.Between(-0.5f, 0.5f), Rng.Looks.Between(-0.5f, 0.5f));
    }
}
