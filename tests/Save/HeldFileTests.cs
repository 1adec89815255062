using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Save;

/// <summary>Files that another program holds for a while.</summary>
public sealed class HeldFileTests
{
    private const string TryAgain = "FilesRefused/BG/EnterBtn";

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(1, false)]
    [InlineData(10, true)]
    public void A_start_a_purchase_a_save_and_a_setting_survive_them_and_only_a_long_wait_for_a_start_is_told(double seconds, bool isTold)
    {
        OtherProgram program = new(seconds);
        using var game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                program.LookAtAllFiles();

                // The window's host asks before the game begins.
                Assert.True(AssetsManager.IsPackageUsable());
            },
        });
        game.WaitForLogin();
        string device = HostDevice.Id;
        string account = game.Text("PFIDText");
        PlayerRuntimeData.SetAccessToken("t0ken");
        game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerDiamons(70, IsInc: false);
        VoiceManager.ChangeMusicVolume(0.3f);
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle("diamond_pack1/BuyBtn");
        game.TapAndSettle(GameDriver.PayButton);

        for (int start = 1; start <= 2; start++)
        {
            game.Restart();
            game.WaitUntil(() => game.CanTap(TryAgain) || game.CanTap(GameDriver.PlayButton));
            Assert.Equal(isTold, game.CanTap(TryAgain));
            while (game.CanTap(TryAgain))
            {
                Assert.Null(Session.Find<SettingsFile>());
                game.Tap(TryAgain);
                game.Seconds(1);
            }
            game.WaitForLogin();
            Assert.Equal((SaveOrigin.SaveFile, 100), (PlayerRuntimeData.ProgressOrigin, PlayerRuntimeData.PlayerDiamons()));
            Assert.Equal((device, account, "t0ken"), (HostDevice.Id, game.Text("PFIDText"), PlayerRuntimeData.GetAccessToken()));
            Assert.Equal(0.3f, StoredSettings.GetFloat("MusicVolume"));
            Assert.False(PlayerRuntimeData.HasSaveNotice);
        }
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DamagedSuffix}*", SearchOption.AllDirectories));
        Assert.DoesNotContain(game.Warnings, warning => warning.Contains("could not be written"));
    }

    [Fact]
    public void Nobody_who_leaves_is_promised_a_save_that_the_disk_refuses()
    {
        const string Promise = "Your progress is saved.";
        using var game = new GameDriver();
        game.WaitForTitle();
        Session.Get<Disk>().Writing = path => throw new IOException(path);
        PlayerRuntimeData.SaveNow();
        game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");
        Assert.DoesNotContain(Promise, WordsOfFarewell());

        Session.Get<Disk>().Writing = null;
        PlayerRuntimeData.SaveNow();
        Assert.Contains(Promise, WordsOfFarewell());

        string WordsOfFarewell()
        {
            game.Seconds(1);
            game.Press(Key.Back);
            game.Seconds(1);
            string words = game.Text($"{Common.QuitGamePanel}/BG/DescriptionTxt");
            game.Press(Key.Back);
            return words;
        }
    }
}
