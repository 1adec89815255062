using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.PiggyBank;

/// <summary>What the save keeps of the piggy bank. Its end is in whole seconds since the year 1.</summary>
public static class PiggyBankSave
{
    private static TmSaveData.PiggyBankData? PiggyBank => SaveDataRef?.PiggyBankData;

    extension(PlayerRuntimeData)
    {
        public static void CreatePiggyBankData(double endTimeTicks) =>
            ChangeAndSave(SaveDataRef, record => record.PiggyBankData = new() { close = endTimeTicks });

        public static double GetPiggyBankClose() => PiggyBank?.close ?? -1;

        public static void SetPiggyBankClose(double value) => ChangeAndSave(PiggyBank, bank => bank.close = value);

        public static int GetPiggyBankStock() => PiggyBank?.stock ?? -1;

        public static void SetPiggyBankStock(int value) => ChangeAndSave(PiggyBank, bank => bank.stock = Balance(value));
    }
}
