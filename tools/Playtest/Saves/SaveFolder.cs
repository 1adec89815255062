using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>A data folder of its own, on which the player's state is started again and again, without any scene.</summary>
public sealed class SaveFolder : IDisposable
{
    private List<ConfigTable>? tables;

    public string Location { get; } = Directory.CreateTempSubdirectory("harborbite-saves-").FullName;

    public string SavePath => Path.Combine(Location, Common.PlayerSaveFileName);

    public string BackupPath => SavePath + TmSaveFile.BackupSuffix;

    /// <summary>Starts a game that has loaded the tables and the save.</summary>
    public GameDriver Start() => new(new DriverOptions { DataFolder = Location, Begin = Load });

    public void Clear() => Array.ForEach(Directory.GetFiles(Location), File.Delete);

    public void Dispose() => TempFolder.Delete(Location);

    /// <summary>The tables are deciphered only once, which would otherwise be most of the work of a start.</summary>
    private void Load()
    {
        if (tables is null)
        {
            CDManager.Load();
            tables = [.. CDManager.Configuries!.Values.Select(data => data.TableObject!)];
        }
        else
        {
            tables.ForEach(table => CDManager.Put(table));
        }
        PlayerRuntimeData.Load();
    }
}
