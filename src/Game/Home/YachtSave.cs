using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Home;

/// <summary>The yacht's stage gifts, and the decorations bought in this run that are still marked as new.</summary>
public static class YachtSave
{
    private static NewDecorations Decorations => Session.Get<NewDecorations>();

    extension(PlayerRuntimeData)
    {
        public static List<int>? GetReceivedYachtGiftIDs() => SaveDataRef?.ReceivedYachtGiftIDs;

        public static void SetNewlyPurchasedYachtDecoItemID(int index, int skinId, int itemId)
        {
            Decorations.Last = new YachtDecoItem(index, skinId, itemId);
            Decorations.Marked.Add(itemId);
        }

        public static YachtDecoItem? GetLastNewlyPurchasedYachtDecoItem() => Decorations.Last;

        public static bool CheckIsNewUnLockYachtDeco(int itemID) => Decorations.Marked.Contains(itemID);

        public static void RemoveNewUnLockYachtDeco(int itemID) => Decorations.Marked.Remove(itemID);

        public static void RemoveLastNewUnLockYachtDeco()
        {
            if (Decorations.Last is { } last)
                RemoveNewUnLockYachtDeco(last.itemID);
        }

        /// <summary>Takes the mark from the last decoration bought, and forgets it.</summary>
        public static void ResetNewlyPurchasedYachtDecoItemID()
        {
            RemoveLastNewUnLockYachtDeco();
            Decorations.Last = null;
        }
    }

    /// <summary>A decoration that was just bought.</summary>
    public sealed record YachtDecoItem(int yachtDecoIndex, int skinID, int itemID);

    private sealed class NewDecorations
    {
        public readonly HashSet<int> Marked = [];
        public YachtDecoItem? Last;
    }
}
