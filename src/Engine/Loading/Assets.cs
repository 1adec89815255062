using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Reflection;

namespace Harborbite.Engine.Loading;

/// <summary>Loads assets by path and keeps them. A path that begins with "Assets/" ignores case; any other minds it.</summary>
public static class Assets
{
    /// <summary>Endings that callers may put on a path; they say nothing about how the asset is stored.</summary>
    private static readonly ImmutableArray<string> ignoredEndings = [".png", ".mp3", ".prefab", ".mat", ".bytes", ".asset", ".txt"];

    [ProcessWide("Facts about types.")]
    private static readonly ConcurrentDictionary<Type, Loader?> loaders = new();

    private static Store State => Session.Get<Store>();

    /// <summary>Raised with the entry's name whenever <see cref="Load{T}"/> finds nothing. The play driver fails on it.</summary>
    public static event Action<string>? Missed
    {
        add => State.Missed += value;
        remove => State.Missed -= value;
    }

    /// <summary>Where the bytes come from: the content folder's bundles, unless the game puts something before them.</summary>
    public static IAssetSource Source
    {
        get => State.Source ??= App.Current.Options.WarmAssets?.Bundles ?? Session.Get<BundleFolder>();
        set => State.Source = value;
    }

    /// <summary>The name under which a bundle holds the asset.</summary>
    public static string EntryName(string path, string kind)
    {
        if (ignoredEndings.FirstOrDefault(ending => path.EndsWith(ending, StringComparison.OrdinalIgnoreCase)) is { } found)
            path = path[..^found.Length];
        bool ignoresCase = path.StartsWith("assets/", StringComparison.OrdinalIgnoreCase);
        return $"{(ignoresCase ? path.ToLowerInvariant() : path)}.{kind}";
    }

    /// <summary>The asset, or null if it is missing, which is reported.</summary>
    public static T? Load<T>(string path) where T : class, IAsset<T>
    {
        T? asset = TryLoad<T>(path);
        if (asset is null)
        {
            Log.Warning($"There is no {T.Kind} \"{path}\".");
            State.Missed?.Invoke(EntryName(path, T.Kind));
        }
        return asset;
    }

    /// <summary>The asset or null, for one that need not exist.</summary>
    public static T? TryLoad<T>(string path) where T : class, IAsset<T>
    {
        Store store = State;
        if (store.ByPath.TryGetValue((typeof(T), path), out object? known))
            return (T)known;

        string entry = EntryName(path, T.Kind);
        if (!store.ByEntry.TryGetValue(entry, out known))
        {
            known = Decode<T>(path, entry);
            if (known is null)
                return null;
            store.ByEntry[entry] = known;
        }
        store.ByPath[(typeof(T), path)] = known;
        return (T)known;
    }

    /// <summary>
    /// All assets of one kind that a bundle holds, in its order. A newer bundle may hold some that the source does not know yet.
    /// </summary>
    public static List<T> LoadAll<T>(string bundleName) where T : class, IAsset<T>
    {
        List<T> assets = [];
        foreach (string entry in Source.EntriesOf(bundleName))
        {
            if (entry.EndsWith($".{T.Kind}") && TryLoad<T>(Path.ChangeExtension(entry, null)) is { } asset)
                assets.Add(asset);
        }
        return assets;
    }

    public static bool Exists<T>(string path) where T : class, IAsset<T> =>
        State.ByEntry.ContainsKey(EntryName(path, T.Kind)) || Source.Contains(EntryName(path, T.Kind));

    /// <summary>Puts an asset that was made in code under a path.</summary>
    public static void Put<T>(string path, T asset) where T : class, IAsset<T>
    {
        State.ByEntry[EntryName(path, T.Kind)] = asset;
        State.ByPath.Clear();
    }

    /// <summary>Lets go of the assets whose entry names match. Whoever still holds one can go on using it.</summary>
    public static void Forget(Func<string, bool> matches)
    {
        foreach (string entry in State.ByEntry.Keys.Where(matches).ToList())
            State.ByEntry.Remove(entry);
        State.ByPath.Clear();
    }

    /// <summary>The kind of an asset type; null for any other type.</summary>
    public static string? KindOf(Type type) => LoaderOf(type)?.Kind;

    internal static object? Load(Type type, string path) => LoaderOf(type)!.Load(path);

    private static object? Decode<T>(string path, string entry) where T : class, IAsset<T>
    {
        Dictionary<string, object>? decoded = App.Current.Options.WarmAssets?.Decoded;
        if (decoded?.GetValueOrDefault(entry) is { } known)
            return known;
        if (ReadIntact<T>(path, entry) is not { } asset)
            return null;
        decoded?[entry] = asset;
        return asset;
    }

    /// <summary>Goes back to older bundles for as long as there are any and the entry cannot be decoded.</summary>
    private static T? ReadIntact<T>(string path, string entry) where T : class, IAsset<T>
    {
        try
        {
            return Source.Read(entry) is { } data ? T.Decode(path, data) : null;
        }
        catch (Exception error)
        {
            if (Source.BundleOf(entry) is not { } bundle || !Source.SetAside(bundle))
                throw;
            Log.Warning($"\"{entry}\" cannot be read, so an older \"{bundle}\" takes over: {error.Message}");
        }
        return ReadIntact<T>(path, entry);
    }

    private static Loader? LoaderOf(Type type) => loaders.GetOrAdd(type, MakeLoader);

    private static Loader? MakeLoader(Type type)
    {
        bool isAsset = type.GetInterfaces()
            .Any(contract => contract.IsGenericType && contract.GetGenericTypeDefinition() == typeof(IAsset<>));
        if (!isAsset)
            return null;
        MethodInfo make = typeof(Assets).GetMethod(nameof(MakeLoaderFor), BindingFlags.NonPublic | BindingFlags.Static)!;
        return (Loader?)make.MakeGenericMethod(type).Invoke(null, null);
    }

    private static Loader MakeLoaderFor<T>() where T : class, IAsset<T> => new(T.Kind, Load<T>);

    private sealed record Loader(string Kind, Func<string, object?> Load);

    private sealed class Store
    {
        public readonly Dictionary<string, object> ByEntry = [];
        public readonly Dictionary<(Type, string), object> ByPath = [];
        public IAssetSource? Source;
        public Action<string>? Missed;
    }
}
