namespace Harborbite.StatusBar;

/// <summary>The side menu of a map, which comes and goes with the status bar's counters.</summary>
public interface IMapMenu
{
    /// <summary>Looks again whether the daily tasks have news.</summary>
    void DailyTaskBtnInit();
}

/// <summary>The side bars of the yacht, which slide in and away.</summary>
public interface IYachtMenu
{
    void SpecialOpen();

    void SpecialRevive();
}
