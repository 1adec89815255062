using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.GoldenHat;

/// <summary>What the save keeps of the golden hat, so that its boxes are there on another computer too.</summary>
public static class GoldenHatSave
{
    extension(PlayerRuntimeData)
    {
        public static int GoldenHatFirstWins(int run) =>
            SaveDataRef?.GoldenHatPlayerData is { } hat && hat.eventId == run ? hat.firstWinCount : 0;

        public static void SetGoldenHatFirstWins(int run, int wins) =>
            ChangeAndSave(SaveDataRef, record => record.GoldenHatPlayerData = new() { eventId = run, firstWinCount = wins });
    }
}
