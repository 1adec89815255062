using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Save;

public sealed class HangingDiskTests
{
    /// <summary>Who waited for the disk would wait for so long, and then fail.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    [Fact]
    public void While_no_write_ends_a_new_player_reaches_map_and_kitchen_and_finds_all_of_it_again_at_the_next_start()
    {
        using var disk = new SemaphoreSlim(0);
        bool hasSomebodyWaited = false;
        using var game = new GameDriver(new DriverOptions
        {
            Prepare = () => Session.Get<Disk>().Writing = _ => hasSomebodyWaited |= !disk.Wait(patience),
        });

        game.EnterCity(keys: 3);
        PlayerRuntimeData.PlayerDiamons(77);
        game.EnterLevel(new LevelStart(2));
        game.Seconds(5);
        game.Minimise(TimeSpan.FromSeconds(5));
        Assert.Empty(Directory.GetFiles(game.DataFolder, "*.save"));

        disk.Release(int.MaxValue / 2);
        game.Restart();
        game.WaitForTitle();
        Assert.False(hasSomebodyWaited);
        Assert.Equal((77, 3), (PlayerRuntimeData.PlayerDiamons(), PlayerRuntimeData.PlayerKeysInCity(1)));
    }
}
