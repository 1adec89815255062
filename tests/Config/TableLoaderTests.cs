/*
 * Checks how the enciphered tables get from a bundle into CDManager, and what is left in place
 * when that fails. There are two ways in: Load takes all tables at once, while LoadAysncBegin,
 * LoadAysncPerTable for each asset and LoadAysncEnd go step by step. UseBundle replaces the asset
 * source with a small bundle made for the test, and Enciphered prepares its texts the way the
 * loader expects them.
 */
using System.Security.Cryptography;
using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;

namespace Harborbite.Tests.Config;

public sealed class TableLoaderTests : EngineTest
{
    [Fact]
    public void The_cipher_is_plain_AES_that_an_outside_tool_can_read()
    {
        // 32 ASCII characters are 32 bytes, the key length of AES-256.
        const string Key = "01234567890123456789012345678901";

        // printf 'Café ☕' | openssl enc -aes-256-ecb -a -K $(printf $key | xxd -p -c 32)
        Assert.Equal("dVLzMaT6GZNWuC3fqqXHeA==", Rijandel.RijndaelEncrypt("Café ☕", Key));
        // Blanks and line breaks around the Base64 text are tolerated.
        Assert.Equal("Café ☕", Rijandel.RijndaelDecrypt(" dVLzMaT6GZNWuC3fqqXHeA==\n", Key));
        // A wrong key is noticed only by the padding, which could fit by chance with another key
        // or text. This fixed pair is known to throw.
        Assert.ThrowsAny<CryptographicException>(() => Rijandel.RijndaelDecrypt("dVLzMaT6GZNWuC3fqqXHeA==", Rijandel.TmpTestKey));
    }

    [Fact]
    public void The_games_own_bundle_holds_every_table_and_a_reload_replaces_them()
    {
        Assert.Null(CDManager.Data<LevelInfoTable>());
        Assert.False(CDManager.IsConfigDataLoadComplete());

        Assert.True(CDManager.Load());

        var levels = CDManager.Data<LevelInfoTable>()!;
        var combo = CDManager.ExtraHandle<ComboInfoTable>();
        // Comparing the names both ways finds a table missing from the bundle as well as one with
        // no type.
        Assert.Equal(TableFormat.TableTypes.Select(type => type.Name).Order(), CDManager.Configuries!.Keys.Order());
        // The id holds restaurant 2, level 26 and sub-level 1 as 1 002 026 1, so the lookup has to
        // find the restaurant from the level.
        Assert.Equal(10020261, levels.GetLevelID(1, 26, 1));
        Assert.Equal(10070611, levels.GetLevelID(2, 61, 1));
        Assert.NotEmpty(CDManager.Table<RandomNameInfoTable>().GetRandomName());

        CDManager.Reload();
        // A reload makes new objects; a reference kept from before still points to the old rows.
        Assert.NotSame(levels, Assert.IsType<LevelInfoTable>(CDManager.Data<LevelInfoTable>()));
        Assert.NotSame(combo, CDManager.ExtraHandle<ComboInfoTable>());

        CDManager.Unload();
        Assert.False(CDManager.IsLoaded);
        // After Unload, Table still hands out a table, one without rows, so lookups give their
        // "not found" value and do not throw.
        Assert.Equal(-1, CDManager.Table<LevelInfoTable>().GetLevelTime(10020261));
    }

    [Fact]
    public void The_festivals_rows_join_the_lookups_only_at_the_end_of_the_load()
    {
        // The festival's table stands before the one it joins, so the join cannot depend on the
        // order of loading. The "unknown" field must be skipped without an error.
        UseBundle(
            ("ActivityMachineInfoTable", Enciphered("""{"ActivityMachineInfo":[{"id":2070101,"region":701,"unknown":1}]}""")),
            ("MachineInfoTable", Enciphered("""{"MachineInfo":[{"id":2000101,"region":1}]}""")),
            ("ActivityDishInfoTable", Enciphered("""{"ActivityDishInfo":[{"id":1}]}""")));

        Assert.All(CDManager.LoadAysncBegin(), asset => Assert.True(CDManager.LoadAysncPerTable(asset)));
        var machines = CDManager.Data<MachineInfoTable>()!;
        Assert.Equal(-1, machines.GetDeviceRegion(2070101));

        CDManager.LoadAysncEnd();
        Assert.Equal(701, machines.GetDeviceRegion(2070101));
        // The joined row answers for its id, yet is not listed among its region's machines.
        Assert.Empty(machines.MachinesForRegionAndLevel(701, 99));
    }

    /// <summary>
    /// The cases fail one stage after another: no Base64, 3 bytes that are no whole AES block, JSON
    /// that breaks off, JSON of the wrong shape, and a name that belongs to no table.
    /// </summary>
    [Theory]
    [InlineData("CityInfoTable", "not Base64!", false)]
    [InlineData("CityInfoTable", "AAAA", false)]
    [InlineData("CityInfoTable", "{\"CityInfo\":[{\"id\":", true)]
    [InlineData("CityInfoTable", "[]", true)]
    [InlineData("CityInfoTable", "null", true)]
    [InlineData("LevelInfo", "{}", true)]
    public void A_table_that_cannot_be_read_is_reported_and_the_stepwise_load_goes_on(string name, string text, bool encipher)
    {
        // The second, readable table shows that the stepwise load carries on after the bad one.
        UseBundle((name, encipher ? Enciphered(text) : text), ("StoreInfoTable", Enciphered("{}")));

        Assert.Equal([false, true], CDManager.LoadAysncBegin().Select(CDManager.LoadAysncPerTable));
        Assert.Equal(["StoreInfoTable"], CDManager.Configuries!.Keys);
        Assert.Equal("read file error", TakeErrors()[^1]);

        // Loading everything at once is stricter: one unreadable table fails the whole load.
        Assert.False(CDManager.Load());
        Assert.False(CDManager.IsLoaded);
        TakeErrors();
    }

    [Fact]
    public void An_empty_bundle_fails_the_load_and_leaves_the_tables_in_place()
    {
        var store = CDManager.Put(new StoreInfoTable());
        UseBundle();

        Assert.False(CDManager.Load());
        Assert.False(CDManager.LoadData("CityInfoTable"));

        Assert.Same(store, CDManager.Data<StoreInfoTable>());
        Assert.Equal(["configure is null", "configure is null"], TakeErrors());
    }

    private static string Enciphered(string json) => Rijandel.RijndaelEncrypt(json, Rijandel.TmpTestKey);

    /// <summary>
    /// Packs the texts under the entry names that the loader looks up and makes that bundle the
    /// asset source for the session. A table name may be given only once, as the names become
    /// dictionary keys.
    /// </summary>
    private void UseBundle(params (string Name, string Text)[] tables)
    {
        var file = Path.Combine(DataFolder, TableFormat.BundleName);
        File.WriteAllBytes(file, Bundle.Pack(tables.ToDictionary(
            table => Assets.EntryName(TableFormat.AssetPath(table.Name), TextAsset.Kind), table => Encoding.UTF8.GetBytes(table.Text))));
        Assets.Source = Session.Set(new Bundle(file));
    }
}
