using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>The states in which food is drawn.</summary>
public enum FoodLook { Raw, Cooking, Cooked, Burnt }

/// <summary>
/// One picture of a food item. It is a child of the dish, so that the layers of several items can lie between each other.
/// </summary>
public sealed class FoodLayer : Image
{
    /// <summary>More than any described depth.</summary>
    private const int RaisedDepth = 100;

    /// <summary>Darkens food that has no burnt picture or clip.</summary>
    private static readonly Color charred = new(0.3f, 0.27f, 0.28f);

    public LayerSpec Spec { get; private set; } = null!;

    /// <summary>Higher lies in front.</summary>
    public int Depth { get; private set; }

    /// <summary>The part of the dish that it covers, in the dish's coordinates.</summary>
    public Rect Drawn
    {
        get
        {
            Rect ink = Sprite?.Ink ?? default;
            return new Rect(InDish(ink.Min), InDish(ink.Max));

            Vector2 InDish(Vector2 corner) => Node.LocalPosition - Lift + Node.Scale * (Node.Rect.Min + corner);
        }
    }

    /// <summary>How far from its place in the dish it still is, on its way there. So long it passes over all other food.</summary>
    public Vector2 Lift
    {
        get;
        set
        {
            Node.LocalPosition += value - field;
            Node.Order = value == default ? null : KitchenEffects.HopOrder;
            field = value;
        }
    }

    /// <summary>How much of it is there yet, from below, where it comes up from the ground.</summary>
    public float Risen
    {
        get;
        set
        {
            field = value;
            Fill = Math.Min(grown, value);
        }
    } = 1;

    private KitchenDescription Kitchen => item.Kitchen;

    private TmProduct item = null!;
    private TmProductDBAnimHandle? productAni;
    private int level;
    private int secondLevel = 1;
    private FoodLook look;
    private float grown = 1;

    /// <summary>A raw layer of an item, in that item's dish. It is seen once it has been arranged.</summary>
    public static FoodLayer Make(TmProduct item, LayerSpec spec)
    {
        var layer = new Node($"Layer{item.IngredientGameID}", item.Node.Parent).Add<FoodLayer>();
        layer.item = item;
        layer.Spec = spec;
        layer.FillMethod = FillMethod.BottomToTop;
        layer.level = layer.LevelOf(spec.LevelOfDevice, spec.LevelOf > 0 ? spec.LevelOf : item.IngredientGameID);
        layer.Show(FoodLook.Raw, 0);
        return layer;
    }

    /// <param name="progress">The share of the cooking that is done.</param>
    public void Show(FoodLook next, float progress)
    {
        grown = next < FoodLook.Cooked && Spec.Rises is { } rise ? float.Lerp(rise.X, rise.Y, progress) : 1;
        Fill = Math.Min(grown, Risen);
        if (Spec.KeepsTime && productAni is { Node.Active: true, DbAnimation: { Current: { } clip } puppet })
            puppet.Position = progress * clip.Length;
        if (look == next)
            return;
        look = next;
        bool needsTint = next == FoodLook.Burnt && Spec.Burnt is null && Enabled;
        Tint(needsTint ? charred : Color.White);
        ShowPicture();
    }

    /// <summary>Shows its puppet in place of the picture if that has the clip, and else the picture.</summary>
    public void Play(string clip)
    {
        if (Spec.Puppet is null)
            return;
        productAni ??= MakePuppet(Spec.Puppet);
        string name = $"{clip}{level}_{secondLevel}";
        bool hasClip = productAni.DbAnimation.Duration(name) is not null;
        productAni.Node.Active = hasClip;
        productAni.PlayDrangonAnimation(name, Puppet.AsStored);
        Enabled = !hasClip;
        if (Spec.KeepsTime)
            productAni.StopAnim();
    }

    public void Tint(Color color)
    {
        Color = color;
        productAni?.DbAnimation.Color = color;
    }

    /// <summary>Takes its picture and its place in the dish as that now is.</summary>
    public void Arrange(IngredientGroup dish, PlaceSpec? place)
    {
        if (Spec.StaysPut || Spec.IsPlate)
            place = null;
        Vector2 itemPosition = place?.At ?? default;
        float itemScale = place?.Scale ?? 1;

        var held = dish.Numbers;
        var shift = Spec.Shifts.Find(shift => shift.With.TrueForAll(held.Contains) && !shift.Without.Exists(held.Contains));
        Vector2 levelOffset = Spec.OffsetPos.Take(level).LastOrDefault();
        Vector2 positionInItem = Spec.At + levelOffset + (shift?.By ?? default);

        Node.Active = IsSeenIn(dish);
        Node.LocalPosition = KitchenDescription.Upright(itemPosition + positionInItem * itemScale) + Lift;
        Node.Scale = new Vector2(Spec.Scale * (shift?.Scale ?? 1) * itemScale);
        Depth = Spec.Depth + (place is { Raised: true } ? RaisedDepth : 0);
        secondLevel = LevelOf(Spec.SecondLevelOfDevice, SecondIngredientIn(dish));
        ShowPicture();
    }

    private bool IsSeenIn(IngredientGroup dish)
    {
        if (Spec.IsPlate && !dish.IsNeedPlate)
            return false;
        if (Spec.StaysPut && dish.IsInAir)
            return false;
        bool isSeenThere = Spec.In is [] ? dish.SeenPlace != FoodPlace.Folding : Spec.In.Contains(dish.SeenPlace);
        if (!isSeenThere || Spec.Unless.Exists(dish.IsHaveIngredient))
            return false;
        if (Spec.With is not [] && !Spec.With.Exists(dish.IsHaveIngredient))
            return false;
        return Spec.ComesWith == 0 || KitchenState.HasIngredient(Spec.ComesWith);
    }

    private int SecondIngredientIn(IngredientGroup dish) => Spec switch
    {
        { SecondLevelOf: > 0 } => Spec.SecondLevelOf,
        { SecondLevelOfBase: true } => dish.Recipe[0],
        _ => dish.IngredientBefore(item.IngredientGameID),
    };

    /// <summary>The level of the device or, if that is 0, of the ingredient.</summary>
    private int LevelOf(int device, int ingredient) => device > 0
        ? PlayerRuntimeData.PlayerDeviceLevel(Kitchen.Restaurant, device)
        : PlayerRuntimeData.PlayerIngredientLevel(Kitchen.Restaurant, ingredient);

    private void ShowPicture()
    {
        string? picture = look switch
        {
            FoodLook.Raw => Spec.Raw ?? Spec.Cooking,
            FoodLook.Cooking => Spec.Cooking ?? Spec.Raw,
            FoodLook.Burnt => Spec.Burnt,
            _ => null,
        };
        Sprite = Assets.Load<Sprite>(Kitchen.PicturePath(picture ?? Spec.Picture, level, secondLevel));
        SetNativeSize();
    }

    private TmProductDBAnimHandle MakePuppet(string rig)
    {
        var node = new Node("productAni", Node);
        node.Add<Puppet>(puppet => puppet.Rig = Assets.Load<Rig>(Kitchen.PicturePath(rig, level)));
        return node.Add<TmProductDBAnimHandle>();
    }
}
