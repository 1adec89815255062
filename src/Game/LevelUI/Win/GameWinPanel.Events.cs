using Harborbite.Level;

namespace Harborbite.LevelUI.Win;

// The widgets that features put on the panel, one of which may follow it in place of the city.
public sealed partial class GameWinPanel
{
    /// <summary>How long its colour takes to go over into that of the panel which follows.</summary>
    private const float GiveWaySeconds = 0.4f;

    private List<WinWidget> widgets = [];
    private bool areDiamondsTold;

    public bool IsLeaving => BeginCloseAnim;

    /// <summary>Makes room for a widget that leads on from here.</summary>
    public void GiveWay()
    {
        BeginCloseAnim = true;
        TellWidgetsOfDiamonds();
        base.Close();
        ReviveAnimFinishCallback();
        PlayerLevelData.GameWinOrFailReset();
        DimTo(0, GiveWaySeconds);
        StepAside();
    }

    private void CreateEventWidgets() =>
        widgets = [.. FeatureList.Of<IWinPanelGuest>().Select(feature => feature.WidgetFor(this)).OfType<WinWidget>()];

    private void ShowEventWidgets() => widgets.ForEach(widget => widget.PanelOpened(won.Diamonds));

    private void TellWidgetsOfDiamonds()
    {
        if (won.Diamonds != 0 && !areDiamondsTold)
            widgets.ForEach(widget => widget.DiamondsShown(board.Diamonds.Node, won.Diamonds));
        areDiamondsTold = true;
    }
}
