using Harborbite.Engine.Text;

namespace Harborbite.UI.Texts;

/// <summary>A label whose chosen size others ask for, to give the text beside it the same.</summary>
public sealed class ShrinkText : Label
{
    /// <summary>The largest size at which the whole text fits; the smallest allowed if none does.</summary>
    public int BsetFontSize => (int)FittedFontSize;
}
