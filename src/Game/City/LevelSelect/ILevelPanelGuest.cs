namespace Harborbite.City.LevelSelect;

/// <summary>A feature that has something to say where a level is described.</summary>
public interface ILevelPanelGuest
{
    /// <summary>Called when the description is otherwise complete.</summary>
    void Fill(LevelSelectFillInfo description);
}
