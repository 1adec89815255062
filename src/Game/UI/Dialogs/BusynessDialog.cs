using Harborbite.Core.Gating;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Dialogs;

/// <summary>Blocks all input while a purchase or a server is waited for. Whoever opens it closes it; if nobody does, it gives up.</summary>
public sealed class BusynessDialog : CoverPanel
{
    private const string LockOwner = Common.BusynessDialog;
    private const double PatienceSeconds = 25;

    private double givesUpAt;

    public override void Open()
    {
        base.Open();
        Node.MoveToFront();
        givesUpAt = Time.Unscaled + PatienceSeconds;
        TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, LockOwner, enable: false);
    }

    public override void Close()
    {
        base.Close();
        TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, LockOwner, enable: true);
    }

    protected override void Update(float seconds)
    {
        if (!IsOpened || Time.Unscaled < givesUpAt)
            return;
        if (PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Busyness)
            PlayerStatus.PlayerGS = EPlayerGameStatus.EPGS_Idle;
        Close();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (IsOpened)
            TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, LockOwner, enable: true);
    }
}

/// <summary>Makes the player busy, and covers the screen until the player is idle again.</summary>
public sealed class BusynessDialogNew : CoverPanel
{
    [Child("BG/Info")] private readonly Label mInfo = null!;

    public override void Open()
    {
        base.Open();
        PlayerStatus.PlayerGS = EPlayerGameStatus.EPGS_Busyness;
        mInfo.Text = Given<Args>()?.Info ?? mInfo.Text;
    }

    protected override void Init()
    {
        // The base shrinks the body and clears the dim layer for an animation that this panel never plays.
        float dim = mPanelImg!.Alpha;
        base.Init();
        (mBaseBg!.Scale, mPanelImg.Alpha) = (Vector2.One, dim);
    }

    protected override void Update(float seconds)
    {
        if (PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Idle)
            Close();
    }

    public sealed record Args(string Info) : PanelArgs(Common.BusynessDialog);
}
