using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.Save;

public sealed class SlowDiskTests
{
    private const string Thanks = "BuyResultDialog/BG/EnterBtn";

    private const int Packs = 3;

    [Theory]
    [InlineData(0)]
    [InlineData(0.07)]
    [InlineData(0.3)]
    [InlineData(1)]
    public void Who_plays_faster_than_the_disk_is_asked_nothing_and_finds_all_again_after_any_end(double secondsForFile)
    {
        using var disk = new SlowDisk(secondsForFile);
        List<(string Folder, int Diamonds)> ends = [];
        using var game = new GameDriver(new DriverOptions { Prepare = disk.Attach });
        game.WaitForLogin();
        game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        PlayerRuntimeData.PlayerEnergy(-4);
        game.Seconds(20);
        game.TapAndSettle("AddDiamonsBtn");
        for (int pack = 1; pack <= Packs; pack++)
        {
            // A friend's heart and a win, each of which goes to the cloud.
            for (int deed = 0; deed < 5; deed++)
            {
                PlayerRuntimeData.PlayerEnergy(1);
                Global.SaveNetData();
                game.Seconds(0.15 * deed);
                AssertUnasked();
                Kill(due: DiamondsIn(pack - 1));
            }
            game.TapWhenReady("diamond_pack1/BuyBtn");
            game.TapWhenReady(GameDriver.PayButton);
            game.WaitFor(Thanks, patience: 60);
            Kill(due: DiamondsIn(pack));
            game.Seconds(1);
            game.Tap(Thanks);
            AssertUnasked();
        }

        game.Restart();
        game.WaitForLogin();
        AssertUnasked();
        Assert.Equal(DiamondsIn(Packs), PlayerRuntimeData.PlayerDiamons());
        game.Dispose();
        foreach ((string folder, int diamonds) in ends)
        {
            using var next = new GameDriver(new DriverOptions { DataFolder = folder });
            next.WaitForLogin();
            next.Seconds(1);
            AssertUnasked();
            Assert.InRange(PlayerRuntimeData.PlayerDiamons(), diamonds, DiamondsIn(Packs));
            next.Dispose();
            Directory.Delete(folder, recursive: true);
        }

        // The first has a bonus.
        static int DiamondsIn(int packs) => packs == 0 ? 0 : 10 + 20 * packs;

        void AssertUnasked() => Assert.False(Global.AfterCompareTimeStamp_NeedReplace || Global.IsReplaceDialogOpne);

        // What the disk has now is what the next start would find.
        void Kill(int due)
        {
            string folder = Directory.CreateTempSubdirectory("harborbite-end-").FullName;
            foreach (string file in Directory.GetFiles(game.DataFolder, "*", SearchOption.AllDirectories))
            {
                string copy = Path.Combine(folder, Path.GetRelativePath(game.DataFolder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            ends.Add((folder, due));
        }
    }
}
