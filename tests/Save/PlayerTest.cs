using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Utilities;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tests.Config;

namespace Harborbite.Tests.Save;

/// <summary>Base of the tests of the player's state: a new player, on small tables of two cities, without any scene.</summary>
public abstract class PlayerTest : IDisposable
{
    protected PlayerTest() => Game = new GameDriver(new DriverOptions { Begin = Begin, Zone = TimeZoneInfo.Utc });

    protected static TmSaveData.TableItem Record => PlayerRuntimeData.SaveDataRef!;

    protected GameDriver Game { get; }

    protected string SavePath => Path.Combine(Game.DataFolder, Common.PlayerSaveFileName);

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static string Decipher(string path) => Rijandel.RijndaelDecrypt(File.ReadAllText(path), Rijandel.TmpTestKey);

    protected static void MoveClock(TimeSpan by) => Global.SetServerTimeUtc(Global.GetServerTimeUtc() + by);

    /// <summary>What is in the save file, once this frame's save has reached it.</summary>
    protected TmSaveData.TableItem Written()
    {
        Settle();
        return SaveJson.Read(Decipher(SavePath));
    }

    protected void Settle()
    {
        Game.Frames();
        TmFileManager.Instance.SaveFile.Wait();
        Game.Frames();
    }

    protected void RestartOn(string json) =>
        Game.Restart(whileClosed: () => File.WriteAllText(SavePath, Rijandel.RijndaelEncrypt(json, Rijandel.TmpTestKey)));

    /// <summary>Runs at every start, for the tables that one class of tests needs.</summary>
    protected virtual void PutTables()
    {
    }

    private void Begin()
    {
        Fixtures.PutCities([10, 20], [30]);
        PutTables();
        PlayerRuntimeData.Load();
        PlayerRuntimeData.InitLiveTime();
        App.Current.EveryFrame(FramePhase.Input, PlayerRuntimeData.FixedTick);
    }
}
