/*
 * Checks that a level won after the login with the device ID comes back from the online service,
 * when the local save is deleted between two runs.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Tests.Level.Control;

namespace Harborbite.Tests.Online;

public sealed class WinReachesCloudTests : LevelTest
{
    [Fact]
    public void A_won_level_comes_back_after_the_save_was_deleted()
    {
        Start(Orders(1, Plain), number: 9);
        Global.FBPFmanager.LoginPlayFabJustWithDeviceID();
        Win();
        Game.Seconds(3);

        Game.Restart(whileClosed: () =>
        {
            // Only files whose names begin with the save's name go; the rest of the data folder
            // stays for the next driver, which opens the same folder.
            Array.ForEach(Directory.GetFiles(Game.DataFolder, Common.PlayerSaveFileName + "*"), File.Delete);
            using var next = new GameDriver(new DriverOptions { DataFolder = Game.DataFolder });
            next.WaitForLogin();
            Assert.Equal(9, PlayerRuntimeData.PlayerPassedMaxLevel(1));
            Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
        });
    }
}
