using Harborbite.Core.Utilities;
using Harborbite.Engine.Storage;

namespace Harborbite.Save.TolmiraFile;

/// <summary>
/// The save, the version list and the asset list: each name with its content in memory, read by pattern and written by name.
/// </summary>
public sealed class TmFileManager : Singleton<TmFileManager>
{
    public const string SavePattern = "*" + SaveExtension;
    public const string ListPattern = "*" + ListExtension;

    /// <summary>The lists among the player's files.</summary>
    public const string StoredListPattern = $"{TmPath.ABDictName}/{Common.SystemName}/{ListPattern}";

    private const string SaveExtension = ".save";
    private const string ListExtension = ".ini";
    private const int ListCount = 2;

    private readonly TmFileBase listFile = new();
    private readonly Dictionary<string, TmFileReadResultBase> FileDataMap = new()
    {
        [Common.PlayerSaveFileName] = new TmSaveData(),
        [Common.VersionFileName] = new TmVersion(),
        [Common.AssetFilesName] = new TmResourceInfo(),
    };

    private bool isLoadedSave;
    private bool isLoadedResourceInfo;

    /// <summary>The save file is read once in a run, unless this is cleared.</summary>
    public static ref bool IsLoadedSave => ref Instance.isLoadedSave;

    public static bool IsLoadedResourceInfo { get => Instance.isLoadedResourceInfo; private set => Instance.isLoadedResourceInfo = value; }

    public static string SaveFilePath => TmPath.SavePath + Common.PlayerSaveFileName;

    public TmSaveFile SaveFile => Session.Get<TmSaveFile>();

    /// <summary>The first registration of a name stays.</summary>
    public void Register(string key, TmFileReadResultBase result) => FileDataMap.TryAdd(key, result);

    public void UnRegister(string key) => FileDataMap.Remove(key);

    public TmFileReadResultBase? GetReadResultFromName(string keyName) => FileDataMap.GetValueOrDefault(keyName);

    /// <summary>Reads the save or the two lists. A file that is damaged does not make this false: look at its result.</summary>
    public bool Read(string pattern) => pattern switch
    {
        SavePattern => ReadSave(),
        ListPattern => ReadLists(),
        _ => false,
    };

    public bool ReadFileByExtension(string extension, string fileName, string fullPath)
    {
        if (GetReadResultFromName(fileName) is not { } result)
        {
            Log.Info($"File don't register, please register first! {fileName}");
            return false;
        }
        Log.Info($"[TmFile] Reading file :{fullPath}");
        return FileOf(extension)?.Read(fullPath, result) ?? false;
    }

    /// <summary>Writes a registered file back and waits for the disk; true when it is there.</summary>
    public bool Write(string fileName)
    {
        var extension = Path.GetExtension(fileName);
        if (GetReadResultFromName(fileName) is not { } result || FileOf(extension) is not { } file)
            return false;
        if (extension == ListExtension)
            result.UpdateFullPath = TmPath.AbVersionPath + fileName;
        if (!file.Write(result))
            return false;
        Log.Info($"{fileName} Write success!");
        return true;
    }

    /// <summary>For the developers' reset.</summary>
    public void DeleteSaveFile() => SaveFile.Delete(SaveFilePath);

    private static string[] ListsIn(string folder) =>
        Array.ConvertAll(Directory.GetFiles(folder, ListPattern), path => Path.GetFileName(path));

    /// <summary>Where to read the lists. Those that the download folder lacks are copied there from the program's own.</summary>
    private static string[]? ProvideLists()
    {
        Directory.CreateDirectory(TmPath.AbVersionPath);
        string[] names = ListsIn(TmPath.AbVersionPath);
        if (names.Length != ListCount)
        {
            if (!Directory.Exists(TmPath.ResourcePath))
            {
                Log.Error($"{TmPath.ResourcePath}  isn't exists!");
                return null;
            }
            names = ListsIn(TmPath.ResourcePath);
        }

        string[] paths = Array.ConvertAll(names, name => TmPath.AbVersionPath + name);
        for (int i = 0; i < names.Length; i++)
            CopyListIfMissing(names[i], paths[i]);
        return paths;
    }

    private static void CopyListIfMissing(string name, string path)
    {
        var local = FileWriter.For(path, isAwaited: true);
        if (local.PendingContent is null && !File.Exists(path))
        {
            local.Replace(File.ReadAllBytes(TmPath.ResourcePath + name));
            Log.Info($"[TmFile] write {name}");
        }
    }

    private TmFileBase? FileOf(string extension) => extension switch
    {
        SaveExtension => SaveFile,
        ListExtension => listFile,
        _ => null,
    };

    /// <summary>Without a readable file the result is a new save, so the game starts whatever state the disk is in.</summary>
    private bool ReadSave()
    {
        if (IsLoadedSave)
            return true;
        if (GetReadResultFromName(Common.PlayerSaveFileName) is TmSaveData save)
            save.SaveDataItem = TmSaveData.TableItem.NewSave();
        ReadFileByExtension(SaveExtension, Common.PlayerSaveFileName, SaveFilePath);
        IsLoadedSave = true;
        return true;
    }

    private bool ReadLists()
    {
        try
        {
            if (ProvideLists() is not { } paths)
                return false;
            foreach (var path in paths)
                IsLoadedResourceInfo |= ReadFileByExtension(ListExtension, Path.GetFileName(path), path);
            return true;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"The bundle lists could not be put in place: {error.Message}");
            return false;
        }
    }
}
