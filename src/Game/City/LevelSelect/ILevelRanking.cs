namespace Harborbite.City.LevelSelect;

/// <summary>The ranking that the level panel's template puts beside the level.</summary>
public interface ILevelRanking
{
    void ShowBesideLevel();

    /// <summary>Dresses it for the difficulty of the level.</summary>
    void RefreshBgImg();

    void RestScrollList();
}
