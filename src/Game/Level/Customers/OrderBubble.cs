using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;

namespace Harborbite.Level.Customers;

/// <summary>The speech bubble that shows a customer's dishes, ticks them off and shrinks around those that are left.</summary>
public sealed class OrderBubble : Component
{
    private const string TickPath = "UI/ICons/Common/completed";
    private const float TickSize = 76;
    private const int MaxRows = 3;
    private const float PopStepSeconds = 0.05f;
    private const float TickSeconds = 0.6f;
    private const float TickGoesSeconds = 0.1f;

    private static readonly IReadOnlyList<float> popHeights = [0.93f, 1.05f, 0.98f, 1];
    private static readonly IReadOnlyList<(float Scale, float Seconds)> tickBounce =
        [(1.3f, 0.2f), (0.8f, 0.1f), (1.2f, 0.1f), (0.9f, 0.1f), (1, 0.1f)];

    [Child("Menu")] private readonly CustomerLayoutGroup layout = null!;
    [Child("Sheet")] private readonly Node sheet = null!;
    [Child("Sheet/RedImg")] private readonly Node redImg = null!;

    /// <summary>The dishes and ticks that it shows.</summary>
    private int entries;

    /// <summary>The sheet's height with one dish, in pixels.</summary>
    public float SheetHeight { get; set; }

    /// <summary>What each further dish adds to it.</summary>
    public float RowHeight { get; set; }

    public Node Menu => layout.Node;

    /// <summary>In pixels.</summary>
    public float Height => sheet.Size.Y;

    public void Reset(bool isMirrored)
    {
        Tween.StopAll(Node);
        Tween.StopAll(sheet);
        Node.Active = false;
        redImg.Active = false;

        // Turned back, so that the dishes look as they do in the kitchen.
        Menu.Scale = new Vector2(isMirrored ? -1 : 1, 1);
    }

    /// <summary>Fills the bubble, which stays flat until it is opened.</summary>
    public void DisplayDemandMenu(IReadOnlyList<DemandData> order, TmProductManager factory)
    {
        Node.Active = true;
        Node.Scale = Vector2.One;
        for (var i = 0; i < order.Count; i++)
            factory.CreateMenu(order[i].DemandProductID, Menu).Name += i;
        entries = layout.CheckChildCount(init: true);

        // Towers can be higher than the largest bubble; then all of the order is drawn smaller.
        float fit = Math.Min(1, HeightOf(MaxRows) / (HeightOf(entries) + layout.ExtraHeight));
        Menu.Scale = new Vector2(float.CopySign(fit, Menu.Scale.X), fit);
        sheet.Size = SheetFor(entries);
        Node.Scale = Vector2.UnitX;
    }

    public void Open(Action opened)
    {
        var pop = new Chain(Node);
        foreach (var height in popHeights)
            pop.Then(Node.ScaleTo(new Vector2(1, height), PopStepSeconds));
        pop.Call(opened);
    }

    /// <summary>Lets the bubble's edge blink red, or ends that.</summary>
    public void UIRedImgWarningAni(bool start) => redImg.Active = start;

    /// <summary>Turns an entry into a tick, which makes room after a while.</summary>
    /// <param name="shown">Runs when it has stopped bouncing.</param>
    /// <param name="done">Runs in place of making room if it is the last: the bubble never stands empty.</param>
    public void TickOff(int index, Action shown, Action done)
    {
        var entry = Menu.Children[index];
        var steps = new Chain(entry).Then(entry.ScaleTo(0, 0.2f)).Call(() => ShowTick(entry));
        foreach (var (scale, seconds) in tickBounce)
            steps.Then(entry.ScaleTo(scale, seconds));
        steps.Call(shown).Pause(TickSeconds).Call(() =>
        {
            entries--;
            if (entries > 0)
                entry.ScaleTo(0, TickGoesSeconds).OnComplete(() => MakeRoom(entry));
            else
                done();
        });
    }

    public void Clear() => Menu.DestroyChildren();

    private static void ShowTick(Node entry)
    {
        foreach (var item in entry.Children)
            item.Active = false;
        var tick = new Node("Completed", entry).Add<Image>(image => image.Sprite = Assets.Load<Sprite>(TickPath));
        tick.Node.Size = new Vector2(TickSize);
    }

    private void MakeRoom(Node goneEntry)
    {
        goneEntry.Active = false;
        sheet.SizeTo(SheetFor(layout.CheckChildCount(init: false)), CustomerLayoutGroup.SlideSeconds);
    }

    private Vector2 SheetFor(int dishes) => sheet.Size with { Y = (HeightOf(dishes) + layout.ExtraHeight) * Menu.Scale.Y };

    private float HeightOf(int rows) => SheetHeight + RowHeight * Math.Max(0, rows - 1);
}
