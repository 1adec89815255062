using Harborbite.GoldExchange;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>The way back into the exchange of the last city's gold.</summary>
public sealed class GoldExchangeEntry : EventEntry
{
    public override bool IsOffered => ExchangeLastCityGoldManager.Instance.ActivityCityID > 0;

    protected override int? SecondsLeft => ExchangeLastCityGoldManager.ExchangeActivityTime;

    public override void Enter() => UIManager.OpenPanel(Common.LastCityGoldExchangePanel);

    protected override void RefreshAppearance() => Icon.Sprite = LastCityGoldExchangePanel.OldGoldIcon;
}
