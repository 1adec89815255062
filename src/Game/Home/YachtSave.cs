using Harborbite.Items;
using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Home;

/// <summary>
/// The yacht's stage gifts, what videos are watched for, and the decorations bought in this run that are still marked as new.
/// </summary>
public static class YachtSave
{
    private const int MaxVideoTasks = 5;
    private const int VideoTaskGold = 150;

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

        public static int GetSkinVideos(int item, int skin) => SaveDataRef?.Owed.SkinVideos.GetValueOrDefault($"{item}-{skin}") ?? 0;

        /// <summary>Notes the videos that were watched towards a skin; 0 forgets them.</summary>
        public static void SetSkinVideos(int item, int skin, int watched) => ChangeAndSave(SaveDataRef?.Owed.SkinVideos, videos =>
        {
            if (watched > 0)
                videos[$"{item}-{skin}"] = watched;
            else
                videos.Remove($"{item}-{skin}");
        });

        /// <summary>Counts a finished home task; every second one or so brings an advertisement task, five times in all.</summary>
        public static void CompleteMainTask(int TaskID)
        {
            if (SaveDataRef?.AdsTask is not { } task)
                return;
            task.TotalComplMTCount++;
            if (task.Count >= MaxVideoTasks || task.IsShow != 0)
                return;
            task.ActionByTask = TaskID;
            task.IsShow = Rng.Range(0, 2) == 0 ? 1 : 0;
        }

        public static bool isHaveAdsTask() => SaveDataRef is { AdsTask.IsShow: > 0 };

        /// <summary>Pays for the advertisement task on offer; false when there is none.</summary>
        public static bool CompleteAdsTask(IRewardShow? show = null)
        {
            if (SaveDataRef is not { AdsTask: { IsShow: > 0 } task })
                return false;
            task.Count++;
            task.IsShow = 0;
            Wallet.Pay([new(Reward.YachtGold, VideoTaskGold)], show);
            return true;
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
