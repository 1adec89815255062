using Harborbite.Core.Sound;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Kitchen;

/// <summary>From where food sets off, and how large it is there; 0 where it only takes shape on its way.</summary>
public readonly record struct TakeOff(Vector2 Place, float Size = 0)
{
    public static implicit operator TakeOff(Vector2 place) => new(place);
}

/// <summary>The small motions with which food answers the player. None of them holds the rules up.</summary>
public static class KitchenEffects
{
    private const string SparklePath = "Assets/Prefabs/Kitchen/Finished.prefab";
    private const string FlashPath = "Assets/Prefabs/Kitchen/FlashPot.prefab";
    private const string NoRoomPath = "Assets/Prefabs/Kitchen/NoRoom.prefab";
    public const float HopSeconds = 0.2f;
    private const float HopHeight = 70;
    internal const int HopOrder = 50;
    private const int FlightOrder = 1000;

    /// <summary>How long a fixture stirs after a tap that starts no cooking.</summary>
    private const float StirSeconds = 0.5f;

    /// <summary>A dish that has just been cooked swells and sparkles, or flashes if the instant-cook booster did it.</summary>
    public static void Finished(Node dish)
    {
        Assets.Load<Template>(KitchenState.CooksAtOnce ? FlashPath : SparklePath)?.Instantiate(dish.Parent);
        Squash(dish);
    }

    /// <summary>Squashes a picture or a dish and lets it spring back, also if it was moving.</summary>
    public static void Squash(Node node)
    {
        Tween.StopAll(node, complete: true);
        node.ShakeScale(node.Scale * new Vector2(0.16f, -0.16f), 0.3f);
    }

    /// <summary>Shakes its head: the tap was heard, but nothing can be done.</summary>
    public static void Refuse(Node node)
    {
        Tween.StopAll(node, complete: true);
        node.ShakeTurn(9, 0.3f, rate: 14);
    }

    /// <summary>Done food has been asked to go on, and there is no room for it: a sign that no warning of its clock hides.</summary>
    public static void ShowNoRoom(Node dish)
    {
        Assets.Load<Template>(NoRoomPath)?.Instantiate(dish.Parent);
        Refuse(dish);
        PlaySound(SoundIds.NoRoom, dish);
    }

    /// <summary>Shows a station or a machine at work, with its sound.</summary>
    public static void Work(SourceSpec fixture, Node node, float seconds = 0)
    {
        Squash(node.Require<TmDevice>().Springy);
        node.Require<DeviceRunningAnimHandle>().PlayRunningAnim(Math.Max(StirSeconds, seconds));
        PlaySound(fixture.Sound, node);
    }

    /// <param name="number">A sound of a kitchen's description, where 0 is none.</param>
    public static void PlaySound(int number, Node from)
    {
        if (number > 0)
            VoiceManager.CommonPlaySound(number, true, from: from);
    }

    /// <summary>Flies food in a curve to an entry of a customer's order, which is ticked off, and destroys it there.</summary>
    /// <param name="picture">What shows the same food in the entry: it arrives on that, and as large.</param>
    public static void FlyToCustomer(Node food, Node entry, Node picture, float seconds)
    {
        food.Layer = Common.SortLayerUI;
        food.Order = FlightOrder;
        Vector2 goal = picture.Position;
        food.ScaleTo(MathF.Abs(picture.WorldScale.X), seconds).Eased(Ease.InQuad);
        KitchenState.ReportHandedTo(entry, seconds);
        Vector2 bend = IngredientGroup.ControlPoint(food.Position, goal, left: Rng.Cosmetic.Next(2) == 0);
        food.MoveAlong([bend, goal], seconds).OnComplete(() =>
        {
            KitchenState.ShowArrival(food.Position);
            food.Destroy();
        });
    }

    /// <summary>Lets a dish that is already in its slot hop there from a place of the world, and grow to its size on the way.</summary>
    public static void HopIn(Node dish, TakeOff from)
    {
        Tween.StopAll(dish, complete: true);
        var food = dish.Require<IngredientGroup>();
        food.ShowInAir(true);
        Vector2 start = dish.Parent!.WorldToLocal(from.Place);
        Vector2 size = dish.Scale;
        float growth = from.Size > 0 && food.Size > 0 ? from.Size / food.Size - 1 : 0;
        Move(0);
        int? order = dish.Order;
        dish.Order = HopOrder;
        Tween.Over(dish, HopSeconds, Move).OnComplete(() =>
        {
            dish.Order = order;
            food.ShowInAir(false);
        });

        void Move(float t)
        {
            dish.LocalPosition = OnHop(start, t);
            dish.Scale = size * (1 + growth * (1 - t));
        }
    }

    /// <summary>
    /// Lets an item that has joined a dish hop onto it from a place of the world. What is poured, or changes the look of what lies there,
    /// has joined it at once.
    /// </summary>
    public static void HopOnto(IngredientGroup dish, TmProduct item, Vector2 from)
    {
        var layers = item.Layers.Where(layer => layer.Node.Active).ToList();
        if (layers is [] || item.Spec.Sound == ProductSoundType.HaveWater)
            return;
        bool changesLook = dish.Items.SelectMany(other => other.Layers).Any(layer => layer.Spec.Unless.Contains(item.IngredientGameID));
        if (changesLook)
            return;
        Rect drawn = layers.Select(layer => layer.Drawn).Aggregate((all, part) => all.Union(part));
        Vector2 start = dish.Node.WorldToLocal(from) - drawn.Center;
        Move(0);
        Tween.Over(item.Node, HopSeconds, Move);

        void Move(float t) => layers.ForEach(layer => layer.Lift = OnHop(start, t));
    }

    /// <summary>Lets a dish that comes from nowhere else come up from the ground of its slot: soup in its bowls, dough in a pan.</summary>
    public static void RiseFromGround(IngredientGroup dish) => Tween.Over(dish.Node, HopSeconds, t =>
    {
        foreach (var layer in dish.Items.SelectMany(item => item.Layers))
            layer.Risen = t;
    });

    private static Vector2 OnHop(Vector2 start, float t) => start * (1 - t) + Vector2.UnitY * HopHeight * 4 * t * (1 - t);
}
