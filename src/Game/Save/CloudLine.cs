using System.Security.Cryptography;
using System.Text.Json;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>
/// Which save has grown out of which. The copies that one start of the game sends follow each other, and a save has all that was in the
/// last one it knew. What it has beyond that would be lost with it.
/// </summary>
public static class CloudLine
{
    private const int PrintLength = 16;

    extension(PlayerRuntimeData)
    {
        /// <summary>What the player has, in short, if it is not what the copy last exchanged with the cloud had; else null.</summary>
        public static string? UnsentFingerprint
        {
            get
            {
                if (SaveDataRef is not { } local)
                    return null;
                string print = FingerprintOf(local);
                return print != local.Cloud.Print ? print : null;
            }
        }

        /// <summary>Whether the cloud copy may take the save's place unasked: it has grown out of it, or that has no progress.</summary>
        public static bool HasServerDataGrownOutOfLocal
        {
            get
            {
                if (SaveDataRef is not { } local || ServerData is not { } copy)
                    return false;
                if (!HasAchieved(local))
                    return true;
                return PlayerRuntimeData.UnsentFingerprint is null && copy.Cloud.HasGrownOutOf(local.Cloud);
            }
        }

        /// <summary>Remembers the copy last exchanged with the cloud.</summary>
        /// <param name="print">What the player has in it.</param>
        public static void SetCloudCopy(string? stamp, string print)
        {
            SaveDataRef?.Cloud.Print = print;
            PlayerRuntimeData.SetLocalSaveTimeStamp(stamp);
        }

        /// <summary>
        /// The player goes on with his save in place of this cloud copy, which counts as seen and is kept aside. A new line begins.
        /// </summary>
        public static void OverruleCloudCopy(TmSaveData.TableItem copy)
        {
            TmSaveFile.KeepAsReplaced(new TmSaveData { SaveDataItem = copy });
            SaveDataRef?.Cloud = new();
            PlayerRuntimeData.SetLocalSaveTimeStamp(copy.SaveTimeStamp);
        }
    }

    /// <summary>
    /// Tells in short what the player has. Whatever is won or bought, now or in a later version, fills a purse or empties one, or leaves
    /// its mark: so nothing else has to be listed.
    /// </summary>
    internal static string FingerprintOf(TmSaveData.TableItem record)
    {
        var holdings = new
        {
            record.PlayerDiamons,
            record.PlayerTickets,
            record.YachtGolds,
            Items = record.PropInfos.PropInfoNodes.Where(item => item.Count > 0).Select(item => new[] { item.ID, item.Count }),
            Cities = record.PlayerWorldInfos.Worlds.Select(city => new { city.Golds, city.Levels, city.Shops }),
            record.GrantedTransactions,
            record.TakenGifts,
            record.PaidMarks,
        };
        return Convert.ToHexStringLower(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(holdings)))[..PrintLength];
    }
}
