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
    private const int MostRows = 3;
    private const float PopStepSeconds = 0.05f;

    private static readonly IReadOnlyList<float> popHeights = [0.93f, 1.05f, 0.98f, 1];
    private static readonly IReadOnlyList<(float Scale, float Seconds)> tickBounce =
        [(1.3f, 0.2f), (0.8f, 0.1f), (1.2f, 0.1f), (0.9f, 0.1f), (1, 0.1f)];

    [Child("Menu")] private readonly CustomerLayoutGroup layout = null!;
    [Child("Sheet")] private readonly Node sheet = null!;
    [Child("Sheet/RedImg")] private readonly Node redImg = null!;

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
        (Node.Active, redImg.Active) = (false, false);

        // Turned back, so that the dishes look as they do in the kitchen.
        Menu.Scale = new Vector2(isMirrored ? -1 : 1, 1);
    }

    /// <summary>Fills the bubble, which stays flat until it is opened.</summary>
    public void DisplayDemandMenu(IReadOnlyList<DemandData> order, TmProductManager factory)
    {
        (Node.Active, Node.Scale) = (true, Vector2.One);
        for (var i = 0; i < order.Count; i++)
            factory.CreateMenu(order[i].DemandProductID, Menu).Name += i;
        int dishes = layout.CheckChildCount(init: true);

        // Towers can be higher than the largest bubble; then all of the order is drawn smaller.
        float fit = Math.Min(1, HeightOf(MostRows) / (HeightOf(dishes) + layout.ExtraHeight));
        Menu.Scale = new Vector2(float.CopySign(fit, Menu.Scale.X), fit);
        sheet.Size = SheetFor(dishes);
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

    /// <summary>Turns an entry into a tick, which then shrinks away.</summary>
    /// <param name="shown">Runs when it has stopped bouncing.</param>
    public void TickOff(int index, Action shown)
    {
        var entry = Menu.Children[index];
        var steps = new Chain(entry).Then(entry.ScaleTo(0, 0.2f)).Call(() => ShowTick(entry));
        foreach (var (scale, seconds) in tickBounce)
            steps.Then(entry.ScaleTo(scale, seconds));
        steps.Call(shown).Then(entry.ScaleTo(0, 0.65f).Eased(Ease.InBack)).Pause(0.3f).Call(() => Remove(entry));
    }

    public void Clear() => Menu.DestroyChildren();

    private static void ShowTick(Node entry)
    {
        foreach (var item in entry.Children)
            item.Active = false;
        var tick = new Node("Completed", entry).Add<Image>(image => image.Sprite = Assets.Load<Sprite>(TickPath));
        tick.Node.Size = new Vector2(TickSize);
    }

    private void Remove(Node entry)
    {
        entry.Active = false;
        if (layout.CheckChildCount(init: false) is > 0 and var left)
            sheet.SizeTo(SheetFor(left), CustomerLayoutGroup.SlideSeconds);
        else
            Node.ScaleTo(Vector2.UnitX, PopStepSeconds);
    }

    private Vector2 SheetFor(int dishes) => sheet.Size with { Y = (HeightOf(dishes) + layout.ExtraHeight) * Menu.Scale.Y };

    private float HeightOf(int rows) => SheetHeight + RowHeight * Math.Max(0, rows - 1);
}
