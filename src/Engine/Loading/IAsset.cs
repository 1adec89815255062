namespace Harborbite.Engine.Loading;

/// <summary>Something that is loaded by its path out of a bundle. A component's setting of such a type is written as that path.</summary>
public interface IAsset<TSelf> where TSelf : class, IAsset<TSelf>
{
    /// <summary>Tells this kind from others of the same path, such as "sprite". It ends the name of the bundle's entry.</summary>
    static abstract string Kind { get; }

    static abstract TSelf Decode(string path, byte[] data);
}

/// <summary>Where the bytes of assets come from, by the names that <see cref="Assets.EntryName"/> gives.</summary>
public interface IAssetSource
{
    bool Contains(string entry);

    byte[]? Read(string entry);

    /// <summary>The entries of the bundle of this name; none if there is no such bundle.</summary>
    IEnumerable<string> EntriesOf(string bundleName);

    /// <summary>The bundle that an entry comes from, where that can be told.</summary>
    string? BundleOf(string entry) => null;

    /// <summary>Takes a bundle whose content makes no sense out of use. True if an older one now stands in its place.</summary>
    bool SetAside(string bundleName) => false;
}
