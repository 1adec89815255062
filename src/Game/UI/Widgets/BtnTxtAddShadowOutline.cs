using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Widgets;

/// <summary>The surface that a caption or title stands on.</summary>
public enum BtnColorType
{
    Green, Red, Blue, Yellow, Grey, None, PanelTitle, ShopTitltYellow, ShopTitleGrey, WorldTitlePurple, KrJpPanelTitle, EarthCityTip,
    DifficultLevel, GrowthPackage,
}

/// <summary>Outlines a caption in the dark tone of its surface, for captions whose surface changes while the game runs.</summary>
public sealed class BtnTxtAddShadowOutline : Component
{
    internal static readonly Color GreyOutline = Color.Rgb(0x556570);

    /// <summary>The dense signs of Japanese and Korean clot under a title's full outline.</summary>
    private const float DenseOutlineShare = 0.75f;

    private static readonly Color brown = Color.Rgb(0x7E4422);

    [Child] private readonly Label thisTxt = null!;

    private (Color Fill, Color Outline) ownLook;

    public BtnColorType BtnColor { get; set; }

    public void SetNewBtnColor(BtnColorType newColor)
    {
        BtnColor = newColor;
        if (ownLook != default)
            Apply();
    }

    protected override void Created()
    {
        ownLook = (thisTxt.Color, thisTxt.Outline);
        bool isKrJp = LanguageManager.Instance.CurrentLanguage is LanguageType.Japanese or LanguageType.Korean;
        if (BtnColor == BtnColorType.PanelTitle && isKrJp)
        {
            BtnColor = BtnColorType.KrJpPanelTitle;
            thisTxt.OutlineWidth *= DenseOutlineShare;
        }
        Apply();
    }

    private void Apply()
    {
        if (!Enum.IsDefined(BtnColor))
        {
            Log.Warning("Text have no ColorType!!!");
            return;
        }

        (thisTxt.Color, thisTxt.Outline) = BtnColor switch
        {
            BtnColorType.Green or BtnColorType.GrowthPackage => (Color.White, Color.Rgb(0x2A6A20)),
            BtnColorType.Red => (Color.White, Color.Rgb(0x7E1D1B)),
            BtnColorType.Blue => (Color.White, Color.Rgb(0x125580)),
            BtnColorType.Yellow or BtnColorType.ShopTitltYellow or BtnColorType.EarthCityTip => (Color.White, Color.Rgb(0x8F430C)),
            BtnColorType.Grey or BtnColorType.ShopTitleGrey => (Color.White, GreyOutline),
            BtnColorType.WorldTitlePurple or BtnColorType.DifficultLevel => (Color.White, Color.Rgb(0x45245C)),
            BtnColorType.None => (brown, Color.Clear),
            _ => ownLook,
        };
    }
}
