namespace Harborbite.UI;

// The panels that belong to maps and restaurants.
public static partial class UIManager
{
    private static bool IsOnMap => Scenes.Kind.IsMap;

    /// <summary>The panel that is the status bar of the present scene.</summary>
    public static string StatusBarPanel => Scenes.Kind == SceneKind.Yacht ? Common.HomePlayerInfoPanel : Common.PlayerInfoPanel;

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
        if (Scenes.Kind == SceneKind.Level)
            OpenPanel(Common.PlayerInfoPanel);
    }

    /// <summary>Clears a city's map for the tutorial.</summary>
    public static void CloseMapPopups()
    {
        if (Scenes.Kind != SceneKind.City)
            return;
        foreach (string name in State.WinDic.Keys.Where(name => State.WinDic[name].IsMapPopup).ToList())
            ClosePanel(name);
    }
}
