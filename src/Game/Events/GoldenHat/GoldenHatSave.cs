/*
 * Stores the first-try wins per run of the event. The current record holds one run and a list set
 * aside holds others; reading searches both without moving anything, while writing first makes the
 * wanted run current.
 */
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.GoldenHat;

/// <summary>What the save keeps of the golden hat, so that its boxes are there on another computer too.</summary>
public static class GoldenHatSave
{
    extension(PlayerRuntimeData)
    {
        public static int GoldenHatFirstWins(int run)
        {
            if (SaveDataRef is not { } record)
                return 0;
            TmSaveData.GoldenHatPlayerData? data = record.GoldenHatPlayerData;
            // A missing record also differs from the run, so the search goes on among those set
            // aside.
            if (data?.eventId != run)
                data = record.Aside.GoldenHats.Find(aside => aside.eventId == run);
            return data?.firstWinCount ?? 0;
        }

        public static void SetGoldenHatFirstWins(int run, int wins) => ChangeAndSave(SaveDataRef, record =>
        {
            if (record.GoldenHatPlayerData?.eventId != run)
            {
                // Trades the current record for the wanted run's, so neither count is lost.
                TmSaveData.GoldenHatPlayerData? coming =
                    record.Aside.GoldenHats.Exchange(record.GoldenHatPlayerData, hat => hat.eventId == run);
                record.GoldenHatPlayerData = coming ?? new() { eventId = run };
            }
            record.GoldenHatPlayerData.firstWinCount = wins;
        });
    }
}
