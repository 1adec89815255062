/*
 * Shows the map's button while an exchange is in use, and rewrites its caption and coin only when
 * the seconds left have changed since the last frame.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.GoldExchange;

/// <summary>The map's way back into the gold exchange, with its count-down, for as long as that runs.</summary>
public sealed class GoldExchangeButton : Component
{
    [Child("ExchangeBtn")] private readonly Node button = null!;
    [Child("ExchangeBtn/Img")] private readonly Image icon = null!;
    [Child("ExchangeBtn/Caption")] private readonly Label timeLeft = null!;

    /// <summary>
    /// InitExchangeTime sets 0 or more, so -1 differs from any time it gives and the first frame
    /// with an exchange fills in caption and icon.
    /// </summary>
    private int shownSeconds = -1;

    public void OpenExchange() => UIManager.OpenPanel(Common.LastCityGoldExchangePanel);

    protected override void Update(float seconds)
    {
        button.Active = ExchangeLastCityGoldManager.Instance.ActivityCityID > 0;
        if (!button.Active || shownSeconds == ExchangeLastCityGoldManager.ExchangeActivityTime)
            return;
        shownSeconds = ExchangeLastCityGoldManager.ExchangeActivityTime;
        timeLeft.Text = ExchangeLastCityGoldManager.CountDownText;
        icon.Sprite = LastCityGoldExchangePanel.OldGoldIcon;
    }
}
