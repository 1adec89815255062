using Harborbite.Desktop;
using Harborbite.Engine.Storage;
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

    [Fact]
    public void Progress_is_kept_in_a_folder_that_is_named_like_one_of_the_games_files()
    {
        var options = new DriverOptions { DataFolder = folder.CreateSubdirectory("kitchen.draft-1/data").FullName };
        for (int start = 0; start < 3; start++)
        {
            using var game = new GameDriver(options);
            game.WaitForTitle();
            Assert.Equal(start, PlayerRuntimeData.PlayerDiamons());
            PlayerRuntimeData.PlayerDiamons(1);
            game.Frames();
        }
    }

    [Fact]
    public async Task Of_two_starts_that_wait_for_the_last_game_to_save_one_begins_and_the_other_ends_soon()
    {
        var last = new DataFolderLock(folder.FullName);
        DataFolderLock.MarkClosing(folder.FullName);
        Task<DataFolderLock>[] starts = [.. Enumerable.Range(0, 2).Select(_ => Task.Run(() => new DataFolderLock(folder.FullName)))];
        await Task.Delay(Disk.ShortTimeout + TimeSpan.FromSeconds(1));
        Assert.DoesNotContain(starts, start => start.IsCompleted);
        last.Dispose();

        await Task.WhenAny(Task.WhenAll(starts), Task.Delay(TimeSpan.FromSeconds(20)));
        using DataFolderLock begun = await Assert.Single(starts, start => start.IsCompletedSuccessfully);
        StartFailure ended = await Assert.ThrowsAsync<StartFailure>(() => starts.Single(start => start.IsFaulted));
        Assert.Equal(ExitCode.AlreadyRunning, ended.Code);
    }

    /// <summary>A player who sees no window yet clicks again. The window would then cover the message box.</summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(60, true)]
    public void A_second_start_shows_a_message_box_only_if_the_first_had_time_to_open_its_window(int secondsLater, bool showsBox)
    {
        string lockFile = Path.Combine(folder.FullName, "running.lock");
        File.WriteAllText(lockFile, "");
        File.SetLastWriteTimeUtc(lockFile, DateTime.UtcNow.AddDays(-1));

        using var first = new DataFolderLock(folder.FullName);
        File.SetLastWriteTimeUtc(lockFile, File.GetLastWriteTimeUtc(lockFile).AddSeconds(-secondsLater));
        StartFailure second = Assert.Throws<StartFailure>(() => new DataFolderLock(folder.FullName));

        Assert.Equal(ExitCode.AlreadyRunning, second.Code);
        Assert.Equal(showsBox, second.ShowsBox);
    }
}
