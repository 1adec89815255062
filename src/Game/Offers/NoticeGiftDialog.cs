using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>A gift pack that is offered on the map.</summary>
[NotYet]
public sealed class NoticeGiftDialog : WinBase
{
    public sealed record Args(int Type) : PanelArgs(Common.NoticeGiftDialog);
}
