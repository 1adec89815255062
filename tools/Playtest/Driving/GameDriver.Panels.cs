using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.UI;

namespace Harborbite.Playtest.Driving;

// The short way to a city's panels.
public sealed partial class GameDriver
{
    /// <summary>Pays, in the store's own dialog.</summary>
    public const string PayButton = "StoreDialog/BG/EnterBtn";

    private const string BareCity = "CityWithoutMap";

    /// <summary>Shows the status bar and the side menu over open water, for the player who is about to play this level.</summary>
    public void EnterBareCity(LevelStart level)
    {
        journal.Note($"enter a bare city before level {level.Level}");
        level.Prepare();
        Assets.Put(Scenes.AssetPath(BareCity), Template.Parse("""
            <Scene>
              <MultiPanelCtrl name="UICanvas" like="Parts/UICanvas">
                <Image name="Bottom" Color="#3BB3E4"/>
              </MultiPanelCtrl>
            </Scene>
            """));
        Scenes.Load(BareCity);
        WaitForScene(BareCity);
        Frames();
        UIManager.ShowPanelsInCity();
        Seconds(1);
    }

    /// <summary>Clicks, and waits until the panels and the status bar have come to rest.</summary>
    public void TapAndSettle(string path)
    {
        TapWhenReady(path);
        Seconds(1.5);
    }
}
