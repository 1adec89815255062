using System.Security.Cryptography;
using System.Text;
using Harborbite.Content.Packing;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Storage;

namespace Harborbite.Content;

/// <summary>Turns the project's content folder into bundles. Nothing is written unless the content is free of faults.</summary>
public sealed class ContentCompiler(string projectFolder, string outputFolder)
{
    public string BundleFolder => Path.Combine(outputFolder, "bundles");

    /// <summary>Tries again when a virus scanner or a cloud drive holds a file that the last run has written.</summary>
    internal Disk Disk { get; } = new();

    private string StampFile => Path.Combine(outputFolder, "stamp");

    /// <summary>Compiles, unless neither the content nor the compiler has changed since the last good run.</summary>
    public IReadOnlyList<ContentFault> CompileIfChanged()
    {
        string stamp = ComputeStamp();
        if (Directory.Exists(BundleFolder) && File.Exists(StampFile) && ReadStamp() == stamp)
            return [];
        IReadOnlyList<ContentFault> faults = Compile(AllSteps());
        if (faults.Count == 0)
            Write(StampFile, Encoding.UTF8.GetBytes(stamp));
        return faults;
    }

    public IReadOnlyList<ContentFault> Compile(IEnumerable<ContentStep> steps)
    {
        // Steps may use the game's own classes, which live in a session.
        using App app = HarborbiteGame.Create(new AppOptions { ContentFolder = "" });
        var build = new ContentBuild(projectFolder, Path.Combine(outputFolder, "cache"));
        foreach (ContentStep step in steps.OrderBy(step => step.Stage))
            step.Run(build);
        build.CheckReferences();
        if (build.Faults.Count == 0)
        {
            WriteBundles(build);
            if (build.Find<Sprite>("ui/window-icon") is { } icon)
            {
                var sprite = Sprite.Decode(icon.Path, icon.Data);
                Write(Path.Combine(outputFolder, "harborbite.ico"), ProgramIcon.DrawForWindows(sprite));
                Write(Path.Combine(outputFolder, "harborbite.icns"), ProgramIcon.DrawForMac(sprite));
            }
            build.Cache.Prune();
        }
        return build.Faults;
    }

    private static IEnumerable<ContentStep> AllSteps() =>
        typeof(ContentStep).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ContentStep)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (ContentStep)Activator.CreateInstance(type)!);

    private void WriteBundles(ContentBuild build)
    {
        Dictionary<string, byte[]> files = Package.Pack(build.CompiledAssets.Select(asset => KeyValuePair.Create(asset.Entry, asset.Data)))
            .ToDictionary(file => Path.Combine(BundleFolder, file.Key), file => file.Value);

        Directory.CreateDirectory(BundleFolder);
        foreach (string stale in Directory.GetFiles(BundleFolder).Except(files.Keys))
            Disk.Retry(Disk.LongTimeout, () => File.Delete(stale));
        foreach ((string file, byte[] data) in files)
            Write(file, data);
    }

    /// <summary>Leaves a file alone that has this content already: a file with a new date is copied to the programs again.</summary>
    private void Write(string file, byte[] data) => Disk.Retry(Disk.LongTimeout, () =>
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(data))
            File.WriteAllBytes(file, data);
    });

    private string ReadStamp() => Disk.Retry(Disk.LongTimeout, () => File.ReadAllText(StampFile));

    private string ComputeStamp()
    {
        var content = new DirectoryInfo(Path.Combine(projectFolder, "content"));
        IEnumerable<string> files = content.EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
            .Order(StringComparer.Ordinal);
        Type[] programs = [typeof(App), typeof(HarborbiteGame), typeof(ContentCompiler)];
        IEnumerable<string> code = programs.Select(type => $"{type.Module.ModuleVersionId}");
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', files.Concat(code)))));
    }
}
