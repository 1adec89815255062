/*
 * Gives the account tests a logged-in player and a record of what the game asks of the backend and
 * writes to its log. The constructor attaches the listeners before the login and returns once it
 * is done, so the calls of the login are recorded too.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Services.Accounts;

namespace Harborbite.Tests.Online;

/// <summary>A new player on the title, logged in by device, with the backend's calls noted.</summary>
public abstract class AccountTest : IDisposable
{
    protected AccountTest()
    {
        Game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                ((LocalBackend)Session.Find<IBackend>()!).Called += Calls.Add;
                Log.Written += (_, message) => Logged.Add(message);
            },
        });
        Game.WaitForLogin();
    }

    protected static TmFacebookPlayFabManager Manager => Global.FBPFmanager;

    protected static int Diamonds
    {
        // Reads through the game's own getter but writes straight into the save, so setting a
        // value runs none of the game's earning or spending.
        get => PlayerRuntimeData.PlayerDiamons();
        set => PlayerRuntimeData.SaveDataRef!.PlayerDiamons = value;
    }

    protected GameDriver Game { get; }

    protected List<string> Calls { get; } = [];

    protected List<string> Logged { get; } = [];

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected string TakeCalls()
    {
        string calls = string.Join(' ', Calls);
        // Emptied on reading, so the next check sees only the calls made since this one.
        Calls.Clear();
        return calls;
    }

    protected void Sync()
    {
        Global.SaveNetData();
        // Gives the backend's answers time to come in.
        Game.Seconds(0.5);
    }

    protected void GoToMap()
    {
        Game.EnterCity(keys: 3);
        Game.WaitForQuietMap();

        // What the map has brought goes to the cloud.
        Game.Seconds(1.5);
        Calls.Clear();
    }

    /// <summary>
    /// The pattern takes in files whose names go on after the save's name, so no sibling is left to
    /// load from.
    /// </summary>
    protected void DeleteSave() => Array.ForEach(Directory.GetFiles(Game.DataFolder, Common.PlayerSaveFileName + "*"), File.Delete);
}
