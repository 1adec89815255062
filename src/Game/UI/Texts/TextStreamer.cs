using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Texts;

/// <summary>Takes the width of the label above it and sweeps a strip of light across that without end.</summary>
public sealed class TextStreamer : Component
{
    private const float FromX = 800;
    private const float ToX = -200;
    private const float SweepSeconds = 2;

    /// <summary>The strip of light.</summary>
    [Child("Flash", Optional = true)]
    public Node? FlashTran { get; set; }

    protected override void Created()
    {
        FlashTran?.LocalPosition = new Vector2(FromX, 0);
        if (Node.Parent?.Get<Label>() is not { } label)
            return;
        Node.Size = Node.Size with { X = label.PreferredWidth };
        FlashTran?.MoveLocalXTo(ToX, SweepSeconds).Looped();
    }
}
