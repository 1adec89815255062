using Harborbite.City.LevelSelect;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City.Panels;

/// <summary>Base of the tests of a city's panels: the real tables and templates, without the map.</summary>
public abstract class CityPanelTest : IDisposable
{
    protected CityPanelTest() => Game.WaitForTitle();

    protected GameDriver Game { get; } = new();

    protected static (int Gold, int Diamonds) Purse
    {
        get => (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.PlayerDiamons());
        set
        {
            PlayerRuntimeData.PlayerGolds(value.Gold, IsInc: false);
            PlayerRuntimeData.PlayerDiamons(value.Diamonds, IsInc: false);
        }
    }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Open(string panel)
    {
        UIManager.OpenPanel(panel);
        Game.Seconds(1.5);
    }

    /// <summary>Clicks twice on one spot, as fast as a hand can.</summary>
    protected void DoubleClick(string path)
    {
        Vector2 spot = Game.Find(path).ScreenPosition;
        Game.TapAt(spot);
        Game.TapAt(spot);
    }

    protected void Restart()
    {
        Game.Restart();
        Game.WaitForTitle();
    }

    protected void OpenLevel(int level, int subLevel = 1)
    {
        Game.EnterBareCity(new LevelStart(level, subLevel));
        UIManager.CheckOpenLevelPanel(level);
        Game.Seconds(1.5);
    }
}
