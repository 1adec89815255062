using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Home.Festival;

/// <summary>A way to more tokens.</summary>
/// <param name="IsOpen">It leads somewhere now.</param>
/// <param name="SecondsToStart">Above 0 while it is still to come.</param>
/// <param name="Go">Leads there.</param>
public sealed record TokenWay(bool IsOpen, int SecondsToStart, Action Go);

/// <summary>Shows one of the ways to more tokens, unless it is over: a season without tokens is no way to them.</summary>
public sealed class TokenWayRow : Component
{
    [Child("GoBtn")] private readonly Button goBtn = null!;
    [Child("Tip")] private readonly Node tip = null!;
    [Child("Tip/Text")] private readonly Label tipTxt = null!;

    private Action? onGo;

    public void Go() => onGo?.Invoke();

    /// <param name="way">What is shown.</param>
    /// <param name="onGo">Null hides the button.</param>
    public void Show(TokenWay way, Action? onGo)
    {
        this.onGo = onGo;
        bool isAhead = !way.IsOpen && way.SecondsToStart > 0;
        Node.Active = way.IsOpen || isAhead;
        goBtn.Node.Active = onGo is not null;
        goBtn.Interactable = way.IsOpen;
        tip.Active = isAhead;
        if (isAhead)
            tipTxt.Text = LanguageManager.Instance.GetText(TextIds.OpensInDays, Common.GetActivityRemainTimeDay(way.SecondsToStart));
    }
}
