using Harborbite.Core.Gating;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Dialogs;

/// <summary>
/// Blocks all input, and makes the player busy, while a purchase or a server is waited for. Whoever opens it closes it; if nobody does,
/// it gives up.
/// </summary>
public sealed class BusynessDialog : CoverPanel
{
    private const double TimeoutSeconds = 25;

    private double closesAt;

    protected override bool Fades => true;

    public override void Open()
    {
        base.Open();
        Node.MoveToFront();
        closesAt = Time.Unscaled + TimeoutSeconds;
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, this);
        TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, this, enable: false);
    }

    public override void Close()
    {
        base.Close();
        TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, this, enable: true);
    }

    protected override void Update(float seconds)
    {
        if (IsOpened && Time.Unscaled >= closesAt)
            Close();
    }
}

/// <summary>Makes the player busy, and covers the screen until what is awaited has come.</summary>
public sealed class BusynessDialogNew : CoverPanel
{
    [Child("BG/Info")] private readonly Label mInfo = null!;

    protected override bool Fades => true;

    public override void Open()
    {
        base.Open();
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, this);
        mInfo.Text = Given<Args>()?.Info ?? mInfo.Text;
    }

    protected override void Init()
    {
        // The base shrinks the body and clears the dim layer for an animation that this panel never plays.
        float dim = mPanelImg!.Alpha;
        base.Init();
        mBaseBg!.Scale = Vector2.One;
        mPanelImg.Alpha = dim;
    }

    protected override void Update(float seconds)
    {
        if (IsOpened && !PlayerStatus.Holds(this))
            Close();
    }

    public sealed record Args(string Info) : PanelArgs(Common.BusynessDialog);
}
