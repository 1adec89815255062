namespace Harborbite.Resources;

/// <summary>The panel that carries out a change of scene.</summary>
public interface ILoadingScreen
{
    /// <summary>Goes back to where the jump began, after a bundle could not be loaded.</summary>
    void LoadAssetsFailedEnd();
}
