namespace Harborbite.Engine.Text;

/// <summary>The ready-made looks of a <see cref="Label"/>. Whatever a label sets itself holds over its style.</summary>
public enum LabelStyle
{
    /// <summary>32, white, no outline.</summary>
    Plain,

    /// <summary>24, brown: a small heading or remark on cream.</summary>
    Note,

    /// <summary>32, brown: the name of a row on cream.</summary>
    Row,

    /// <summary>32, brown, lighter: sentences on cream.</summary>
    Body,

    /// <summary>24, outlined in navy: under an icon.</summary>
    Caption,

    /// <summary>32, outlined in navy, one line.</summary>
    Counter,

    /// <summary>40, outlined in brown, one line.</summary>
    Amount,

    /// <summary>80, outlined in brown, one line.</summary>
    Result,

    /// <summary>48, one line: on a panel's blue ribbon.</summary>
    Title,

    /// <summary>48, one line: on a dialog's coral ribbon.</summary>
    DialogTitle,

    /// <summary>48, one line: on a green button. Other buttons set their own <see cref="Label.Outline"/>.</summary>
    Button,

    /// <summary>56, one line: on the green main button.</summary>
    MainButton,
}

/// <summary>What a <see cref="LabelStyle"/> stands for.</summary>
internal readonly record struct StyleValues(
    float FontSize, Color Fill, Color Outline = default, bool Wrap = true, FontWeight Weight = default)
{
    private static readonly Color brown = Color.Rgb(0x7E4422);
    private static readonly Color navy = Color.Rgb(0x12304F);
    private static readonly Color blue = Color.Rgb(0x125580);
    private static readonly Color coral = Color.Rgb(0x9C2E22);
    private static readonly Color green = Color.Rgb(0x2A6A20);

    public static StyleValues Of(LabelStyle style) => style switch
    {
        LabelStyle.Note => new(24, brown),
        LabelStyle.Row => new(32, brown),
        LabelStyle.Body => new(32, brown, Weight: FontWeight.SemiBold),
        LabelStyle.Caption => new(24, Color.White, navy),
        LabelStyle.Counter => OutlinedLine(32, navy),
        LabelStyle.Amount => OutlinedLine(40, brown),
        LabelStyle.Result => OutlinedLine(80, brown),
        LabelStyle.Title => OutlinedLine(48, blue),
        LabelStyle.DialogTitle => OutlinedLine(48, coral),
        LabelStyle.Button => OutlinedLine(48, green),
        LabelStyle.MainButton => OutlinedLine(56, green),
        _ => new(32, Color.White),
    };

    /// <summary>The outline that suits a font size: 5 at 24, 9 at 48, 14 at 80.</summary>
    public static float OutlineWidthAt(float fontSize) => 1.4f + 0.16f * fontSize;

    private static StyleValues OutlinedLine(float fontSize, Color outline) => new(fontSize, Color.White, outline, Wrap: false);
}
