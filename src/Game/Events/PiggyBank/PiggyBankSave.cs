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
        /// <summary>Begins the bank that closes then, or goes on with it.</summary>
        public static void CreatePiggyBankData(double endTimeTicks) => ChangeAndSave(SaveDataRef, record =>
        {
            TmSaveData.PiggyBankData? leaving = record.PiggyBankData is { stock: > 0 } filled ? filled : null;
            TmSaveData.PiggyBankData? coming = record.Aside.PiggyBanks.Exchange(leaving, bank => bank.close == endTimeTicks);
            record.PiggyBankData = coming ?? new() { close = endTimeTicks };
        });

        public static double GetPiggyBankClose() => PiggyBank?.close ?? -1;

        public static void SetPiggyBankClose(double value) => ChangeAndSave(PiggyBank, bank => bank.close = value);

        public static int GetPiggyBankStock() => PiggyBank?.stock ?? -1;

        /// <summary>Notes what the product pays, whatever the bank holds by then.</summary>
        public static void OrderPiggyBank(string product) => ChangeAndSave(PiggyBank, bank =>
        {
            bank.ordered = bank.stock;
            SaveDataRef!.Owed.PiggyBanks[product] = bank.ordered;
        });

        /// <summary>
        /// Takes what the product was to pay out of the bank for which it was ordered, also if another has taken that one's place. The note
        /// stays, as the store may hand the purchase to another device's progress once more. The caller saves.
        /// </summary>
        public static int TakeOrderedPiggyBank(string product)
        {
            if (SaveDataRef is not { } record)
                return 0;
            TmSaveData.PiggyBankData bank = record.PiggyBankData ?? new();

            if (!record.Owed.PiggyBanks.TryGetValue(product, out int diamonds))
            {
                // Earlier versions noted no order.
                bank.ordered = bank.stock;
                diamonds = bank.stock;
            }
            if (bank.ordered == 0)
                bank = record.Aside.PiggyBanks.FindLast(other => other.ordered == diamonds) ?? bank;
            bank.stock -= Math.Min(bank.ordered, diamonds);
            bank.ordered = 0;
            return diamonds;
        }

        public static void SetPiggyBankStock(int value) => ChangeAndSave(PiggyBank, bank => bank.stock = ClampBalance(value));
    }
}
