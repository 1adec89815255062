using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Dialogs;

/// <summary>A plain cover that is placed in a scene and shown and hidden by its name.</summary>
public class MaskPanel : WinBase
{
    public override void Open() => Node.Active = true;

    public override void Close() => Node.Active = false;

    protected override void Start()
    {
        Register();
        Node.Active = false;
    }
}

/// <summary>A scene's second <see cref="MaskPanel"/>.</summary>
public sealed class Mask2Panel : MaskPanel;

/// <summary>A cover in the layer that is kept for screens with cut-outs.</summary>
public sealed class IphoneXMaskPanel : CoverPanel
{
    protected override EUIRootType Layer => EUIRootType.EURT_XMask;

    protected override void Init()
    {
        base.Init();
        Node.MoveToBack();
    }
}

/// <summary>A page of help that a click puts away.</summary>
public sealed class QuesMarkPanel : Component
{
    [Child] private readonly Button button = null!;

    protected override void Created() => button.Clicked.Add(() => Node.Active = false);
}
