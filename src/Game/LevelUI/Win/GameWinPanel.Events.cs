namespace Harborbite.LevelUI.Win;

// The widgets that features put on the panel, one of which may follow it in place of the city.
public sealed partial class GameWinPanel
{
    private List<WinWidget> widgets = [];
    private bool areDiamondsTold;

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
