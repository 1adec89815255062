using Harborbite.UI.Widgets;

namespace Harborbite.UI;

/// <summary>A panel without a body. It takes effect at once, and ends at once.</summary>
public abstract class CoverPanel : WinBase
{
    protected virtual EUIRootType Layer => EUIRootType.EURT_Top;

    /// <summary>What is seen of it comes and goes softly. Otherwise that is there and gone in one frame.</summary>
    protected virtual bool Fades => false;

    public override void Open()
    {
        if (Fades && IsFirstOpen)
            Node.Opacity = 0;
        base.Open();
        Show(true);
    }

    public override void Close()
    {
        base.Close();
        Show(false);
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(Layer);
    }

    protected virtual void Show(bool isShown)
    {
        if (Fades)
            Node.ShowWithFade(isShown);
        else
            Node.Active = isShown;
    }
}
