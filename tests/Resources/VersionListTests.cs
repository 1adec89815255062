using Harborbite.Engine.Storage;
using Harborbite.Resources;

namespace Harborbite.Tests.Resources;

public sealed class VersionListTests : EngineTest
{
    [Fact]
    public void A_list_reads_its_days_keeps_the_last_line_of_a_name_and_refuses_names_with_a_path()
    {
        string[] paths = ["../save", "a/b", @"a\b", "/etc", "C:x", "..", "Version.ini"];
        var list =
            VersionList.Parse(["a,h,1,1.0.2.815", "b,h,1,1.0.2", "c,old", "c,h,1,1.0.2,7", .. paths.Select(name => $"{name},h,1,1")]);

        Assert.Equal([("a", 815L), ("b", 0), ("c", 7)], list.Values.Select(entry => (entry.mAbName, entry.mDay)));
        Assert.Throws<FormatException>(() => VersionList.Parse(["a,h,long,1.0"]));
    }

    [Theory]
    [InlineData("", "common extra")]
    [InlineData("Version", "extra")]
    [InlineData("PackageHash", "extra")]
    public void The_start_check_drops_downloads_of_the_wrong_length_and_those_that_a_new_build_brings_itself(string changed, string kept)
    {
        LocalVersions.CheckABInfoFiles();
        FileWriter.For(BundleFiles.Downloaded("Version.ini")).Wait();
        StoredSettings.SetString("Version", HarborbiteGame.Version);
        VersionList local = LocalVersions.LocalABVersionInfo();
        string[] names = ["common", "materials", "extra", "broken"];
        foreach (string name in names)
        {
            local.Put(new HbAbVersionInfo(name, "newer", name is "common" or "extra" ? 3 : 4));
            File.WriteAllText(BundleFiles.Downloaded(name), "abc");
        }
        LocalVersions.SaveLocalABVersionInfo(local);
        StoredSettings.SetString(changed, "another");

        LocalVersions.CheckABInfoFiles();

        Assert.Equal(kept.Split(' '), names.Where(BundleFiles.HasDownload));
        var ownEntries = LocalVersions.LocalABVersionInfo().Values.Except(LocalVersions.PackageABVersionInfo().Values);
        Assert.Equal(kept.Split(' '), ownEntries.Select(entry => entry.mAbName));
    }
}
