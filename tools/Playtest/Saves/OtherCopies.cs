using System.Text;
using Harborbite.Core.CommonDefine;
using Harborbite.Online.Account;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Saves;

/// <summary>
/// What there is of the player's progress outside his folder: backups of his own, another computer's saves, and the cloud's copies. Each
/// progress is known by its latest step, whose number the yacht's gold tells.
/// </summary>
internal sealed class OtherCopies(Random chance)
{
    private readonly Dictionary<int, int> origins = [];
    private readonly List<byte[]> saves = [];
    private readonly List<byte[]> copies = [];

    /// <summary>A new step of a player who has come as far as another.</summary>
    public int AddStep(int step)
    {
        origins[origins.Count + 1] = step;
        return origins.Count;
    }

    /// <summary>Whether all that was done up to one step is in the progress with another.</summary>
    public bool IsWithin(int earlier, int step)
    {
        while (step > earlier)
            step = origins[step];
        return step == earlier;
    }

    /// <summary>The player, or a program, keeps a copy of the save and of the cloud's copy.</summary>
    public void KeepCopies(string folder)
    {
        if (StepIn(folder) > 0)
            saves.Add(File.ReadAllBytes(SaveIn(folder)));
        if (CloudFileIn(folder) is { } copy)
            copies.Add(File.ReadAllBytes(copy));
    }

    /// <summary>The latest step in the save itself, whatever lies beside it; 0 without one.</summary>
    public static int StepIn(string folder) =>
        File.Exists(SaveIn(folder)) ? TmSaveFile.Parse(File.ReadAllBytes(SaveIn(folder)))?.YachtGolds ?? 0 : 0;

    /// <summary>
    /// Puts another save in the place of the folder's: a backup, or what another computer has made of it. Answers its step.
    /// </summary>
    public int? TryReplaceSave(string folder)
    {
        if (saves is [])
            return null;
        TmSaveData.TableItem save = TmSaveFile.Parse(saves[chance.Next(saves.Count)])!;
        if (chance.Next(2) == 0)
            PlayOn(save);
        if (save.YachtGolds == StepIn(folder))
            return null;

        // In one step, as programs do that synchronise folders.
        string coming = SaveIn(folder) + ".coming";
        File.WriteAllBytes(coming, FinishedPlayer.FileOf(save));
        File.Move(coming, SaveIn(folder), overwrite: true);
        return save.YachtGolds;
    }

    /// <summary>An older copy comes back to the cloud, or another computer sends a newer one. Answers its step.</summary>
    public int? TryReplaceCloudCopy(string folder)
    {
        if (copies is [] || CloudFileIn(folder) is not { } file)
            return null;
        bool isNewer = chance.Next(2) == 0;
        TmSaveData.TableItem copy = SaveJson.Read(Encoding.UTF8.GetString(isNewer ? copies[^1] : copies[chance.Next(copies.Count)]));
        if (isNewer)
        {
            PlayOn(copy);
            copy.SaveTimeStamp += "1";
            copy.Cloud.Add(copy.SaveTimeStamp);
        }
        File.WriteAllBytes(file, SaveJson.Write(copy));
        return copy.YachtGolds;
    }

    private static string SaveIn(string folder) => Path.Combine(folder, Common.PlayerSaveFileName);

    private static string? CloudFileIn(string folder) =>
        Directory.GetFiles(folder, $"{CloudCopy.FileName}.json", SearchOption.AllDirectories).FirstOrDefault();

    private void PlayOn(TmSaveData.TableItem save)
    {
        save.YachtGolds = AddStep(save.YachtGolds);
        save.PlayerDiamons++;
    }
}
