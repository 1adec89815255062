namespace Harborbite.UI;

// The panels that belong to maps and restaurants.
public static partial class UIManager
{
    private static bool IsOnMap => IsInScene(Common.CityScenePreName) || IsInScene(Common.ActivityScenePreName);

    /// <summary>Opens the status bar and the side menu of a map.</summary>
    public static void ShowPanelsInCity()
    {
        Log.Info("[UIManager] ShowPanelsInCity");
        if (!IsOnMap)
            return;
        OpenPanel(Common.PlayerInfoPanel);
        OpenPanel(Common.MenuPanel);
    }

    public static void HidePanelsInCity()
    {
        Log.Info("[UIManager] HidePanelsInCity");
        if (!IsOnMap)
            return;
        ClosePanel(Common.PlayerInfoPanel);
        ClosePanel(Common.MenuPanel);
    }

    public static void ShowPanelIsInRestaurant()
    {
        Log.Info("[UIManager] ShowPanelIsInRestaurant");
        if (IsInScene(Common.GameScenePreName))
            OpenPanel(Common.PlayerInfoPanel);
    }

    /// <summary>Clears a city's map for the tutorial.</summary>
    public static void CloseMapPopups()
    {
        if (IsInScene(Common.CityScenePreName))
            State.WinDic.Keys.Where(name => State.WinDic[name].IsMapPopup).ToList().ForEach(ClosePanel);
    }

    private static bool IsInScene(string prefix) => Scenes.Active.Name.StartsWith(prefix);
}
