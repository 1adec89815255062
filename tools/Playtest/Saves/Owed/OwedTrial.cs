using System.Diagnostics;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>Kills a real process around the moment from which something is owed to the player, and looks whether he gets it once.</summary>
public static class OwedTrial
{
    public const string OwedOption = "--owed";
    public const string WritesOption = "--writes";

    /// <summary>About as many as there are from paying for something until everybody has heard of it.</summary>
    private const int MaxWrites = 6;

    /// <summary>The time for those, and for whatever else happens then.</summary>
    private const double MaxLifeSeconds = 3;

    /// <summary>In this time what comes by itself has come, and what was changed is on the disk.</summary>
    private const double SettleSeconds = 1.5;

    /// <summary>
    /// Consecutive numbers try everything that can be owed, and each of the writes after which the game can be killed. Every other round of
    /// them the player then goes on with the cloud's progress, and gets what was sent to him all the same.
    /// </summary>
    public static TrialResult Run(int number)
    {
        IReadOnlyList<IOwed> all = Discovery.All<IOwed>();
        IOwed owed = all[number % all.Count];
        int round = number / all.Count;
        int writes = round / 2 % MaxWrites + 1;
        bool takesCloud = owed.IsSent && round % 2 == 1;
        string progress = takesCloud ? " and replaced by the cloud's progress" : "";
        using var folder = new SaveFolder();
        string complaint = RunVictim(folder, owed, writes);
        if (complaint != "")
            return TrialResult.Fault($"{owed.Name} could not be earned: {complaint}");

        using GameDriver game = StartOn(folder.Location);
        for (int start = 1; start <= 2; start++)
        {
            game.WaitForTitle();
            if (takesCloud && start == 1)
                ContinueWithCloud(game);
            game.Seconds(SettleSeconds);
            owed.Take(game);
            if (owed.Had != owed.Due)
            {
                return TrialResult.Fault(
                    $"{owed.Name}, killed after {writes} writes{progress}: {owed.Had} in place of {owed.Due} at start {start}");
            }
            game.Restart();
        }
        return new TrialResult($"with {owed.Name}");
    }

    /// <summary>Earns something, and is killed once so many files have been written on the way to having it.</summary>
    public static void PlayVictim(string folder, string name, int writes)
    {
        IOwed owed = Discovery.All<IOwed>().Single(owed => owed.Name == name);
        using GameDriver game = StartOn(folder);
        game.WaitForTitle();
        owed.Approach(game);
        int writesLeft = writes;
        bool isEarning = false;
        List<string> state = [];
        game.PlayFrame = () =>
        {
            game.App.Step(GameDriver.FrameSeconds);

            // At the pace of a real game the disk keeps up, so that each write can be the last.
            Thread.Sleep(TimeSpan.FromSeconds(GameDriver.FrameSeconds));
            List<string> now = StateOf(folder);
            if (isEarning)
                writesLeft -= now.Except(state).Count();
            state = now;
            if (writesLeft <= 0)
                Process.GetCurrentProcess().Kill();
        };
        game.Seconds(SettleSeconds);
        PlayerRuntimeData.SaveNow();
        game.Frames();
        isEarning = true;
        owed.Earn(game);
        game.Seconds(MaxLifeSeconds);
        Process.GetCurrentProcess().Kill();
    }

    private static void ContinueWithCloud(GameDriver game)
    {
        PlayerRuntimeData.ServerData = SaveJson.Read(File.ReadAllText(game.CloudFile));
        PlayerRuntimeData.ReplaceServerDataToLocal();
        PurchaseManager.InitializePurchasing();
    }

    /// <summary>What the victim has to say: nothing, if it ran until it was killed.</summary>
    private static string RunVictim(SaveFolder folder, IOwed owed, int writes)
    {
        using Process victim = OwnProcess.Start(
            "saves", KillTrial.VictimOption, folder.Location, OwedOption, owed.Name, WritesOption, $"{writes}");
        string words = victim.StandardOutput.ReadToEnd();
        victim.WaitForExit();
        return words;
    }

    /// <summary>All files that the game will read again, with the time of their last write.</summary>
    private static List<string> StateOf(string folder) =>
    [
        .. new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
            .Where(file => file.Extension is not (".backup" or ".jsonl") && !file.Name.Contains(SafeFile.DraftSuffix))
            .Select(file => $"{file.FullName} {file.LastWriteTimeUtc.Ticks}"),
    ];

    private static GameDriver StartOn(string folder) => new(new DriverOptions { DataFolder = folder });
}
