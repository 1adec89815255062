using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Description;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>The states in which food is drawn.</summary>
public enum FoodLook { Raw, Cooking, Cooked, Burnt }

/// <summary>One picture of a food item. It is a child of the dish, so that the layers of several items can lie between each other.</summary>
public sealed class FoodLayer : Image
{
    /// <summary>Darkens food that has no burnt picture.</summary>
    private static readonly Color charred = new(0.3f, 0.27f, 0.28f);

    public LayerSpec Spec { get; private set; } = null!;

    private KitchenDescription kitchen = null!;
    private int level;
    private FoodLook? look;

    public static FoodLayer Make(KitchenDescription kitchen, LayerSpec spec, int ingredient, Node dish)
    {
        var layer = new Node($"Layer{ingredient}", dish).Add<FoodLayer>();
        layer.kitchen = kitchen;
        layer.Spec = spec;
        layer.FillMethod = FillMethod.BottomToTop;
        layer.level = spec.LevelOfDevice > 0
            ? PlayerRuntimeData.PlayerDeviceLevel(kitchen.Restaurant, spec.LevelOfDevice)
            : PlayerRuntimeData.PlayerIngredientLevel(kitchen.Restaurant, spec.LevelOf > 0 ? spec.LevelOf : ingredient);
        layer.Node.SiblingIndex = dish.Children.Count(child => child.Get<FoodLayer>()?.Spec.Depth <= spec.Depth) - 1;
        return layer;
    }

    /// <param name="progress">The share of the cooking that is done.</param>
    public void Show(FoodLook next, float progress)
    {
        Fill = next < FoodLook.Cooked && Spec.Rises is { } rise ? float.Lerp(rise.X, rise.Y, progress) : 1;
        if (look == next)
            return;
        look = next;
        Color = next == FoodLook.Burnt && Spec.Burnt is null ? charred : Color.White;
        Sprite = Assets.Load<Sprite>(kitchen.PicturePath(PictureOf(next) ?? Spec.Picture, level));
        SetNativeSize();
    }

    /// <summary>Takes its place in a dish of these ingredients.</summary>
    public void Arrange(IReadOnlyList<int> held, bool withPlate)
    {
        var shift = Spec.Shifts.Find(shift => shift.With.TrueForAll(held.Contains) && !shift.Without.Exists(held.Contains));
        Node.Active = (withPlate || !Spec.IsPlate) && !Spec.Unless.Exists(held.Contains);
        Node.LocalPosition = KitchenDescription.Upright(Spec.At + (shift?.By ?? default));
        Node.Scale = new Vector2(Spec.Scale * (shift?.Scale ?? 1));
    }

    private string? PictureOf(FoodLook wanted) => wanted switch
    {
        FoodLook.Raw => Spec.Raw ?? Spec.Cooking,
        FoodLook.Cooking => Spec.Cooking ?? Spec.Raw,
        FoodLook.Burnt => Spec.Burnt,
        _ => null,
    };
}
