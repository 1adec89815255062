using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Objects;

/// <summary>Loads and unloads scenes, and finds things in the loaded ones. Searches see active objects only.</summary>
public static class Scenes
{
    private static Stage State => Session.Get<Stage>();

    /// <summary>
    /// Raised when a held scene may enter: behind a loading screen, the last moment for what would make a frame late.
    /// </summary>
    public static event Action<SceneLoad>? Released
    {
        add => State.Released += value;
        remove => State.Released -= value;
    }

    /// <summary>Raised when the objects of a scene have been created, before their first frame.</summary>
    public static event Action<Scene>? Entered
    {
        add => State.Entered += value;
        remove => State.Entered -= value;
    }

    /// <summary>Raised when a scene has been unloaded and its objects are destroyed.</summary>
    public static event Action<Scene>? Unloaded
    {
        add => State.Unloaded += value;
        remove => State.Unloaded -= value;
    }

    /// <summary>
    /// The oldest of the loaded scenes, which takes objects made without a parent. Before the first it is a nameless one.
    /// </summary>
    public static Scene Active => State.Loaded.Count > 1 ? State.Loaded[0] : Enter(new Scene(""));

    /// <summary>Holds the objects that outlive every change of scene.</summary>
    public static Scene Persistent => State.Loaded[^1];

    /// <summary>The loaded scenes in their order, and last the persistent one.</summary>
    public static IReadOnlyList<Scene> All => State.Loaded;

    public static string AssetPath(string name) => $"Scenes/{name}";

    public static bool Exists(string name) => Assets.Exists<Template>(AssetPath(name));

    /// <summary>Begins to load a scene, which enters at the beginning of a later frame.</summary>
    /// <param name="additive">True puts it beside the loaded scenes, false in their place.</param>
    public static SceneLoad Load(string name, bool additive = false, bool held = false)
    {
        var load = new SceneLoad(name, additive, held);
        State.Loads.Add(load);
        return load;
    }

    /// <summary>Destroys the objects of the scene of this name, at once.</summary>
    public static bool Unload(string name)
    {
        if (State.Loaded.Find(scene => scene.Name == name && scene != Persistent) is not { } found)
            return false;
        Unload(found);
        return true;
    }

    /// <summary>The first active object with this name, or at this path from an object with its first name.</summary>
    public static Node? Find(string path)
    {
        string[] steps = path.Split('/');
        return State.Loaded.SelectMany(scene => scene.Roots).Concat(Nodes(includeHidden: false))
            .Select(start => Follow(start, steps))
            .FirstOrDefault(found => found is not null);
    }

    public static Node? FindByTag(string tag) => FindFirst(tag, static (node, wanted) => node.Tag == wanted);

    /// <summary>The first component of the type on an active object.</summary>
    public static T? Find<T>() where T : class => FindFirst(0, static (node, _) => node.Get<T>() is not null)?.Get<T>();

    public static List<T> FindAll<T>(bool includeHidden = false) where T : class =>
        [.. Nodes(includeHidden).SelectMany(node => node.Components).OfType<T>()];

    internal static void Step()
    {
        List<SceneLoad> loads = State.Loads;
        int count = loads.Count;
        for (int i = 0; i < count; i++)
        {
            if (!loads[i].IsDone)
                Log.Guard(loads[i].Step, loads[i].Name);
        }
        loads.RemoveAll(static load => load.IsDone);
    }

    internal static void Announce(SceneLoad released) => State.Released?.Invoke(released);

    internal static void Enter(string name, Template template, bool additive)
    {
        if (!additive)
            UnloadAll();
        Scene scene = Enter(new Scene(name));
        scene.Top.Active = false;
        template.Root.InstantiateChildren(scene.Top);
        scene.Top.Active = true;
        State.Entered?.Invoke(scene);
    }

    private static Scene Enter(Scene scene)
    {
        State.Loaded.Insert(State.Loaded.Count - 1, scene);
        return scene;
    }

    private static void UnloadAll()
    {
        while (State.Loaded.Count > 1)
            Unload(State.Loaded[0]);
    }

    private static void Unload(Scene scene)
    {
        scene.Top.Destroy();
        State.Loaded.Remove(scene);
        Session.ForgetDestroyed();
        State.Unloaded?.Invoke(scene);
    }

    private static IEnumerable<Node> Nodes(bool includeHidden) => State.Loaded.SelectMany(scene => scene.Top.Branch(includeHidden).Skip(1));

    private static Node? Follow(Node node, ReadOnlySpan<string> steps)
    {
        if (!node.IsActiveInTree || node.Name != steps[0])
            return null;
        if (steps.Length == 1)
            return node;
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (Follow(node.Children[i], steps[1..]) is { } found)
                return found;
        }
        return null;
    }

    // These searches are asked in frame steps, so they walk the tree without making garbage.
    private static Node? FindFirst<T>(T wanted, Func<Node, T, bool> matches)
    {
        for (int i = 0; i < State.Loaded.Count; i++)
        {
            if (FindFirst(State.Loaded[i].Top, wanted, matches) is { } found)
                return found;
        }
        return null;
    }

    private static Node? FindFirst<T>(Node node, T wanted, Func<Node, T, bool> matches)
    {
        if (!node.IsActiveInTree)
            return null;
        if (matches(node, wanted))
            return node;
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (FindFirst(node.Children[i], wanted, matches) is { } found)
                return found;
        }
        return null;
    }

    private sealed class Stage
    {
        public readonly List<Scene> Loaded = [new Scene("Persistent")];
        public readonly List<SceneLoad> Loads = [];
        public Action<SceneLoad>? Released;
        public Action<Scene>? Entered;
        public Action<Scene>? Unloaded;
    }
}
