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
    private bool isHeld;

    internal SceneLoad(string name, bool additive, bool held)
    {
        Name = name;
        IsAdditive = additive;
        isHeld = held;
    }

    /// <summary>Raised after the scene's objects were created, before their first frame.</summary>
    public event Action? Completed;

    public string Name { get; }

    public bool IsAdditive { get; }

    public float Progress { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>There is no scene of this name; the load is done and nothing has changed.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Lets a held scene enter once it is loaded, in the next frame at the soonest.</summary>
    public void Release()
    {
        isHeld = false;
        Scenes.Announce(this);
    }

    /// <summary>Gives the scene up before it has entered.</summary>
    public void Cancel() => IsDone = true;

    internal void Step()
    {
        if (Assets.Load<Template>(Scenes.AssetPath(Name)) is not { } scene)
        {
            HasFailed = true;
            IsDone = true;
            return;
        }

        assets ??= [.. scene.Root.AssetReferences().Distinct()];
        LoadNext(assets);
        Progress = loaded == assets.Count ? Ready : Ready * loaded / assets.Count;
        if (loaded < assets.Count || isHeld)
            return;

        Progress = 1;
        IsDone = true;
        Scenes.Enter(Name, scene, IsAdditive);
        Completed?.Invoke();
    }

    private void LoadNext(List<(Type Type, string Path)> all)
    {
        int end = Math.Min(all.Count, loaded + AssetsPerFrame);
        while (loaded < end)
        {
            (Type type, string path) = all[loaded];
            if (Assets.Load(type, path) is IHasParts asset)
                asset.LoadParts();
            loaded++;
        }
    }
}
