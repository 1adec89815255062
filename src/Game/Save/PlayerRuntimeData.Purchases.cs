namespace Harborbite.Save;

// The store's transactions whose goods are in the record, so that one which the store hands over again is not granted again.
public static partial class PlayerRuntimeData
{
    private const int RememberedTransactions = 100;

    public static bool IsTransactionGranted(string id) => SaveDataRef?.GrantedTransactions?.Contains(id) ?? false;

    public static void SetTransactionGranted(string id) =>
        ChangeAndSave(SaveDataRef, record =>
            record.GrantedTransactions = [.. (record.GrantedTransactions ?? []).Append(id).TakeLast(RememberedTransactions)]);
}
