using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Resources;
using Harborbite.UI;

namespace Harborbite.Tests.Resources;

/// <summary>Files that arrive as they were published, and were published broken.</summary>
public sealed class BadUpdateTests : DownloadTest
{
    private const string Dialog = "Assets/Prefabs/Main/GeneralPopUpDialog";

    private static readonly string levelTable = Assets.EntryName(TableFormat.AssetPath(nameof(LevelInfoTable)), TextAsset.Kind);

    [Theory]
    [InlineData("configure", null, "not a table")]
    [InlineData("configure", null, null)]
    [InlineData("Android", "AssetBundleManifest.manifest", "{")]
    [InlineData("Android", "AssetBundleManifest.manifest", """{"Dependencies":{}}""")]
    [InlineData("Android", "AssetBundleManifest.manifest", "null")]
    [InlineData("common_panel", "assets/prefabs/main/generalpopupdialog.template", "<Node")]
    public void What_does_not_load_gives_way_to_the_packages_own_until_it_is_mended(string bundle, string? entry, string? content)
    {
        entry ??= levelTable;
        Mirror.Renew(bundle, entry, content is null ? null : Encoding.UTF8.GetBytes(content), remove: content is null);
        using GameDriver game = Start();
        game.ExpectFaults(() => AssertPlays(game));
        int requests = Requests.Count;
        Assert.Contains(Requests, path => path.EndsWith(bundle));

        game.ExpectFaults(() => game.Restart());
        game.ExpectFaults(() => AssertPlays(game));
        Assert.Equal(requests + 1, Requests.Count);

        Mirror.Renew(bundle);
        game.Restart();
        AssertPlays(game);
        Assert.Equal(Mirror.List[bundle].mAbHash, BundleFiles.HashOf(File.ReadAllBytes(BundleFiles.Downloaded(bundle))));
    }

    [Fact]
    public void An_asset_list_that_lacks_assets_or_leads_astray_hides_none()
    {
        Mirror.Replace(Common.AssetFilesName, Encoding.UTF8.GetBytes("assets/prefabs/main/generalpopupdialog.template,materials\n"));
        Mirror.Renew("common_panel");
        using GameDriver game = Start();
        AssertPlays(game);
        game.Restart();
        AssertPlays(game);
    }

    [Fact]
    public void A_web_page_in_place_of_the_version_list_is_no_list_of_bundles()
    {
        Mishaps[Common.VersionFileName] = (response, _) => response.Close("<html>\nlogin\n</html>"u8.ToArray(), willBlock: true);
        using GameDriver game = Start();
        AssertPlays(game);
        Assert.Null(ResourceManager.OnPreDownload());
    }

    [Fact]
    public void A_damaged_list_on_this_computer_gives_way_to_the_packages_and_is_reported()
    {
        using GameDriver game = Start(hasServer: false);
        game.WaitForTitle();
        string list = BundleFiles.Downloaded(Common.VersionFileName);
        game.Restart(whileClosed: () => File.WriteAllText(list, "configure,hash,long,1.3.0\n"));
        AssertPlays(game);
        Assert.StartsWith("[LocalABVersionInfo]", Assert.Single(game.Events("log")).GetProperty("logMessage").GetString());
        Assert.NotNull(VersionList.Read(BundleFiles.Downloaded(Common.VersionFileName)));
    }

    private static void AssertPlays(GameDriver game)
    {
        game.WaitForTitle();
        Assert.True(CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(1) > 0);
        Assert.NotNull(Assets.Load<Template>(Dialog));
        game.EnterCity(keys: 3);
        Assert.False(UIManager.CheckPanelOpeningByName("CommonSmallDialog"));
    }
}
