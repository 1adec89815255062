namespace Harborbite.Engine.Controls;

/// <summary>A component that knows how much room it needs, as a text does.</summary>
public interface IHasPreferredSize
{
    float PreferredWidth { get; }

    /// <summary>The height needed at the present width.</summary>
    float PreferredHeight { get; }
}

/// <summary>Keeps its object as large as the text on it needs.</summary>
public sealed class ContentFit : Component
{
    public bool Width { get; set; }

    public bool Height { get; set; }

    /// <summary>The object grows no wider than this.</summary>
    public float MaxWidth { get; set; } = float.MaxValue;

    public void Fit()
    {
        if (Node.Get<IHasPreferredSize>() is not { } content)
            return;
        if (Width)
            Node.Size = Node.Size with { X = Math.Min(content.PreferredWidth, MaxWidth) };
        if (Height)
            Node.Size = Node.Size with { Y = content.PreferredHeight };
    }

    protected override void AfterUpdate() => Fit();
}
