using Harborbite.Online;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>Who the player is to others, and the player's settings.</summary>
public static class ProfileSave
{
    /// <summary>The name of a player who has not chosen one.</summary>
    public const string PlaceholderName = ";hb;";

    /// <summary>The name that a login gives a player it knows nothing about.</summary>
    public const string AnonymousName = "Robot";

    extension(PlayerRuntimeData)
    {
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
            SaveDataRef?.Score = ChangedBalance(GetScore(), value, isInc);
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

        /// <summary>Asks for a kind of reminder while the game is closed.</summary>
        public static void AddNotificationByIndex(int ID)
        {
            if (SaveDataRef is { } record && AddOnce(record.NotificationsList, ID))
                PlayerRuntimeData.Save();
        }

        public static bool CheckNotificationByIndex(int ID) => SaveDataRef?.NotificationsList.Contains(ID) == true;

        /// <summary>When the record was last saved, in seconds since 1970.</summary>
        public static double GetTimeStamp() => SaveDataRef?.Version ?? -1;
    }
}
