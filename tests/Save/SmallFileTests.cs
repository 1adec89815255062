/*
 * Checks the small files that a player's progress leaves on the disk: binary records, the
 * statistics and the comma-separated bundle lists. The record tests save and load through
 * BinarySave under the name "sample", then read or alter the same file directly at SamplePath.
 * Before such direct access FileWriter.For(SamplePath).Wait() has to run, or a write may still be
 * on its way. Anything cut off or of a foreign type has to load as null, while a malformed bundle
 * list has to come out empty.
 */
using System.Formats.Nrbf;
using System.Text;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Storage;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save.Binary;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tests.Config;

namespace Harborbite.Tests.Save;

public class SmallFileTests : PlayerTest
{
    /// <summary>
    /// Builds a new record on each read, so a test cannot spoil it for the next step. It covers a
    /// non-ASCII letter, a UTC time, an empty dictionary, and parts whose remaining members keep
    /// their defaults.
    /// </summary>
    private static Sample Full => new()
    {
        Name = "Zoë",
        Seconds = 1.5f,
        Day = DayOfWeek.Friday,
        When = new DateTime(2027, 3, 1, 10, 0, 0, DateTimeKind.Utc),
        Stages = [new() { ["100401"] = 3, ["100402"] = 0 }, []],
        Parts = [new Sample { Name = "inner" }, new Sample()],
    };

    private string SamplePath => Path.Combine(Game.DataFolder, "data", "sample.bin");

    [Fact]
    public void A_record_comes_back_equal_and_the_standard_decoder_reads_its_members()
    {
        Assert.Null(BinarySave.Load<Sample>("sample"));
        Assert.True(BinarySave.Save(Full, "sample"));

        Assert.Equivalent(Full, BinarySave.Load<Sample>("sample"), strict: true);
        // The load above works without a wait, but the next line reads the file past BinarySave,
        // so the write has to be finished first.
        FileWriter.For(SamplePath).Wait();
        var root = NrbfDecoder.DecodeClassRecord(new MemoryStream(File.ReadAllBytes(SamplePath)));
        Assert.Equal(typeof(Sample).FullName, root.TypeName.FullName);
        Assert.Equal("Zoë", root.GetString("Name"));
        Assert.Equal(1.5f, root.GetSingle("Seconds"));
        Assert.Equal(DateTimeKind.Utc, root.GetDateTime("When").Kind);

        // Saving null has to make the record above disappear, not leave it to be loaded again.
        BinarySave.Save<Sample>(null, "sample");
        Assert.Null(BinarySave.Load<Sample>("sample"));
    }

    [Fact]
    public void A_record_is_still_read_after_its_class_has_moved_to_another_namespace()
    {
        SaveSample();
        // Latin-1 maps each byte to one character and back, so the binary parts survive the trip
        // through a string. "Save" and "Past" have the same length, which keeps the length
        // prefixes of the stored names right.
        string written = File.ReadAllText(SamplePath, Encoding.Latin1);
        Assert.Contains("Tests.Save.", written);
        File.WriteAllBytes(SamplePath, Encoding.Latin1.GetBytes(written.Replace("Tests.Save.", "Tests.Past.")));

        Assert.Equivalent(Full, BinarySave.Load<Sample>("sample"), strict: true);
    }

    [Fact]
    public void A_file_cannot_have_a_type_of_its_own_choice_created()
    {
        BinarySave.Save(new Intruder(), "sample");
        Assert.Null(BinarySave.Load<Sample>("sample"));

        // The second case hides the foreign type one level down, in a list whose root is a genuine
        // Sample.
        BinarySave.Save(new Sample { Parts = [new Intruder()] }, "sample");
        Assert.Null(BinarySave.Load<Sample>("sample"));
    }

    [Fact]
    public void A_file_cut_off_anywhere_loads_as_none()
    {
        SaveSample();
        var whole = File.ReadAllBytes(SamplePath);

        // Starts with an empty file and stops short of the full length, which would load.
        for (var length = 0; length < whole.Length; length += 7)
        {
            File.WriteAllBytes(SamplePath, whole[..length]);
            Assert.Null(BinarySave.Load<Sample>("sample"));
        }
    }

    [Fact]
    public void Statistics_are_on_the_disk_after_a_level_on_pause_and_on_quit()
    {
        var level = Fixtures.MainLevel(1, 2, 11).ElementAt(1);
        PlayerStatistics.Instance.OnMissionStarted(level);
        PlayerStatistics.Instance.OnMissionFailed(level);
        Assert.Equal(1, OnDisk().GetMissionFailCount(level.id));

        PlayerStatistics.Instance.OnMissionStarted(level);
        Game.App.SetPaused(true);
        Assert.Equal([2, 0, 2, 0], OnDisk().GetRegionData(2)!.MissionStartedCount);

        // The booster is read back after the restart, so quitting must have left it on the disk.
        PlayerStatistics.Instance.OnBoostUsed(level);
        Game.Restart();
        Assert.Equal(1, PlayerStatistics.Instance.GetMissionData(level.id)!.BoosterUsedCount);

        // Loads a separate copy from the file, so the asserts do not merely see what Instance
        // holds in memory.
        static PlayerStatistics OnDisk() => BinarySave.Load<PlayerStatistics>("statistics")!;
    }

    [Fact]
    public void The_bundle_lists_are_read_and_written_back_and_a_malformed_one_is_left_empty()
    {
        var files = TmFileManager.Instance;
        var versionPath = TmPath.AbVersionPath + Common.VersionFileName;
        Directory.CreateDirectory(TmPath.AbVersionPath);
        // The first line has spaces around its size and no fifth field, the second is blank, and
        // the last has a sixth field. Written back, the spaces are gone, the missing field is 0,
        // and the blank line and "more" are dropped.
        File.WriteAllText(versionPath, "configure,abcdef0123, 2048 ,1.2.3\n \nAssetInfos.ini,ff,10,1.4.0+12,5,more\n");
        // The same path twice makes this list malformed; Read still returns true, but the items
        // stay empty.
        File.WriteAllText(TmPath.AbVersionPath + Common.AssetFilesName, "assets/a.png,common\nassets/a.png,again\n");

        Assert.True(files.Read(TmFileManager.ListPattern));

        var versions = (TmVersion)files.GetReadResultFromName(Common.VersionFileName)!;
        // The short hash is the first six characters, and the asset version is given without its
        // "+12", although the file keeps that part.
        Assert.Equal(
            ("1.2.3", "abcdef", "1.4.0"), (versions.GetConfigVersion(), versions.GetConfigHashShort(), versions.GetAssetInfoVersion()));
        Assert.Empty(((TmResourceInfo)files.GetReadResultFromName(Common.AssetFilesName)!).items);
        Assert.True(files.Write(Common.VersionFileName));
        Assert.Equal("configure,abcdef0123,2048,1.2.3,0\nAssetInfos.ini,ff,10,1.4.0+12,5\n", File.ReadAllText(versionPath));
        Assert.False(files.Write("Unknown.ini"));
    }

    private void SaveSample()
    {
        BinarySave.Save(Full, "sample");
        FileWriter.For(SamplePath).Wait();
    }

    [Serializable]
    private class Sample
    {
        public string? Name { get; set; }
        public float Seconds { get; set; }
        public DayOfWeek Day { get; set; }
        public DateTime? When { get; set; }
        public List<Dictionary<string, int>>? Stages { get; set; }
        public List<Sample> Parts { get; set; } = [];
    }

    /// <summary>
    /// Being a subclass, it would pass a plain cast to Sample, so only a look at the recorded type
    /// can turn it away.
    /// </summary>
    [Serializable]
    private sealed class Intruder : Sample;
}
