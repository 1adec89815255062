using Harborbite.City.Buildings;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Shop;
using Harborbite.Tutorial.Listeners;

namespace Harborbite.Tutorial;

/// <summary>What the open step has done to its targets: lifted them above the overlay, and listened to them.</summary>
internal sealed class Highlights
{
    private const int LiftedOrder = 51, PartsOrder = 53;
    private const string GroundLayer = "Default";

    private readonly List<HightLightItem> lifted = [];
    private readonly List<Component> listeners = [];

    public void Attach(Node target, int step)
    {
        bool clickable = GuideSteps.EndsOnTarget(step);
        List<Component> added = clickable ? ListenTo(target, step) : [];
        listeners.AddRange(added);

        // A kitchen's things lie on several layers, and are seen through the overlay's hole where they are.
        if (target.IsInInterface || added is [BeginnerGuideControlCallBack, ..])
            Lift(target, clickable);
        if (step == GuideSteps.ShopRow)
            target.GetAbove<MallItem>()?.SetIsTutorialProp();
    }

    public void Lift(Node target, bool clickable)
    {
        if (!target.IsInInterface && !clickable)
            return;

        // Parts with a layer of their own, such as a building's ribbon, would stay behind.
        foreach (Node part in target.Branch().Skip(1).Where(part => part.Layer is not (null or GroundLayer)))
            Change(part, Common.SortLayerBeginnerGuide, PartsOrder, part.TakesInput);
        Change(target, Common.SortLayerBeginnerGuide, LiftedOrder, clickable);
    }

    /// <param name="staysLit">Leaves the objects lifted until the next step is taken off.</param>
    public void TakeOff(bool staysLit)
    {
        foreach (Component listener in listeners)
            listener.Alive()?.Remove();
        listeners.Clear();
        if (staysLit)
            return;

        // Backwards, so that an object lifted twice ends as it began.
        foreach (HightLightItem item in Enumerable.Reverse(lifted))
            CancelItemHighLight(item);
        lifted.Clear();
    }

    public void RestoreAll() => TakeOff(staysLit: false);

    /// <summary>Any control of the target counts, such as the scissors before a building.</summary>
    private static List<Component> ListenTo(Node target, int step)
    {
        if (GuideSteps.Table.GetActionType(step) == TriggerAction.LongPressTipsForBubble)
            return [target.Add<BeginnerGuideLongPressCallBack>()];
        return GuideSteps.Table.GetHandType(step) switch
        {
            HandType.DoubleClick => [target.Add<BeginnerGuideDoubleClickCallBack>()],
            HandType.DragSlider => [target.Add<BeginnerGuideDragSliderCallBack>()],
            HandType.LongTouch => [],
            _ => ListenToClicks(target),
        };
    }

    private static List<Component> ListenToClicks(Node target)
    {
        List<Component> added = [];
        foreach (Control control in target.AllBelow<Control>())
            added.Add(control.Node.Add<BeginnerGuideControlCallBack>());
        if (added.Count == 0)
            added.Add(target.Add<BeginnerGuideBtnCallBack>());
        return added;
    }

    private static void CancelItemHighLight(HightLightItem item)
    {
        if (item.HightLightGo.IsAlive())
            Sort(item.HightLightGo, item.LayerName, item.LayerSort, item.TakesInput);
    }

    private static void Sort(Node node, string? layer, int? order, bool? takesInput)
    {
        node.Layer = layer;
        node.Order = order;
        node.TakesInput = takesInput;
        node.Get<LevelBtn>()?.ResetSortingOrder();
        node.Get<CityBuilding>()?.ResetSortingOrder();
    }

    private void Change(Node node, string? layer, int? order, bool? takesInput)
    {
        lifted.Add(new HightLightItem(node, node.Layer, node.Order, node.TakesInput));
        Sort(node, layer, order, takesInput);
    }

    /// <summary>A lifted object, as it was before.</summary>
    private sealed record HightLightItem(Node HightLightGo, string? LayerName, int? LayerSort, bool? TakesInput);
}
