using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Save;

public sealed class DataFolderTests : IDisposable
{
    private const int Starts = 3;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("harborbite-folder-");

    public void Dispose() => TempFolder.Delete(folder.FullName);

    /// <summary>A player may type a slash too many. Windows has two kinds of them, and so spells every path in more than one way.</summary>
    [Fact]
    public void Progress_and_all_that_gave_way_to_it_is_kept_however_the_folder_is_spelled()
    {
        using var game = new GameDriver(new DriverOptions
        {
            DataFolder = folder.FullName + "//",
            Begin = () => PlayerRuntimeData.Load(),
        });
        for (byte start = 1; start <= Starts; start++)
        {
            PlayerRuntimeData.PlayerDiamons(10);
            TmSaveFile.KeepAsReplaced([start]);
            game.Restart();
            Assert.Equal(10 * start, PlayerRuntimeData.PlayerDiamons());
        }
        Assert.Equal(Starts, folder.GetFiles($"*{TmSaveFile.ReplacedSuffix}*").Length);
    }
}
