using System.Security.Cryptography;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Resources;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services;
using SkiaSharp;

namespace Harborbite.Desktop;

/// <summary>Puts game, window and sound device together, and plays frames until the game is closed.</summary>
internal sealed class GameHost(App app, GameWindow window, SoundDevice? sound = null)
{
    private const int DeviceIdLength = 32;

    private readonly EventPump events = new(app, window, sound);
    private readonly FramePacer pacer = new();
    private readonly PictureRate pictures = new(window);
    private readonly SceneMemory sceneMemory = new(app, window);
    private bool hasReturned;

    public static void Play(LaunchOptions options, LogFile log)
    {
        AppOptions appOptions = AppOptionsFor(options);
        Task rehearsal = HarborbiteGame.RehearseStart(appOptions);
        using var window = new GameWindow();

        // Closed after the game has saved: a device may hang.
        using var sound = new SoundDevice();

        // Heard until the game has saved: whoever asks twice must not lose what the disk has yet to take.
        using var interrupts = new Interrupts();
        using App app = HarborbiteGame.Create(appOptions);
        Log.Written += (level, message) =>
        {
            if (level > LogLevel.Info || options.Developer)
                log.Write(level, message);
        };
        RequireContent();

        bool hasSound = sound.TryOpen(Session.Get<Mixer>());
        string soundState = hasSound ? "sound on" : "no sound device";
        log.Write(LogLevel.Info, $"Started: drawing with {window.Surface.Description}; {soundState}.");
        _ = LogFailure(rehearsal, log);

        // Not before the second frame: the first picture would come late by it.
        app.Post(() => app.Post(() => PrepareInBackground(window, app, log)));
        LocalServices.Install();
        HarborbiteGame.Start();
        new GameHost(app, window, sound).Run();
        DataFolderLock.MarkClosing(options.DataFolder);

        var save = FileWriter.For(TmFileManager.SaveFilePath);
        app.Dispose();
        if (save.IsBusy || save.Failure is not null)
            throw DataFolderLock.NotWritable(options.DataFolder, "could not save your latest progress in");
    }

    /// <summary>Plays one frame of this length, and shows it if it is due.</summary>
    public void PlayFrame(double seconds)
    {
        Pump();
        Step(seconds);
    }

    private static void PrepareInBackground(GameWindow window, App app, LogFile log)
    {
        _ = LogFailure(WindowIcon.ShowOn(window, app), log);
        _ = LogFailure(HarborbiteGame.AvoidHitches(), log);
    }

    /// <summary>What only makes the game smoother may fail without ending it.</summary>
    private static async Task LogFailure(Task work, LogFile log)
    {
        try
        {
            await work;
        }
        catch (Exception exception)
        {
            log.Write(LogLevel.Error, exception.ToString());
        }
    }

    private static AppOptions AppOptionsFor(LaunchOptions options) => new()
    {
        DataFolder = options.DataFolder,
        IsDeveloper = options.Developer,
        Clock = new ComputerClock(),
        Seed = Random.Shared.Next(),
        NewDeviceId = RandomNumberGenerator.GetHexString(DeviceIdLength, lowercase: true),
        SystemLanguage = SystemServices.Language(),
        OpenAddress = SystemServices.OpenAddress,
    };

    private static void RequireContent()
    {
        if (!AssetsManager.IsPackageUsable())
            throw ProgramFiles.Missing;
    }

    private void Run()
    {
        using var held = new HeldWindow(PlayWhileHeld);
        window.Show();

        FullScreen.AwaitSettings();
        while (!app.WantsToQuit)
        {
            ReturnToFullScreen();
            PlayFrame(pacer.WaitForNextFrame(pictures.FramesPerSecond, window.RefreshRate));
            while (app.IsPaused && !app.WantsToQuit)
                Idle();
        }

        // Whatever the disk takes for the last save, the player has closed the game.
        window.Hide();
    }

    /// <summary>Under some window managers a window stays black and deaf that was in full screen before it was shown.</summary>
    private void ReturnToFullScreen()
    {
        if (hasReturned || FullScreen.WasOn is not { } wasOn)
            return;
        hasReturned = true;
        if (wasOn)
            window.ToggleFullScreen();
    }

    /// <summary>The clocks are set right before the game hears that it is back, or that it is being closed.</summary>
    private void Idle()
    {
        EventPump.Await();
        app.Sleep(pacer.Lap());
        Pump();
    }

    private void PlayWhileHeld()
    {
        pictures.Wake();
        Step(pacer.Lap());
    }

    private void Step(double seconds)
    {
        app.Step(seconds);
        window.AcceptText(Input.EditedArea?.Transform(window.ScreenToWindow));
        window.ShowHand(PointerDispatcher.ShowsHand);
        if (pictures.TryBeginPicture(seconds))
            Draw();
    }

    private void Pump()
    {
        if (events.Pump())
            pictures.Wake();
    }

    private void Draw()
    {
        SKSizeI size = window.SizeInPixels;
        if (window.Surface.Begin(size.Width, size.Height) is not { } canvas)
            return;
        int initialState = canvas.SaveCount;
        try
        {
            Renderer.Draw(canvas, size.Width, size.Height);
        }
        catch (Exception exception)
        {
            // One picture that cannot be drawn does not end the game.
            Log.Error(exception);
            canvas.RestoreToCount(initialState);
        }
        window.Surface.Present();
        sceneMemory.Clear();
    }
}
