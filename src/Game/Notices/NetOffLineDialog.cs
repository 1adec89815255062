using Harborbite.Core.Gating;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Says that there is no connection. It can be dismissed whoever holds input, and stays away during a tutorial.</summary>
public sealed class NetOffLineDialog : StandardPanel
{
    public override void Open()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            Node.Active = false;
            return;
        }

        base.Open();
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, this, enable: true);
    }

    protected override void Closing() => TouchEventsManager.CheckEventsAfterTutorialEnd();
}
