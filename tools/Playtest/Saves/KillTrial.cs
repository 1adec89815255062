using Harborbite.Engine.Storage;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>Kills a real process that saves as fast as it can, and looks whether all that it reported as written is there.</summary>
public static class KillTrial
{
    public const string VictimOption = "--victim";
    public const string HeldOption = "--held";

    private const int MaxLifeMilliseconds = 40;

    /// <summary>So that a victim whose killer has gone does not run for ever.</summary>
    private const int MaxRounds = 5000;

    public static TrialResult Run(byte[] validSave, SaveFolder folder, Random random)
    {
        if (Directory.GetFiles(folder.Location).Length == 0)
            File.WriteAllBytes(folder.SavePath, validSave);
        bool isHeld = random.Next(2) == 0;
        if (RunAndKill(folder, isHeld, random) is not { } reported)
            return TrialResult.Fault("the victim ended before it had saved");
        var wasWriting = Directory.GetFiles(folder.Location, $"*{SafeFile.DraftSuffix}*").Length > 0;

        using var game = folder.Start();
        var diamonds = PlayerRuntimeData.PlayerDiamons();
        if (PlayerRuntimeData.ProgressOrigin != SaveOrigin.SaveFile)
            return TrialResult.Fault($"the save did not load; the progress came from: {PlayerRuntimeData.ProgressOrigin}");
        if (diamonds < reported || PlayerRuntimeData.PlayerGetTotalStars() != FinishedPlayer.Stars)
            return TrialResult.Fault($"{reported} diamonds were reported as written; {diamonds} are there, or stars are missing");
        if (diamonds != PlayerRuntimeData.YachtGolds())
            return TrialResult.Fault("only a part of one frame's changes was written");
        if (isHeld)
            return new TrialResult("while another program held the save");
        return new TrialResult(wasWriting ? "in the middle of a write" : "around one");
    }

    /// <summary>Earns diamonds and yacht gold alike, and prints the amount whenever the game says that it is on the disk.</summary>
    /// <param name="isHeld">Whether another program holds the save all the while.</param>
    public static void PlayVictim(string folder, bool isHeld, TextWriter output)
    {
        using var game = new GameDriver(new DriverOptions { DataFolder = folder, Begin = () => PlayerRuntimeData.Load() });
        if (isHeld)
            Session.Get<Disk>().Touching = path => throw new IOException(path);
        for (var round = 0; round < MaxRounds; round++)
        {
            // Up to three frames in a row, so that saves also pile up behind the disk.
            for (var frame = 0; frame <= round % 3; frame++)
            {
                PlayerRuntimeData.PlayerDiamons(1);
                PlayerRuntimeData.YachtGolds(1);
                game.Frames();
            }
            if (round % 2 == 0)
                PlayerRuntimeData.SaveNow();
            while (PlayerRuntimeData.IsSavePending)
                Thread.Sleep(1);
            if (!PlayerRuntimeData.IsSaveFailing)
                output.WriteLine(PlayerRuntimeData.PlayerDiamons());
        }
    }

    private static int? RunAndKill(SaveFolder folder, bool isHeld, Random random)
    {
        string[] held = isHeld ? [HeldOption] : [];
        using var victim = OwnProcess.Start(["saves", VictimOption, folder.Location, .. held]);

        var reports = victim.StandardOutput.ReadLine();
        Thread.Sleep(random.Next(MaxLifeMilliseconds));
        victim.Kill();
        reports += '\n' + victim.StandardOutput.ReadToEnd();
        victim.WaitForExit();
        return reports.Split('\n').Max(line => int.TryParse(line, out var amount) ? amount : (int?)null);
    }
}
