using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Objects;

/// <summary>A scene on its way in. It loads its assets a few in each frame, then stands at 0.9 for as long as it is held.</summary>
public sealed class SceneLoad : IPending
{
    /// <summary>The progress of a scene that is loaded and waits to be let in.</summary>
    public const float Ready = 0.9f;

    private const int AssetsPerFrame = 48;

    private List<(Type Type, string Path)>? assets;
    private int loaded;

    internal SceneLoad(string name, bool additive)
    {
        Name = name;
        IsAdditive = additive;
    }

    /// <summary>Raised after the scene's objects were created, before their first frame.</summary>
    public event Action? Completed;

    public string Name { get; }

    public bool IsAdditive { get; }

    /// <summary>While this is set, the scene does not enter.</summary>
    public bool IsHeld { get; set; }

    public float Progress { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>There is no scene of this name; the load is done and nothing has changed.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Gives the scene up before it has entered.</summary>
    public void Cancel() => IsDone = true;

    internal void Step()
    {
        if (Assets.Load<Template>(Scenes.AssetPath(Name)) is not { } scene)
        {
            HasFailed = IsDone = true;
            return;
        }

        assets ??= [.. scene.Root.AssetReferences().Distinct()];
        for (int end = Math.Min(assets.Count, loaded + AssetsPerFrame); loaded < end; loaded++)
            Assets.Load(assets[loaded].Type, assets[loaded].Path);
        Progress = loaded == assets.Count ? Ready : Ready * loaded / assets.Count;
        if (loaded < assets.Count || IsHeld)
            return;

        (Progress, IsDone) = (1, true);
        Scenes.Enter(Name, scene, IsAdditive);
        Completed?.Invoke();
    }
}
