/*
 * Checks that a damaged save neither costs more progress than it must nor passes unnoticed. Run
 * writes the files and starts the game on them; CheckStart compares where the progress came from
 * with what the player is told, and PlayAndCheck changes balances and looks at their limits. The
 * folder is examined only after that game is disposed, and a second start must then find what was
 * played. PlayerRuntimeData is static, so its values belong to whichever game was started last.
 * The first broken rule ends the trial as a fault, while an exception from the game passes through
 * to the caller.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>Starts on a damaged save, beside a backup that is valid, damaged or missing; plays a little, and starts once more.</summary>
public static class DamageTrial
{
    /// <summary>
    /// The valid save must hold the progress of FinishedPlayer.Record, because CheckStart compares
    /// what was loaded with that.
    /// </summary>
    public static TrialResult Run(byte[] validSave, SaveFolder folder, Random random)
    {
        var isNonsense = random.Next(3) == 0;
        var save = isNonsense ? Damage.FillWithNonsense(validSave, random) : Damage.Break(validSave, random);
        // The valid case hands on the same array and Break returns another, so comparing
        // references below tells a valid backup from a damaged one.
        var backup = random.Next(3) switch
        {
            0 => validSave,
            1 => Damage.Break(validSave, random),
            _ => null,
        };
        folder.Clear();
        File.WriteAllBytes(folder.SavePath, save);
        if (backup is not null)
            File.WriteAllBytes(folder.BackupPath, backup);

        SaveOrigin origin;
        int diamonds;
        using (var game = folder.Start())
        {
            origin = PlayerRuntimeData.ProgressOrigin;
            // The start is checked first, since playing changes the progress that it compares. If
            // it finds a fault, nothing is played.
            string? fault = CheckStart(origin, isNonsense, hasValidBackup: backup == validSave) ?? PlayAndCheck(game);
            if (fault is not null)
                return TrialResult.Fault(fault);
            diamonds = PlayerRuntimeData.PlayerDiamons();
        }

        // A save that was read may be written over, but one that was given up must still lie
        // aside, byte for byte. This is looked at before the second start can touch the folder.
        if (origin != SaveOrigin.SaveFile && !IsKept(save, folder))
            return TrialResult.Fault("the damaged save was overwritten");
        // After a new beginning the backup was of no use either, so the same holds for it. A valid
        // one has already been reported by CheckStart.
        if (origin == SaveOrigin.NewAfterDamage && backup is not null && !IsKept(backup, folder))
            return TrialResult.Fault("the damaged backup was overwritten");

        using var again = folder.Start();
        // Whatever the first start fell back on, this one must read the ordinary save, with the
        // diamonds counted after play.
        if (PlayerRuntimeData.ProgressOrigin != SaveOrigin.SaveFile || PlayerRuntimeData.PlayerDiamons() != diamonds)
            return TrialResult.Fault("what was played after the damage was lost");
        return new TrialResult(origin switch
        {
            SaveOrigin.SaveFile => "read and repaired",
            SaveOrigin.Backup => "from the backup",
            _ => "begun anew",
        });
    }

    private static string? CheckStart(SaveOrigin origin, bool isNonsense, bool hasValidBackup)
    {
        var due = origin switch
        {
            SaveOrigin.SaveFile => null,
            SaveOrigin.Backup => SaveNotice.RestoredFromBackup,
            _ => SaveNotice.SetAside,
        };
        if (PlayerRuntimeData.TakeSaveNotice() != due)
            return $"the player was not told that the progress came from: {origin}";
        // With progress begun anew there is nothing to compare; the only question is whether a
        // good backup was passed over.
        if (due == SaveNotice.SetAside)
            return hasValidBackup ? "a valid backup was not used" : null;
        // Nonsense was enciphered properly and may load with altered values, so it cannot equal
        // the finished player's progress.
        if (isNonsense && origin == SaveOrigin.SaveFile)
            return null;

        // Reached by a backup, or by a broken file that loaded all the same, for instance when a
        // flipped bit hit nothing that matters. Record needs the tables, which the running game
        // has loaded.
        var isIntact = Progress(PlayerRuntimeData.SaveDataRef!).SequenceEqual(Progress(FinishedPlayer.Record()));
        return isIntact ? null : "a damaged file passed for a valid one";
    }

    /// <summary>Not the whole record: the managers add today's tasks and the like as they load, and the day's points begin anew.</summary>
    private static byte[] Progress(TmSaveData.TableItem record) => SaveJson.Write(new()
    {
        LocalName = record.LocalName,
        PlayerWorldInfos = record.PlayerWorldInfos,
        PropInfos = new() { PropInfoNodes = [.. record.PropInfos.PropInfoNodes.Where(item => item.ID != (int)EProp.EP_PropDailyTask)] },
    });

    private static string? PlayAndCheck(GameDriver game)
    {
        PlayerRuntimeData.InitLiveTime();
        PlayerRuntimeData.PlayerEnergy(-1);
        // If a balance of 5 were added to this without a check, it would wrap to -2147483644,
        // which the range below catches.
        PlayerRuntimeData.PlayerGolds(int.MaxValue);
        PlayerRuntimeData.PlayerDiamons(7);
        PlayerRuntimeData.PlayerKeys(1);
        PlayerRuntimeData.UnlockNewWatchMaxLevels();
        PlayerRuntimeData.PlayerLevelInfo(1, (int)ELevelStatus.LS_Passed1);
        PlayerRuntimeData.GetMaxCanSelectLevelID();
        PlayerRuntimeData.MakeShopInfoIfNull(1);
        PlayerRuntimeData.PlayerUpgradeDevice(1, 1);
        PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: true);
        game.Frames(2);
        PlayerRuntimeData.FixedTick();

        // Called without an amount, these methods return the balance. Nonsense from the file has
        // to be back between 0 and the maximum by now.
        int[] balances =
        [
            PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.PlayerDiamons(), PlayerRuntimeData.PlayerTickets(),
            PlayerRuntimeData.YachtGolds(), PlayerRuntimeData.PlayerKeys(), PlayerRuntimeData.PlayerEnergy(),
            PlayerRuntimeData.PlayerLeftTickets(),
        ];
        return balances.All(amount => amount is >= 0 and <= Common.PlayerMaxAssets) ? null : $"balances: {string.Join(' ', balances)}";
    }

    /// <summary>
    /// Searches by content, since the name tells only that a file was set aside, not which one it
    /// was.
    /// </summary>
    private static bool IsKept(byte[] content, SaveFolder folder) =>
        Directory.GetFiles(folder.Location, $"*{SafeFile.DamagedSuffix}*").Any(path => File.ReadAllBytes(path).SequenceEqual(content));
}
