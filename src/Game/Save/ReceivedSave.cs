using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>
/// What has come into the save from outside: purchases and gifts, by their ids. Its sender may forget it once the cloud's copy has it too.
/// Then the player has it whichever of the two he goes on with; before, the sender gives it again to the one that lacks it.
/// </summary>
public static class ReceivedSave
{
    private static CloudState Cloud => Session.Get<CloudState>();

    extension(PlayerRuntimeData)
    {
        /// <summary>Raised whenever the game has heard what the cloud's copy has, or has sent it a new one.</summary>
        public static Signal CloudCopyKnown => Cloud.Known;

        /// <summary>Whether both the save and the cloud's copy have it.</summary>
        public static bool IsKept(string id) => Cloud.Received.Contains(id) && ReceivedBy(SaveDataRef).Contains(id);

        public static void NoteCloudCopy(IEnumerable<string> received)
        {
            Cloud.Received = [.. received];
            Cloud.Known.Raise();
        }

        public static IReadOnlyList<string> ReceivedBy(TmSaveData.TableItem? record) =>
            [.. record?.TakenGifts ?? [], .. record?.GrantedTransactions ?? []];
    }

    private sealed class CloudState
    {
        public readonly Signal Known = new();
        public HashSet<string> Received = [];
    }
}
