namespace Harborbite.Level.Control;

/// <summary>A feature that may show a panel of its own after a win. That panel then opens the win panel.</summary>
public interface IWinPrelude
{
    /// <summary>The panel's name, or null if there is nothing to show.</summary>
    string? PanelBefore(LevelOutcome win);
}
