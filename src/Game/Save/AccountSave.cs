using Harborbite.Engine.Storage;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The save's time stamps and the player's identities with the online services.</summary>
public static class AccountSave
{
    private const string AccessTokenKey = "VezevLogFB";

    extension(PlayerRuntimeData)
    {
        public static void SetPlayLastSaveTime() => SaveDataRef?.LastSaveTime = NowText;

        /// <summary>To be called whenever the player does something. Only starting the game does not count as playing.</summary>
        public static void SetLastPlayedTime() => SaveDataRef?.LastPlayedTime = NowText;

        public static string? GetPlayLastSaveTime() => SaveDataRef?.LastSaveTime;

        /// <summary>
        /// Stamps the save, right before it is uploaded. As long as nobody has heard whether the last upload has arrived, the next has the
        /// same stamp: so the cloud's copy always has one of the two that the save remembers.
        /// </summary>
        public static void SetSaveTimeStamp()
        {
            if (SaveDataRef is { } record)
            {
                bool hasLastArrived = string.IsNullOrEmpty(record.SaveTimeStamp) || record.SaveTimeStamp == record.LocalSaveTimeStamp;
                if (hasLastArrived)
                {
                    record.SaveTimeStamp = SaveDates.SecondsSince1970(Time.LocalNow).ToString("G15");
                    record.Cloud.Add(record.SaveTimeStamp);
                }
                record.Cloud.Line ??= record.SaveTimeStamp;
            }
            PlayerRuntimeData.Save();
        }

        public static string? GetSaveTimeStamp() => SaveDataRef?.SaveTimeStamp;

        /// <summary>Remembers the stamp of the copy last exchanged with the cloud.</summary>
        public static void SetLocalSaveTimeStamp(string? timestamp)
        {
            SaveDataRef?.LocalSaveTimeStamp = timestamp;
            PlayerRuntimeData.Save();
        }

        public static string? GetLocalSaveTimeStamp() => SaveDataRef?.LocalSaveTimeStamp;

        /// <summary>Keeps the social network's token in protected storage: never in the save, which travels to the cloud.</summary>
        public static void SetAccessToken(string? token)
        {
            SecretStore.Set(AccessTokenKey, token ?? "");
            StoredSettings.DeleteKey(AccessTokenKey);
        }

        /// <summary>The token, also one that an earlier version left in the plain settings; empty when there is none.</summary>
        public static string GetAccessToken() =>
            SecretStore.Get(AccessTokenKey) is { Length: > 0 } token ? token : StoredSettings.GetString(AccessTokenKey);

        public static void SetPlayFabEntityID(string? ID) => SaveDataRef?.PlayFabEntityID = ID;

        public static string? GetPlayFabEntityID() => SaveDataRef?.PlayFabEntityID;

        public static void SetPlayFabEntityType(string? Type)
        {
            SaveDataRef?.PlayFabEntityType = Type;
            PlayerRuntimeData.Save();
        }

        public static string? GetPlayFabEntityType() => SaveDataRef?.PlayFabEntityType;

        public static void SetPlayFabFileLoadURL(string? url) => SaveDataRef?.PlayFabFileLoadURL = url;

        public static string? GetPlayFabFileLoadURL() => SaveDataRef?.PlayFabFileLoadURL;

        public static void SetFacebookID(string? id) => SaveDataRef?.PreFacebookID = id;

        public static string? GetFacebookID() => SaveDataRef?.PreFacebookID;

        public static void SetPrePlayFabID(string? id) => SaveDataRef?.PrePlayFabID = id;

        public static string? GetPrePlayFabID() => SaveDataRef?.PrePlayFabID;

        public static void SetLastFacebookLoginDate(DateTime date) => SaveDataRef?.LastLoginFacebook = SaveDates.ToText(date);

        public static string? GetLastFacebookLoginDate() => SaveDataRef?.LastLoginFacebook;

        public static void SetFacebookIsRewarded(int value) => SaveDataRef?.FbIG = value;

        public static int GetFacebookIsRewarded() => SaveDataRef?.FbIG ?? -1;
    }
}
