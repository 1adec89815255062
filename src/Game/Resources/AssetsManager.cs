namespace Harborbite.Resources;

/// <summary>Finds the bundle of an asset, in the download folder or the program's own, and keeps bundles open as long as needed.</summary>
[NotYet]
public static partial class AssetsManager
{
    public static bool LoadPersistantGameABs() => true;

    public static bool IsExistGameSceneRes(int restaurant) => Scenes.Exists($"{Common.GameScenePreName}{restaurant}");
}
