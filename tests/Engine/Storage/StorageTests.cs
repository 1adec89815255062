using System.Security.Cryptography;
using System.Text;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Engine.Storage;

public sealed class StorageTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { Begin = () => { } });

    private string SettingsPath => Path.Combine(game.DataFolder, SettingsFile.Name);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Settings_and_the_device_id_outlive_a_restart()
    {
        string id = HostDevice.Id;
        StoredSettings.SetInt("Count", -3);
        StoredSettings.SetFloat("Volume", 0.3f);
        StoredSettings.SetString("Name", "小\"Ruz\"\n");
        StoredSettings.SetInt("Gone", 1);
        StoredSettings.DeleteKey("Gone");

        game.Restart();

        Assert.Equal(-3, StoredSettings.GetInt("Count"));
        Assert.Equal(0.3f, StoredSettings.GetFloat("Volume"));
        Assert.Equal("小\"Ruz\"\n", StoredSettings.GetString("Name"));
        Assert.Equal((7, 7), (StoredSettings.GetInt("Gone", 7), StoredSettings.GetInt("Name", 7)));
        Assert.Equal(id, HostDevice.Id);
    }

    [Fact]
    public void Settings_reach_the_disk_without_a_quit_soon_after_a_change_and_at_once_on_pause()
    {
        StoredSettings.SetString("Key", "first");
        game.Seconds(1.1);
        Assert.Contains("first", SettingsOnDisk());

        StoredSettings.SetString("Key", "second");
        game.App.SetPaused(true);
        Assert.Contains("second", SettingsOnDisk());
    }

    [Fact]
    public void Damaged_settings_are_set_aside_and_a_refused_write_is_tried_again()
    {
        game.Restart(whileClosed: () => File.WriteAllText(SettingsPath, "{\"Count\": "));
        Assert.False(StoredSettings.HasKey("Count"));
        FileWriter.For(SettingsPath).Wait();
        game.Frames();
        Assert.Equal("{\"Count\": ", File.ReadAllText($"{SettingsPath}{SafeFile.DamagedSuffix}1"));
        Assert.Contains(game.Warnings, warning => warning.Contains("is kept as settings.json.damaged-1"));

        Session.Get<Disk>().Writing = path => throw new IOException(path);
        StoredSettings.SetInt("Count", 5);
        game.Seconds(1.1);
        FileWriter.For(SettingsPath).Wait();
        Assert.False(File.Exists(SettingsPath));
        Session.Get<Disk>().Writing = null;
        game.Seconds(1.1);
        Assert.Contains("Count", SettingsOnDisk());
    }

    [Fact]
    public void A_value_of_the_wrong_kind_costs_only_itself_and_a_file_that_is_damaged_gives_way_to_the_one_before()
    {
        string id = HostDevice.Id;
        game.Restart(whileClosed: () => File.WriteAllText(SettingsPath, $$"""
            {"DeviceId": "{{id}}", "Count": 5, "Nothing": null, "Flag": true, "List": [1], /* mine */ "Name": "Ruz", }
            """));
        Assert.Equal(id, HostDevice.Id);
        Assert.Equal(5, StoredSettings.GetInt("Count"));
        Assert.Equal("Ruz", StoredSettings.GetString("Name"));
        Assert.False(StoredSettings.HasKey("Nothing") || StoredSettings.HasKey("Flag") || StoredSettings.HasKey("List"));

        StoredSettings.SetInt("Count", 6);
        game.Restart(whileClosed: () => File.WriteAllText(SettingsPath, "{\"Count\" 6}"));
        Assert.Equal((id, "Ruz"), (HostDevice.Id, StoredSettings.GetString("Name")));
    }

    [Theory]
    [InlineData("utf-8")]
    [InlineData("utf-16")]
    [InlineData("utf-16BE")]
    public void Settings_are_read_in_whatever_encoding_an_editor_has_saved_them(string encoding)
    {
        game.Restart(whileClosed: () => File.WriteAllText(SettingsPath, "{\"Name\": \"Zoë\"}", Encoding.GetEncoding(encoding)));
        Assert.Equal("Zoë", StoredSettings.GetString("Name"));
    }

    [Fact]
    public void A_file_is_one_and_the_same_however_its_path_is_spelled()
    {
        string path = Path.Combine(game.DataFolder, "file");
        string other = $"{game.DataFolder}//file";
        Assert.Same(FileWriter.For(path), FileWriter.For(other));
        new Disk().Write(other, [1]);
        FileWriter.For(other).Replace([2], keepsBackup: true);
        game.Restart();
        Assert.Equal([2, 1], [.. File.ReadAllBytes(path), .. File.ReadAllBytes(path + SafeFile.BackupSuffix)]);
    }

    [Fact]
    public void A_refused_write_leaves_no_draft_on_a_disk_that_may_be_full()
    {
        string path = Directory.CreateDirectory(Path.Combine(game.DataFolder, "taken")).FullName;
        Assert.ThrowsAny<Exception>(() => new Disk().Write(path, [1, 2, 3]));
        Assert.Empty(Directory.GetFiles(game.DataFolder, "taken*"));
    }

    [Fact]
    public void A_secret_is_kept_for_the_owner_alone_whatever_its_name()
    {
        SecretStore.Set("../token", "s3cret");
        game.Restart();

        Assert.Equal("s3cret", SecretStore.Get("../token"));
        string file = Assert.Single(Directory.GetFiles(Path.Combine(game.DataFolder, "secrets")));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        SecretStore.Set("../token", null);
        Assert.Equal("", SecretStore.Get("../token"));
        FileWriter.For(file).Wait();
        Assert.Empty(File.ReadAllBytes(file));
    }

    [Fact]
    public void Files_are_written_in_the_order_of_their_changes_and_of_a_row_of_writes_to_one_only_the_last()
    {
        List<string> written = [];
        using (HoldDisk())
        {
            foreach (string change in (string[])["save 1", "cloud 1", "save 2", "save 3", "settings 1"])
                FileWriter.For(change.Split(' ')[0]).Begin(_ => written.Add(change));
            Assert.Empty(written);
        }
        FileWriter.For("save").Wait();
        Assert.Equal(["save 1", "cloud 1", "save 3", "settings 1"], written);
    }

    [Fact]
    public void No_frame_waits_for_a_disk_that_hangs_and_the_end_of_the_game_leaves_nothing_unwritten()
    {
        game.Restart();
        IDisposable disk = HoldDisk();
        StoredSettings.SetInt("Count", 8);
        SecretStore.Set("token", "s3cret");
        game.Seconds(3);
        Assert.DoesNotContain("Count", File.Exists(SettingsPath) ? File.ReadAllText(SettingsPath) : "");
        Assert.Equal("s3cret", SecretStore.Get("token"));

        StoredSettings.SetInt("Count", 9);
        disk.Dispose();
        game.Restart();
        Assert.Equal(9, StoredSettings.GetInt("Count"));
        Assert.Equal("s3cret", SecretStore.Get("token"));
    }

    [Fact]
    public void What_was_refused_is_tried_once_more_at_the_end_and_a_file_gets_new_content_only_after_what_it_held_was_moved()
    {
        string late = Path.Combine(game.DataFolder, "late");
        string renewed = Path.Combine(game.DataFolder, "renewed");
        File.WriteAllText(renewed, "damaged");
        Session.Get<Disk>().Writing = _ => throw new IOException("There is no room.");
        FileWriter.For(late).Replace([1]);
        FileWriter.Once(renewed, _ => File.Move(renewed, renewed + ".aside"));
        FileWriter.For(late).Wait();
        Assert.NotNull(FileWriter.For(late).Failure);

        Session.Get<Disk>().Writing = null;
        FileWriter.For(renewed).Replace([2]);
        game.Restart();
        Assert.Equal([1], File.ReadAllBytes(late));
        Assert.Equal([2], File.ReadAllBytes(renewed));
        Assert.Equal("damaged", File.ReadAllText(renewed + ".aside"));
    }

    [Fact]
    public void What_is_written_while_another_program_holds_the_file_is_found_by_the_next_start_whatever_the_dates_say()
    {
        string path = Path.Combine(game.DataFolder, "held");
        FileWriter.For(path).Replace([1], keepsBackup: true);
        FileWriter.For(path).Wait();

        Session.Get<Disk>().Touching = _ => throw new UnauthorizedAccessException("Another program holds it.");
        FileWrite write = null!;
        for (byte content = 2; content <= 3; content++)
        {
            write = FileWriter.For(path).Replace([content], keepsBackup: true);
            FileWriter.For(path).Wait();
        }
        Assert.True(write is { IsDone: true, Failure: null });

        // A crash can cut a draft off, and a folder that was copied has other dates.
        game.Restart(whileClosed: () =>
        {
            File.WriteAllBytes(path + ".draft-99-0123456789abcdef", []);
            foreach ((int age, string file) in Directory.GetFiles(game.DataFolder).Order().Index())
                File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-age));
        });
        Assert.Equal([1], File.ReadAllBytes(path));
        Assert.Equal([3], FileWriter.For(path).Read());

        FileWriter.For(path).Replace([4], keepsBackup: true);
        game.Restart();
        Assert.Equal([4], File.ReadAllBytes(path));
        Assert.Equal([1], File.ReadAllBytes(path + SafeFile.BackupSuffix));
        Assert.Equal(2, Directory.GetFiles(game.DataFolder, "held*").Length);
    }

    [Fact]
    public void What_a_program_that_cleans_up_takes_away_before_it_is_in_place_is_written_again()
    {
        string path = Path.Combine(game.DataFolder, "held");
        bool isHeld = true;
        Session.Get<Disk>().Touching = _ =>
        {
            if (isHeld)
                throw new IOException("Another program holds it.");
        };
        FileWriter.For(path).Replace([1]);
        FileWriter.For(path).Wait();
        File.Delete(Assert.Single(Directory.GetFiles(game.DataFolder, "held.*")));
        isHeld = false;
        game.Restart();
        Assert.Equal([1], File.ReadAllBytes(path));
    }

    [Theory]
    [InlineData(false, 3, null)]
    [InlineData(true, 2, 3)]
    public void What_earlier_versions_have_left_beside_a_held_file_is_still_read(bool wasGivenUp, int read, int? meanwhile)
    {
        string path = Path.Combine(game.DataFolder, SettingsFile.Name);
        game.Restart(whileClosed: () =>
        {
            Leave("", 1, day: 1);
            Leave(DraftSuffix(2), 2, day: 2);
            Leave(DraftSuffix(3), 3, day: 4);
            if (wasGivenUp)
                Leave(".given-up", 0, day: 3);
        });
        StoredFiles files = Session.Get<StoredFiles>();
        FilePreloader preloader = Session.Get<FilePreloader>();
        preloader.Start();
        preloader.WaitForReads(TimeSpan.FromSeconds(10));
        Assert.Equal(Content(read), files.Find(SettingsFile.Name));
        Assert.Equal(meanwhile is { } other ? Content(other) : null, files.FindSecond(path)?.Content);

        void Leave(string suffix, int number, int day)
        {
            File.WriteAllBytes(path + suffix, Content(number));
            File.SetLastWriteTimeUtc(path + suffix, new DateTime(2026, 1, day, 0, 0, 0, DateTimeKind.Utc));
        }

        static byte[] Content(int number) => Encoding.UTF8.GetBytes($"{{\"Count\": {number}}}");

        static string DraftSuffix(int number) => $".draft-{Convert.ToHexStringLower(SHA256.HashData(Content(number)))[..16]}-1";
    }

    /// <summary>The game had to begin without either, and has written nothing yet when both can be read again.</summary>
    [Fact]
    public void What_was_played_before_another_save_was_brought_outlasts_the_choice_of_that()
    {
        string path = PlayBesideHeldSave();
        game.Restart(whileClosed: () => File.WriteAllBytes(path, [3]));

        Session.Get<Disk>().Reading = path => throw new IOException(path);
        StoredFiles files = ReadPlayed();
        Assert.True(files.IsLeftOut(path));
        Session.Get<Disk>().Reading = null;
        files.ReadAgain(path);
        Session.Get<FilePreloader>().WaitForReads(TimeSpan.FromSeconds(10));
        SecondContent brought = files.FindSecond(path)!;
        files.Reunite(path, brought, () => FileWriter.For(path).Replace(brought.Content));
        game.Restart();

        Assert.Equal([3], File.ReadAllBytes(path));
        Assert.Contains(Directory.GetFiles(game.DataFolder, "played*"), file => File.ReadAllBytes(file) is [2]);
    }

    /// <summary>What the save was when the waiting drafts were begun is known only from them.</summary>
    [Fact]
    public void A_save_that_is_brought_is_kept_though_a_program_has_cleaned_up_before_the_next_is_in_place()
    {
        string path = PlayBesideHeldSave();
        game.Restart();

        ReadPlayed();
        Session.Get<Disk>().Touching = path => throw new IOException(path);
        FileWriter.For(path).Replace([3]);
        Session.Get<DiskQueue>().WaitUntilIdle();
        File.WriteAllBytes(path, [4]);
        Array.ForEach(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DraftSuffix}*"), File.Delete);
        Session.Get<Disk>().Touching = null;
        game.Restart();

        Assert.Equal([3], File.ReadAllBytes(path));
        Assert.Contains(Directory.GetFiles(game.DataFolder, "played*"), file => File.ReadAllBytes(file) is [4]);
    }

    [Fact]
    public void Only_web_and_mail_addresses_are_handed_to_the_system()
    {
        string[] allowed = ["https://example.com/a?b=c", "http://example.com", "mailto:help@example.com?subject=Hi"];
        string?[] refused = ["file:///etc/passwd", "/usr/bin/xterm", "calc.exe", "javascript:alert(1)", "", null];

        Assert.All(allowed, address => Assert.True(HostDevice.OpenAddress(address)));
        Assert.All(refused, address => Assert.False(HostDevice.OpenAddress(address)));
        Assert.Equal(allowed, game.OpenedAddresses);
    }

    /// <summary>Leaves a save with 1, and 2 waiting beside it to take its place. Answers the save's path.</summary>
    private string PlayBesideHeldSave()
    {
        string path = Path.Combine(game.DataFolder, "played");
        FileWriter.For(path).Replace([1]);
        FileWriter.For(path).Wait();
        Session.Get<Disk>().Touching = path => throw new IOException(path);
        FileWriter.For(path).Replace([2]);
        return path;
    }

    private static StoredFiles ReadPlayed()
    {
        FilePreloader preloader = Session.Get<FilePreloader>();
        preloader.Require("played", content => content is not []);
        preloader.Read(TimeSpan.Zero);
        preloader.WaitForReads(TimeSpan.FromSeconds(10));
        return Session.Get<StoredFiles>();
    }

    /// <summary>Every write hangs until this is disposed of.</summary>
    private static IDisposable HoldDisk()
    {
        var gate = new SemaphoreSlim(0);
        Session.Get<Disk>().Writing = _ => gate.Wait();
        return new Release(gate);
    }

    private string SettingsOnDisk()
    {
        FileWriter.For(SettingsPath).Wait();
        return File.ReadAllText(SettingsPath);
    }

    private sealed class Release(SemaphoreSlim gate) : IDisposable
    {
        public void Dispose() => gate.Release(1000);
    }
}
