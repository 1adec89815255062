using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.Level.Customers;

/// <summary>The bar under an order: green while the customer would like and tip, then yellow, then red.</summary>
public sealed class PatienceBar : Component
{
    public const float YellowFrom = 0.5f;
    public const float RedBelow = 0.4f;

    [Child("SatisfactionFillImg")] private readonly Image fill = null!;
    [Child("SatisfactionFillImg/Image")] private readonly Image satisImg = null!;
    [Child("Heart")] private readonly Image heart = null!;
    [Child("GoodImg")] private readonly Node like = null!;
    [Child("Handle Slide Area/Handle")] private readonly Node handle = null!;
    [Child("Handle Slide Area/Handle/MusicPlayerNote")] private readonly Node musicPlayerNote = null!;

    public Sprite? Green { get; set; }

    public Sprite? Yellow { get; set; }

    public Sprite? Red { get; set; }

    public Sprite? WarmHeart { get; set; }

    public Sprite? ColdHeart { get; set; }

    /// <summary>What the customer is given to eat.</summary>
    public Sprite? Treat { set => satisImg.Sprite = value; }

    /// <summary>The share of patience shown, 0 to 1.</summary>
    public float Value => fill.Fill;

    public ESatisColorType Band => Value switch
    {
        > YellowFrom => ESatisColorType.ESCT_Green,
        >= RedBelow => ESatisColorType.ESCT_Yellow,
        _ => ESatisColorType.ESCT_Red,
    };

    public void Reset() => Node.Active = false;

    public void Show(float share, bool countsLikes, bool isEating, bool isSlowed)
    {
        fill.Fill = share;
        ReplaceSatisfactionColor();
        heart.Sprite = share >= YellowFrom ? WarmHeart : ColdHeart;
        bool earnsLike = countsLikes && share >= YellowFrom;
        like.Active = earnsLike;
        heart.Node.Active = !earnsLike;
        satisImg.Node.Active = isEating;
        musicPlayerNote.Active = isSlowed && !isEating;
        var end = new Vector2((share - 0.5f) * fill.Node.Size.X, 0);
        satisImg.Node.LocalPosition = end;
        handle.LocalPosition = end;
    }

    /// <summary>Colours the bar by its value, or as forced until it is next shown.</summary>
    public void ReplaceSatisfactionColor(ESatisColorType forceCType = ESatisColorType.ESCT_Invaild)
    {
        ESatisColorType color = forceCType == ESatisColorType.ESCT_Invaild ? Band : forceCType;
        fill.Sprite = color switch
        {
            ESatisColorType.ESCT_Green => Green,
            ESatisColorType.ESCT_Yellow => Yellow,
            _ => Red,
        };
    }

    /// <summary>Takes the like off the bar for its flight, and returns where it was.</summary>
    public Vector2 TakeLike()
    {
        like.Active = false;
        heart.Node.Active = true;
        return like.Position;
    }
}
