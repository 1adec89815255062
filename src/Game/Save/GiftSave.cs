using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>Gifts that were sent to the player, and the hearts exchanged with friends and with the heroine Ruz, once a day each.</summary>
public static class GiftSave
{
    /// <summary>The heroine's id among the friends.</summary>
    public const string contRuzID = "00000000";

    /// <summary>Begins the id of a heart among the gifts; that of its friend follows.</summary>
    private const string HeartMark = "heart/";

    private const int RuzGiftNotAsked = 0;
    private const int RuzGiftTaken = 1;
    private const int RuzGiftWaiting = 2;

    extension(PlayerRuntimeData)
    {
        public static bool IsGiftTaken(string? id) => id is not null && SaveDataRef?.TakenGifts?.Contains(id) == true;

        /// <summary>Notes that the gift was granted, in the save that pays it.</summary>
        public static void SetGiftTaken(string? id)
        {
            if (id is not null && !IsGiftTaken(id))
                ChangeAndSave(SaveDataRef, record => record.TakenGifts = Remember(record.TakenGifts, id));
        }

        /// <summary>A friend's heart was collected, and his letter still lies in the mailbox.</summary>
        public static bool IsHeartTaken(string friend) => IsGiftTaken(HeartMark + friend);

        /// <inheritdoc cref="ReceivedSave.IsKept"/>
        public static bool IsHeartKept(string friend) => PlayerRuntimeData.IsKept(HeartMark + friend);

        /// <inheritdoc cref="SetGiftTaken"/>
        public static void SetHeartTaken(string friend) => SetGiftTaken(HeartMark + friend);

        /// <summary>Forgets the hearts whose letter is gone: the next one of that friend is a new one.</summary>
        public static void KeepHeartsTaken(IReadOnlyList<string> letters)
        {
            if (SaveDataRef?.TakenGifts is not { } taken)
                return;
            int forgotten = taken.RemoveAll(id => id.StartsWith(HeartMark) && !letters.Contains(id[HeartMark.Length..]));
            if (forgotten > 0)
                PlayerRuntimeData.Save();
        }

        public static bool CanSentGift(string fb) => SaveDataRef is { } record && !HappenedToday(record.FriendGifts, fb);

        public static void SetGiftSentDate(string fb, string Date) => ChangeAndSave(SaveDataRef, record =>
        {
            record.FriendGifts ??= [];
            record.FriendGifts[fb] = Date;
        });

        public static bool CanRequestFromFriend(string Id) => SaveDataRef is { } record && !HappenedToday(record.RequestFriend, Id);

        public static void SetRequestFriendGift(string Id, string Date) => ChangeAndSave(SaveDataRef, record =>
        {
            record.RequestFriend ??= [];
            record.RequestFriend[Id] = Date;
        });

        /// <summary>Whether a stored time is of today.</summary>
        public static bool IsInSameDay(string? SaveDate) =>
            SaveDates.Parse(SaveDate) is { } time && PlayerDay.Of(time - Global.GetTimeZoneOffset()) == PlayerDay.Today;

        public static bool IsCanRequestFromRuz() =>
            SaveDataRef is { ruzInfo.SendHeartToPlayer: RuzGiftNotAsked or RuzGiftTaken } && CanRequestFromFriend(contRuzID);

        public static void RequestGiftFromRuz()
        {
            SaveDataRef?.ruzInfo.SendHeartToPlayer = RuzGiftWaiting;
            SetRequestFriendGift(contRuzID, NowText);
        }

        public static bool IsCanGetGiftFromRuz() => SaveDataRef is { ruzInfo.SendHeartToPlayer: RuzGiftWaiting };

        /// <summary>The heroine can be asked again.</summary>
        public static void ResetRuzInfo()
        {
            SaveDataRef?.ruzInfo.SendHeartToPlayer = RuzGiftNotAsked;
            PlayerRuntimeData.Save();
        }

        /// <summary>Records that the heroine's heart was taken; the caller adds it.</summary>
        public static void GetGiftFromRuz() => ChangeAndSave(SaveDataRef, record => record.ruzInfo.SendHeartToPlayer = RuzGiftTaken);
    }

    private static bool HappenedToday(Dictionary<string, string>? dates, string friend) => IsInSameDay(dates?.GetValueOrDefault(friend));
}
