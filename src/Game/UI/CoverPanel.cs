namespace Harborbite.UI;

/// <summary>A panel that is there at once and gone at once, without an animation.</summary>
public abstract class CoverPanel : WinBase
{
    protected virtual EUIRootType Layer => EUIRootType.EURT_Top;

    public override void Open()
    {
        base.Open();
        Node.Active = true;
    }

    public override void Close()
    {
        base.Close();
        Node.Active = false;
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(Layer);
    }
}
