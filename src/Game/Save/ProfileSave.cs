using Harborbite.Online;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The profile, the settings, the calendars and what the player has already been shown.</summary>
public static class ProfileSave
{
    /// <summary>The name of a player who has not chosen one.</summary>
    public const string PlaceholderName = ";hb;";

    /// <summary>The name that a login gives a player it knows nothing about.</summary>
    public const string AnonymousName = "Robot";

    extension(PlayerRuntimeData)
    {
        public static string? FirstEnterDate() => SaveDataRef?.FirstEnterDate;

        public static int GetEnterHomeCount() => SaveDataRef?.EnterHomeCount ?? -1;

        public static void SetEnterHomeCount(int Count) => SaveDataRef?.EnterHomeCount = Count;

        public static string PlayerLocalName() => SaveDataRef?.LocalName is { Length: > 0 } name ? name : PlaceholderName;

        /// <summary>Stores the name and sends it to the backend; the anonymous name never replaces a stored one.</summary>
        public static void PlayerLocalName(string name, bool needUp = false)
        {
            if (SaveDataRef is not { } record)
                return;
            if (name != AnonymousName || string.IsNullOrEmpty(record.LocalName))
                record.LocalName = name;
            PlayerRuntimeData.Save();
            Global.FBPFmanager.UpdatePlayerDisplayName(name);
        }

        public static int PlayerGameID() => SaveDataRef?.GameID ?? 0;

        /// <summary>Stores the game server's id of the player, once.</summary>
        public static void PlayerGameID(int ID)
        {
            if (SaveDataRef is not { GameID: 0 } record)
                return;
            record.GameID = ID;
            MarkDirty();
        }

        public static int GetPlayerPersonalPhotoId() => SaveDataRef?.PersonalPhotoID ?? -1;

        public static void SetPlayerPersonalPhotoId(int id)
        {
            SaveDataRef?.PersonalPhotoID = id;
            MarkDirty();
        }

        public static int GetPlayerPersonalAvatarFrameId() => SaveDataRef?.AvatarFrame ?? 0;

        public static void SetPlayerPersonalAvatarFrameId(int id)
        {
            Log.Info($"[SetPlayerPersonalAvatarFrameId] UpdateAvatarFrameId  is: {id}");
            SaveDataRef?.AvatarFrame = id;
            MarkDirty();
        }

        public static int GetScore() => SaveDataRef?.Score ?? 0;

        public static void SetScore(int value, bool isInc)
        {
            SaveDataRef?.Score = Changed(GetScore(), value, isInc);
            PlayerRuntimeData.Save();
        }

        /// <summary>1 when sound effects are switched off.</summary>
        public static int PlayerSoundSet() => SaveDataRef?.SoundSet ?? 0;

        public static void PlayerSoundSet(int Value)
        {
            SaveDataRef?.SoundSet = Value;
            MarkDirty();
        }

        /// <summary>1 when music is switched off.</summary>
        public static int PlayerMusicSet() => SaveDataRef?.MusicSet ?? 0;

        public static void PlayerMusicSet(int Value)
        {
            SaveDataRef?.MusicSet = Value;
            MarkDirty();
        }

        /// <summary>The chosen language, or -1.</summary>
        public static int PlayerLanguage() => SaveDataRef?.LanguageType ?? -1;

        public static void PlayerLanguage(int Languagetype)
        {
            SaveDataRef?.LanguageType = Languagetype;
            PlayerRuntimeData.Save();
        }

        /// <summary>When the record was last saved, in seconds since 1970.</summary>
        public static double GetTimeStamp() => SaveDataRef?.Version ?? -1;

        public static string PlayerLastLoginReward() => DateOrNever(SaveDataRef?.LastLoginRewardTime);

        public static void PlayerLastLoginReward(DateTime Time) => SaveDataRef?.LastLoginRewardTime = SaveDates.ToText(Time.Date);

        public static string PlayerLastDailyTaskTime() => DateOrNever(SaveDataRef?.LastDailyTaskTime);

        public static void PlayerLastDailyTaskTime(DateTime Time) => SaveDataRef?.LastDailyTaskTime = SaveDates.ToText(Time.Date);

        public static string PlayerLastActivityTaskTime() => DateOrNever(SaveDataRef?.LastActivityTaskTime);

        public static void PlayerLastActivityTaskTime(DateTime Time) => SaveDataRef?.LastActivityTaskTime = SaveDates.ToText(Time.Date);

        public static string PlayerActivityTaskOpenTime() => DateOrNever(SaveDataRef?.ActivityTaskOpenTime);

        public static void PlayerActivityTaskOpenTime(DateTime Time) => SaveDataRef?.ActivityTaskOpenTime = SaveDates.ToText(Time.Date);

        public static int PlayerSeqLoginDays() => SaveDataRef?.SeqLoginDays ?? -1;

        public static void PlayerSeqLoginDays(int Days, bool IsInc) =>
            SaveDataRef?.SeqLoginDays = Changed(PlayerSeqLoginDays(), Days, IsInc);

        /// <summary>The live login calendar: for each day the package claimed, or 0.</summary>
        public static List<int> GetDailyRewardList() => SaveDataRef?.DailyRewards.IDs ?? [];

        /// <summary>Begins a new week of the login calendar.</summary>
        public static void ResetSaveDailyReward()
        {
            var days = GetDailyRewardList();
            days.Clear();
            PadTo(days, Common.MaxSeqLoginDays);
        }

        /// <summary>Records the package claimed on a day (from 1) of the login calendar; a claim is never overwritten.</summary>
        public static void AddReward2SaveData(int DayIndex, int TreasureID)
        {
            var days = GetDailyRewardList();
            if (DayIndex >= 1 && DayIndex <= days.Count && days[DayIndex - 1] == 0)
                days[DayIndex - 1] = TreasureID;
            PlayerRuntimeData.Save();
        }

        /// <summary>The marks of the rate-us prompt; without a save all are set, so that it keeps quiet.</summary>
        public static int GetCanAutoRateUs() => SaveDataRef?.HaveRateUs ?? byte.MaxValue;

        public static void SetCanAutoRateUs(int Flag)
        {
            SaveDataRef?.HaveRateUs |= Flag;
            PlayerRuntimeData.Save();
        }

        /// <summary>Notes that an item's unlocking was shown.</summary>
        public static void AddItemToDic(string id)
        {
            if (SaveDataRef is { } record)
                (record.ItemUnlock ??= []).TryAdd(id, 1);
        }

        public static bool GetItemDic(string id) => SaveDataRef?.ItemUnlock?.ContainsKey(id) == true;

        /// <summary>
        /// Whether the unlock animation of a device or an ingredient has played in the restaurant <paramref name="type"/>.
        /// </summary>
        public static bool CheckHasAniIDs(string type, int id) =>
            SaveDataRef?.DeviceIngredientIDs.GetValueOrDefault(type)?.Contains(id) == true;

        /// <summary>Notes an unlock animation; only the restaurant of the last call keeps its notes.</summary>
        public static void AddHasAniIDs(string type, int id)
        {
            if (SaveDataRef is not { DeviceIngredientIDs: var shown })
                return;
            if (!shown.TryGetValue(type, out var ids))
            {
                shown.Clear();
                shown[type] = ids = [];
            }
            ids.Add(id);
            PlayerRuntimeData.Save();
        }

        /// <summary>Asks for a kind of reminder while the game is closed.</summary>
        public static void AddNotificationByIndex(int ID)
        {
            if (SaveDataRef is { } record && AddOnce(record.NotificationsList, ID))
                PlayerRuntimeData.Save();
        }

        public static bool CheckNotificationByIndex(int ID) => SaveDataRef?.NotificationsList.Contains(ID) == true;
    }

    /// <summary>The stored date, or the text for "never" in place of a missing or unreadable one: callers parse what they get.</summary>
    private static string DateOrNever(string? text) => SaveDates.Parse(text) is null ? Common.InvalidTimeStamp : text!;
}
