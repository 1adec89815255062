using Harborbite.Engine.Controls;

namespace Harborbite.UI.Texts;

/// <summary>Gives its object the height of its text at once, for those who measure it before the frame's layout.</summary>
public sealed class TextImmediate : Component
{
    public void RefreshLayout()
    {
        if (Node.Get<ContentFit>() is not { } fit)
            return;
        fit.Height = true;
        fit.Fit();
    }

    protected override void Start() => RefreshLayout();
}
