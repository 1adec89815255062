using Harborbite.Core.Language;
using Harborbite.Events.Map;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Festival;

/// <summary>The way from a city to the festival's map.</summary>
public sealed class FestivalMapEntry : EventEntry
{
    public override bool IsOffered => Festival.IsMapOpen;

    protected override int? SecondsLeft => Festival.MapSecondsLeft;

    /// <summary>A gift box on the map waits to be opened.</summary>
    protected override bool HasPrize => FestivalGifts.IsAnyWaiting;

    private static FestivalActivityData Festival => FestivalActivityData.Instance;

    public override void Enter() => Global.JumpActivitySceneAsync((int)EActivityCityType.Christmas);
}

/// <summary>The way from the festival's map back to the city.</summary>
public sealed class FestivalReturnEntry : EventEntry
{
    public override bool IsOffered => true;

    protected override string Remark => LanguageManager.Instance.GetText(TextIds.BackToCity);

    public override void Enter() => ActivitySceneManager.instance?.OnReturnBtnClick();
}

/// <summary>The festival's tasks.</summary>
public sealed class FestivalTaskEntry : EventEntry
{
    public override bool IsOffered => FestivalActivityData.Instance.AreTasksOpen && UIManager.Exists(Common.ChristmasTaskPanel);

    protected override int? SecondsLeft => FestivalActivityData.Instance.TaskSecondsLeft;

    protected override bool HasPrize => ActivityTaskManager.Instance.HasPrize;

    public override void Enter() => UIManager.OpenPanel(Common.ChristmasTaskPanel);
}

/// <summary>The shop with the festival's decorations, for a player who has a yacht to decorate.</summary>
public sealed class YachtDecoEntry : EventEntry
{
    public override bool IsOffered => FestivalActivityData.Instance.IsMapOpen && PlayerRuntimeData.ShipShopType() != 0
        && UIManager.Exists(Common.ActivityYachtDecoShop);

    protected override int? SecondsLeft => FestivalActivityData.Instance.MapSecondsLeft;

    public override void Enter() => UIManager.OpenPanel(Common.ActivityYachtDecoShop);
}
