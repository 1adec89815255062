/*
 * Plays on a SlowDisk and checks that no purchase is lost, however the game ends. Each time a file
 * lands, Keep copies the data folder, which gives one possible end of a killed game; the test then
 * restarts normally and after that starts a new game on every copy. AssertAllIsThere compares the
 * diamonds with the packs the player had been thanked for by then.
 */
using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Save;

public sealed class SlowDiskTests : IDisposable
{
    private const string Thanks = "BuyResultDialog/BG/EnterBtn";
    private const int Packs = 2;

    /// <summary>
    /// One folder for each end, named by its number and the packs thanked for: 7-1 is the eighth
    /// copy, made after one pack.
    /// </summary>
    private readonly DirectoryInfo ends = Directory.CreateTempSubdirectory("harborbite-ends-");
    private int packsThankedFor;

    public void Dispose() => TempFolder.Delete(ends.FullName);

    [Theory]
    [InlineData(0)]
    [InlineData(0.07)]
    [InlineData(0.3)]
    [InlineData(1)]
    public void Who_plays_faster_than_the_disk_is_asked_nothing_and_finds_all_again_after_any_end(double secondsForFile)
    {
        // The game is disposed before the disk, whose semaphore its writes wait on.
        using (var disk = new SlowDisk(secondsForFile))
        using (var game = new GameDriver(new DriverOptions { Prepare = disk.Attach }))
        {
            game.WaitForLogin();
            game.EnterBareCity(new LevelStart(22));
            PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
            PlayerRuntimeData.PlayerEnergy(-4);
            game.TapAndSettle("AddDiamonsBtn");
            // Lets the writes of the preparation land before copies are taken; an earlier state
            // might not have the 0 diamonds that the sums start from.
            game.Seconds(20);
            disk.Landed += () => Keep(game.DataFolder);
            for (int pack = 1; pack <= Packs; pack++)
                EarnAndBuy(game);

            game.Restart();
            game.WaitForLogin();
            AssertAllIsThere(game, Packs);
        }
        foreach (DirectoryInfo end in ends.GetDirectories())
        {
            using var next = new GameDriver(new DriverOptions { DataFolder = end.FullName });
            next.WaitForLogin();
            next.Seconds(1);
            AssertAllIsThere(next, int.Parse(end.Name.Split('-')[1]));
        }
    }

    /// <summary>Friends' hearts and wins, each of which sends the save to the cloud, and a pack of diamonds.</summary>
    private void EarnAndBuy(GameDriver game)
    {
        for (int deed = 0; deed < 5; deed++)
        {
            PlayerRuntimeData.PlayerEnergy(1);
            Global.SaveNetData();
            // Waits of 0 to 0.6 seconds let the saves meet the disk at different points of its
            // work.
            game.Seconds(0.15 * deed);
        }
        game.TapWhenReady("diamond_pack1/BuyBtn");
        game.TapWhenReady(GameDriver.PayButton);
        game.WaitFor(Thanks, timeout: 60);
        // Counted before the tap runs more frames, so copies made from then on must hold this
        // pack.
        packsThankedFor++;
        game.TapAndSettle(Thanks);
    }

    private static void AssertAllIsThere(GameDriver game, int packs)
    {
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace || Global.IsReplaceDialogOpne);
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{TmSaveFile.ReplacedSuffix}*"));

        // The first pack has a bonus. One that nobody has been thanked for yet may be there too.
        int due = packs == 0 ? 0 : 10 + 20 * packs;
        // No pack allows 0 to 30 diamonds, one pack 30 to 50, and both exactly 50.
        Assert.InRange(PlayerRuntimeData.PlayerDiamons(), due, packs == Packs ? due : 10 + 20 * (packs + 1));
    }

    /// <summary>What the disk has now is what the next start would find if the game were killed.</summary>
    private void Keep(string folder)
    {
        // Landed is raised while the disk is idle or held before its next write, so the files do
        // not change during the copying.
        string end = Path.Combine(ends.FullName, $"{ends.GetDirectories().Length}-{packsThankedFor}");
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(end, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
