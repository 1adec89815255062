namespace Harborbite.Core;

/// <summary>
/// Start-up and the changes of scene take every part of the game. This is how the parts ask for them without knowing each other.
/// </summary>
public interface IShell
{
    /// <summary>Gives the first <see cref="Global"/> the components that run for as long as the game does.</summary>
    void Attach(Global manager);

    /// <summary>The start scene was loaded once more.</summary>
    void BackAtTitle(Global manager);

    /// <summary>Start-up has everything ready: the title can be played.</summary>
    void GameInitSuccessHandle();

    /// <summary>Leaves the title for the last city or, the very first time, for the intro. False if the player has to stay.</summary>
    bool JumpGameMainScene();

    /// <summary>Sets going what the scene wants from the backend, without waiting for it. False if the scene cannot be entered.</summary>
    bool PrepareFor(string sceneName);

    /// <summary>A jump was accepted.</summary>
    void SceneLeft();
}
