using System.Runtime.CompilerServices;
using Harborbite.Core.Language;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Services;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Driving;

/// <summary>
/// Plays the whole game in memory, on its own clock and as fast as it goes. It is this thread's game, so a test can also call the
/// game's own classes. Every logged error and every missing asset ends the run with a <see cref="PlayFailure"/>.
/// </summary>
public sealed partial class GameDriver : IDisposable
{
    public const double FrameSeconds = 1.0 / 60;

    /// <summary>How many game seconds a wait lasts before it fails, unless it is told otherwise.</summary>
    public const double DefaultTimeout = 30;

    /// <summary>The real time for which a frame waits for a real server: several times its own length.</summary>
    private static readonly TimeSpan serverTimeout = TimeSpan.FromSeconds(0.1);

    /// <summary>The real time for which a frame waits for the disk, which other programs can keep busy for seconds.</summary>
    private static readonly TimeSpan diskTimeout = TimeSpan.FromSeconds(10);

    private readonly List<string> faults = [];
    private readonly Journal journal = new();
    private TimeZoneInfo zone;
    private int starts;
    private bool isRunning;
    private bool expectsFaults;

    /// <summary>Starts the game. No frame has been played yet.</summary>
    public GameDriver(DriverOptions? options = null)
    {
        Options = options ?? new DriverOptions();
        zone = Options.Zone;
        DataFolder = Options.DataFolder ?? Directory.CreateTempSubdirectory("harborbite-play-").FullName;
        Start(Options.StartUtc);
    }

    public DriverOptions Options { get; }

    public string DataFolder { get; }

    /// <summary>The present start of the game.</summary>
    public App App { get; private set; } = null!;

    /// <summary>The game seconds played, over all starts.</summary>
    public double SecondsPlayed { get; private set; }

    public List<string> Warnings { get; } = [];

    /// <summary>The keys that the game has asked for and that have no text.</summary>
    public SortedSet<int> MissingTexts { get; } = [];

    public Hearing Hearing { get; } = new();

    /// <summary>The addresses that the game has asked the browser or the mail program to show.</summary>
    public List<string> OpenedAddresses { get; } = [];

    /// <summary>What the player has done lately, one line for each input.</summary>
    public string LastInputs => journal.ToString();

    /// <summary>Steps the game in place of the driver, for a measurement that wants to time or draw every frame.</summary>
    public Action? PlayFrame { get; set; }

    /// <summary>Tells a watcher that a frame is over. Whoever has seen enough may end the play by an exception.</summary>
    public event Action? FramePlayed;

    public string SceneName => Scenes.Active.Name;

    /// <summary>Plays one scene by itself, without the game's start-up.</summary>
    public static GameDriver InScene(string name, DriverOptions? options = null)
    {
        var game = new GameDriver((options ?? new DriverOptions()) with { Begin = () => Scenes.Load(name) });
        game.WaitForScene(name);
        return game;
    }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Frame(FrameSeconds);
    }

    /// <summary>Plays one frame of another length, as a slow computer would.</summary>
    public void Frame(double seconds)
    {
        // On a computer with much else to do, even a server on this computer would not answer within the request's time-out, and a write
        // would end in another frame each time.
        Network.WaitForReply(serverTimeout);
        Session.Get<FilePreloader>().WaitForReads(diskTimeout);
        Session.Get<DiskQueue>().WaitForWrites(diskTimeout);
        if (PlayFrame is null)
            App.Step(seconds);
        else
            PlayFrame();
        SecondsPlayed += seconds;
        Watchdog.SignOfLife(this);
        FailOnFaults();
        FailWithoutEnd();
        FramePlayed?.Invoke();
    }

    public void Seconds(double seconds) => Frames((int)Math.Round(seconds / FrameSeconds));

    /// <summary>Plays until the condition holds; fails, quoting it, after <paramref name="timeout"/> game seconds.</summary>
    public void WaitUntil(
        Func<bool> condition,
        double timeout = DefaultTimeout,
        [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        double deadline = SecondsPlayed + timeout;
        while (!condition())
        {
            if (SecondsPlayed >= deadline)
                throw Failure($"Waited {timeout} s in vain for: {what}");
            Frames();
        }
    }

    public void WaitForScene(string name, double timeout = DefaultTimeout) =>
        WaitUntil(() => Scenes.All is [var only, _] && only.Name == name, timeout, $"the scene {name}");

    /// <summary>Minimises the window, stays away for a while in which no frame is played, and comes back.</summary>
    public void Minimise(TimeSpan away)
    {
        journal.Note($"minimise for {away}");
        App.SetFocused(false);
        App.SetPaused(true);
        App.Sleep(away.TotalSeconds);
        App.SetPaused(false);
        App.SetFocused(true);
        Frames();
    }

    /// <summary>Turns to another window for a while, in which the game plays on without the focus.</summary>
    public void LookAway(double seconds)
    {
        journal.Note($"look away for {seconds:0.00} s");
        App.SetFocused(false);
        Seconds(seconds);
        App.SetFocused(true);
        Frames();
    }

    /// <summary>Takes the player and his computer to another time zone, for good.</summary>
    public void Travel(TimeZoneInfo to)
    {
        journal.Note($"travel to {to.Id}");
        zone = to;
        Time.SetZone(to);
    }

    /// <summary>Closes the game in good order and starts it again on the same data folder, <paramref name="away"/> later.</summary>
    /// <param name="whileClosed">For changing the game's files between the two starts.</param>
    public void Restart(TimeSpan away = default, Action? whileClosed = null)
    {
        journal.Note($"restart after {away}");
        DateTime now = Time.UtcNow;
        Close();
        whileClosed?.Invoke();
        Start(now + away);
    }

    /// <summary>Runs steps that are meant to log errors or miss assets, and answers those in place of failing.</summary>
    public IReadOnlyList<string> ExpectFaults(Action steps)
    {
        FailOnFaults();
        expectsFaults = true;
        try
        {
            steps();
            return TakeFaults();
        }
        finally
        {
            expectsFaults = false;
        }
    }

    /// <summary>A failure to throw, which tells the seed, the last inputs and the scene tree, and leaves a picture.</summary>
    public PlayFailure Failure(string reason) => PlayFailure.Of(reason, Options, journal, isRunning);

    public void Dispose()
    {
        try
        {
            Close();
        }
        finally
        {
            if (Options.DataFolder is null)
                TempFolder.Delete(DataFolder);
        }
    }

    private void Start(DateTime utc)
    {
        App = HarborbiteGame.Create(new AppOptions
        {
            DataFolder = DataFolder,
            ContentFolder = Options.ContentFolder,
            WarmAssets = Options.Warm?.Assets,
            KeepsFiles = Options.KeepsFiles,
            Seed = Options.Seed + starts,
            StartUtc = utc,
            Zone = zone,
            SecondsOn = Options.Circumstances.SecondsOn,
            IsDeveloper = Options.IsDeveloper,
            SystemLanguage = Options.SystemLanguage,
            ComponentAssemblies = Options.ComponentAssemblies,
            OpenAddress = NoteAddress,
        });
        starts++;
        isRunning = true;

        // No other program holds the files of a driven game: what is refused stays refused, and waiting would only take real time.
        Session.Get<Disk>().Sleep = _ => { };
        Log.Written += NoteLog;
        Assets.Missed += entry => faults.Add($"The asset \"{entry}\" is missing.");
        LanguageManager.Instance.TextMissed += key => MissingTexts.Add(key);
        Hearing.Attach();
        LocalServices.Install();
        BeginnerGuideManager.IsSwitchedOff = !Options.Tutorial;
        Options.Prepare?.Invoke();
        Options.Begin();
    }

    private void Close()
    {
        App.Dispose();
        isRunning = false;
        FailOnFaults();
    }

    private bool NoteAddress(string address)
    {
        OpenedAddresses.Add(address);
        return true;
    }

    private void NoteLog(LogLevel level, string message)
    {
        if (level == LogLevel.Error)
            faults.Add(message);
        else if (level == LogLevel.Warning)
            Warnings.Add(message);
    }

    private void FailOnFaults()
    {
        if (faults.Count == 0 || expectsFaults)
            return;
        PlayFailure failure = Failure(string.Join('\n', faults.Distinct()));
        faults.Clear();
        throw failure;
    }

    private string[] TakeFaults()
    {
        string[] taken = [.. faults];
        faults.Clear();
        return taken;
    }
}
