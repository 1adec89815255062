using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.GoldenHat;

/// <summary>What the save keeps of the golden hat, so that its boxes are there on another computer too.</summary>
public static class GoldenHatSave
{
    extension(PlayerRuntimeData)
    {
        public static int GoldenHatFirstWins(int run) => SaveDataRef is not { } record ? 0
            : (record.GoldenHatPlayerData is { } hat && hat.eventId == run ? hat : record.Aside.GoldenHats.Find(hat => hat.eventId == run))
                ?.firstWinCount ?? 0;

        public static void SetGoldenHatFirstWins(int run, int wins) => ChangeAndSave(SaveDataRef, record =>
        {
            if (record.GoldenHatPlayerData?.eventId != run)
                record.GoldenHatPlayerData =
                    record.Aside.GoldenHats.Exchange(record.GoldenHatPlayerData, hat => hat.eventId == run) ?? new() { eventId = run };
            record.GoldenHatPlayerData.firstWinCount = wins;
        });
    }
}
