using Harborbite.Engine.Templates;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Tells of a newer version. If it is forced the game cannot go on, and nothing closes the panel.</summary>
public sealed class UpdateNewVersionPanel : StandardPanel
{
    [Child("BG/UpdateBtn")] private readonly Node updateBtn = null!;

    private bool isForceUpdate;

    public void UpdateBtnOnClick() => Common.OpenWebAddress(Common.StoreUrl);

    public override void Close()
    {
        if (!isForceUpdate)
            base.Close();
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
    }

    protected override void Fill()
    {
        isForceUpdate = Given<Args>()?.IsForced ?? isForceUpdate;
        CloseBtn!.Node.Active = !isForceUpdate;
        updateBtn.Active = Common.StoreUrl != "";
    }

    public sealed record Args(bool IsForced) : PanelArgs(Common.UpdateNewVersionPanel);
}
