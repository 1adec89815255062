namespace Harborbite.City.LevelSelect;

/// <summary>The ranking that the level panel's template puts beside the level.</summary>
public interface ILevelRanking
{
    /// <param name="showsFriends">Told whether the friends' tab is the one that is shown.</param>
    void ShowBesideLevel(Action<bool> showsFriends);

    void RefreshBgImg();

    void RestScrollList();
}
