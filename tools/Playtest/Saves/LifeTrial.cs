using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>
/// A random life of one data folder beside another program, with the player's answers to each dialog. Saves are brought from elsewhere, and
/// the cloud's copy changes. No start may begin anything but his latest progress, or what has grown out of it, without a word: he has gone
/// on without it, or is offered it. In the end he has all that was called saved, or finds it aside.
/// </summary>
public sealed class LifeTrial : IDisposable
{
    private const string ContinueButton = "FilesRefused/BG/GoOnBtn";
    private const string SettingsName = "settings.json";
    private const string StepSetting = "Step";
    private const double Forever = 1e6;
    private const int MaxStarts = 6;
    private const int MaxActions = 3;

    private static readonly double[] holds = [0, 0, 0.5, 5, 10, 20, 60, Forever];

    private readonly Random chance;
    private readonly OtherCopies otherCopies;
    private readonly WarmContent warm;
    private readonly OtherProgram program = new();
    private readonly DirectoryInfo home = Directory.CreateTempSubdirectory("harborbite-life-");

    /// <summary>The latest step of each progress that was called saved. The gold of the yacht is the number of the step.</summary>
    private readonly HashSet<int> saved = [];
    private readonly List<string> story = [];
    private string folder;

    /// <summary>The clock goes on from start to start: the cloud's copies are told apart by their times.</summary>
    private DateTime now = new DriverOptions().StartUtc;
    private int moves;
    private int latest, latestPlayed;
    private int? latestSetting;

    /// <summary>The player has gone on without a file in this start, or even without his save.</summary>
    private bool isWithoutFile, isWithoutSave;
    private bool hasGoneOn;
    private string? player;
    private string? fault;

    private LifeTrial(int seed, WarmContent warm)
    {
        chance = new Random(seed);
        otherCopies = new OtherCopies(chance);
        this.warm = warm;
        folder = home.CreateSubdirectory("0").FullName;
    }

    private bool AreSettingsHeld => Session.Get<StoredFiles>().IsLeftOut(Path.Combine(folder, SettingsName));

    public static TrialResult Run(int seed, WarmContent warm)
    {
        using var life = new LifeTrial(seed, warm);
        int startsLeft = life.chance.Next(2, MaxStarts + 1);
        while (startsLeft > 0 && life.fault is null)
        {
            life.Play(isLast: false);
            startsLeft--;
        }
        if (life.fault is null)
            life.Play(isLast: true);
        return life.fault is { } fault
            ? TrialResult.Fault($"{fault}: {string.Join(", ", life.story)}")
            : new TrialResult(life.hasGoneOn ? "in which the player went on without his save" : "without a question");
    }

    public void Dispose() => TempFolder.Delete(home.FullName);

    private void Play(bool isLast)
    {
        program.Seconds = isLast ? 0 : holds[chance.Next(holds.Length)];
        program.PassTime(isLast ? 2 * Forever : chance.Next(2) * chance.Next(100));
        if (!isLast && chance.Next(4) == 0)
            program.HoldAllFiles();
        story.Add($"a start with files held for {program.Seconds} s");
        now = now.AddMinutes(10);
        using var game = new GameDriver(new DriverOptions { DataFolder = folder, StartUtc = now, Prepare = program.Attach, Warm = warm });
        Enter(game);
        int due = latest;
        int played = PlayerRuntimeData.YachtGolds();
        bool isExpected = IsExpected(played);
        latest = played;
        story.Add($"step {played} played");
        CheckPlayerAndSettings();
        bool hasChosen = TryChooseSave(game);
        if (!isExpected && !hasChosen)
            fault ??= $"step {due} was saved, and the next start began with another without a word";
        if (isLast)
            CheckEnd();
        else if (fault is null)
            PlayOn(game);
    }

    /// <summary>Waits for the title, or goes on without what is held.</summary>
    private void Enter(GameDriver game)
    {
        isWithoutFile = false;
        isWithoutSave = false;
        double continuesAt = game.SecondsPlayed + chance.Next(2) * chance.Next(100);
        while (!game.CanTap(GameDriver.PlayButton) && !game.IsShown(Common.GameProgressReplaceDialog))
        {
            game.Frames();
            if (game.SecondsPlayed < continuesAt || !game.CanTap(ContinueButton))
                continue;

            // He knows only what he is told: that the save is held, or that merely another file is.
            string message = game.Text("FilesRefused/BG/DescriptionTxt");
            story.Add($"gone on after \"{message[..message.IndexOf(':')]}\"");
            game.Tap(ContinueButton);
            isWithoutFile = true;
            if (message.Contains(Common.PlayerSaveFileName))
            {
                isWithoutSave = true;
                hasGoneOn = true;
            }
        }
    }

    /// <summary>Whether the latest progress that was saved is played, or the player knows why not.</summary>
    private bool IsExpected(int played)
    {
        if (isWithoutSave || !saved.Contains(latest) || otherCopies.IsWithin(latest, played))
            return true;

        // As long as his save is held, he goes on with what he has played without it, and is not told again. Should another have come in
        // its place, he is offered that as soon as it and all that lies beside it can be read.
        return PlayerRuntimeData.IsPlayedMeanwhile && otherCopies.IsWithin(latestPlayed, played);
    }

    private void CheckPlayerAndSettings()
    {
        if (HostDevice.IsKnown)
        {
            player ??= HostDevice.Id;
            if (player != HostDevice.Id)
                fault ??= "the player has become another";
        }
        if (!AreSettingsHeld && !isWithoutFile && latestSetting is { } setting && StoredSettings.GetInt(StepSetting) != setting)
            fault ??= $"the setting {setting} has become {StoredSettings.GetInt(StepSetting)}";
    }

    /// <summary>Waits a little for a choice between two saves, keeps one of them, and answers whether there was one.</summary>
    private bool TryChooseSave(GameDriver game)
    {
        game.Seconds(2);
        if (!game.IsShown(Common.GameProgressReplaceDialog))
            return false;
        game.TapWhenReady(chance.Next(2) == 0 ? "serverBtn" : "localBtn");
        game.TapWhenReady("Warnning/ConfirmBtn");
        game.TapWhenReady("Notice/ConfirmBtn");
        game.WaitUntilGone(Common.GameProgressReplaceDialog);
        latest = PlayerRuntimeData.YachtGolds();
        story.Add($"step {latest} chosen");
        return true;
    }

    private void PlayOn(GameDriver game)
    {
        bool isCleaned = false;
        string[] unread = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        int earlier = latest;
        int actions = chance.Next(MaxActions + 1);
        for (int action = 0; action < actions; action++)
        {
            if (!isWithoutFile && chance.Next(12) == 0)
                BringSaveInPlay();
            Earn(game);
            if (chance.Next(6) == 0)
                isCleaned |= TryDeleteDrafts(unread);
        }

        // What a program has just taken away is written again, but not by a game that is killed.
        bool isKilled = !isCleaned && chance.Next(2) == 0;
        story.Add(isKilled ? "killed" : "closed");
        if (isKilled || (isWithoutFile && !AreSettingsHeld))
            latestSetting = null;
        else if (latest > earlier)
            latestSetting = latest;
        if (isKilled)
            folder = program.RunUndisturbed(CopyFolder);
        game.Dispose();
        ChangeFilesBetweenStarts();
    }

    private void ChangeFilesBetweenStarts()
    {
        otherCopies.KeepCopies(folder);
        latestPlayed = latest;
        if (chance.Next(6) == 0 && TryBringSave("between two starts") is { } brought)
            latest = brought;
        if (chance.Next(6) == 0 && otherCopies.TryReplaceCloudCopy(folder) is { } sent)
            story.Add($"step {sent} in the cloud");
    }

    /// <summary>
    /// At any time but the instant between the game's last look at the save and its replacement: what comes then becomes the backup at
    /// best, as no file system replaces a file only if it is still the same.
    /// </summary>
    private void BringSaveInPlay()
    {
        lock (Session.Get<Disk>().ReplaceLock)
            TryBringSave("while the game ran");
    }

    /// <summary>Whoever puts it there gives up what the save itself had, but nothing beside it.</summary>
    private int? TryBringSave(string when)
    {
        int given = OtherCopies.StepIn(folder);
        if (otherCopies.TryReplaceSave(folder) is not { } brought)
            return null;
        saved.Remove(given);
        saved.Add(brought);
        story.Add($"step {brought} brought {when} in place of {given}");
        return brought;
    }

    private void Earn(GameDriver game)
    {
        int step = otherCopies.AddStep(latest);
        StoredSettings.SetInt(StepSetting, step);
        PlayerRuntimeData.YachtGolds(step, IsInc: false);
        PlayerRuntimeData.PlayerDiamons(1);
        game.Frames();
        TmFileManager.Instance.SaveFile.Wait();
        game.Frames();
        if (PlayerRuntimeData.IsSaveFailing)
            fault ??= "a save was refused, though another program only held files";
        story.Add($"step {step}");
        saved.Remove(latest);
        latest = step;
        saved.Add(latest);
    }

    /// <summary>Takes away what looks like a left-over, as some programs do. The game can only help where it knows the content.</summary>
    private bool TryDeleteDrafts(string[] unread)
    {
        string[] drafts = [.. Directory.GetFiles(folder, $"*{SafeFile.DraftSuffix}*").Except(unread)];
        Array.ForEach(drafts, File.Delete);
        story.Add($"{drafts.Length} drafts taken away");
        return drafts.Length > 0;
    }

    /// <summary>
    /// What the disk has now is what the next start finds if the game is killed. It finds it elsewhere, with the dates that an archive, a
    /// stick or a copy gives, and perhaps with a file that was cut off.
    /// </summary>
    private string CopyFolder()
    {
        moves++;
        string target = home.CreateSubdirectory($"{moves}").FullName;
        int dates = chance.Next(3);

        // How many files there are is a matter of moments, and must not change the rest of the life.
        var files = new Random(chance.Next());
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(target, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
            if (dates > 0)
                File.SetLastWriteTimeUtc(copy, new DateTime(2027, 1, 1).AddSeconds(dates == 1 ? 0 : files.Next(100)));
        }
        string save = Path.Combine(target, Common.PlayerSaveFileName);
        string cutOff = $"{save}{SafeFile.DraftSuffix}{1000 + moves}-0123456789abcdef";
        if (files.Next(3) == 0 && File.Exists(save))
            File.WriteAllBytes(cutOff, File.ReadAllBytes(save)[..^files.Next(1, 100)]);
        return target;
    }

    /// <summary>A third save is offered after the choice between two, on the next map or at the next start.</summary>
    private void CheckEnd()
    {
        HashSet<int> found = [PlayerRuntimeData.YachtGolds()];
        found.UnionWith(StepsAside(TmSaveFile.ReplacedSuffix));
        found.UnionWith(StepsAside(SafeFile.MeanwhileSuffix));
        int lost = saved.FirstOrDefault(step => !found.Any(other => otherCopies.IsWithin(step, other)));
        if (lost > 0)
            fault ??= $"step {lost} was saved, and is neither played nor kept aside";
    }

    /// <summary>The steps of the progress that is kept beside the save.</summary>
    private IEnumerable<int> StepsAside(string kind)
    {
        TmFileManager.Instance.SaveFile.Wait();
        return Directory.GetFiles(folder, $"{Common.PlayerSaveFileName}{kind}*")
            .Select(aside => TmSaveFile.Parse(File.ReadAllBytes(aside))?.YachtGolds ?? 0);
    }
}
