namespace Harborbite.Core.CommonDefine;

/// <summary>
/// Panels that the game already asks for, and that have no template yet. A template makes its own constant in <see cref="Common"/>,
/// which then takes the place of the line here.
/// </summary>
[NotYet]
public static class PanelsToCome
{
    extension(Common)
    {
        public static string ActivityYachtDecoShop => "ActivityYachtDecoShop";
        public static string ChristmasTaskPanel => "ChristmasTaskPanel";
    }
}
