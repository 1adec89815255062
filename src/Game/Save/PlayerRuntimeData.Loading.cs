using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Resources;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tutorial;

namespace Harborbite.Save;

// Loading the save, the first game, the corrections of old saves and taking over the cloud copy.
public static partial class PlayerRuntimeData
{
    private const string NoticeGiftVersion = "0.8.8";
    private const string ActivityTutorialsVersion = "1.0.0";
    private const string ParisLevelsVersion = "1.2.8";

    /// <summary>The versions that brought a correction for the saves made before them.</summary>
    public static IReadOnlyList<string> CheckVersionArry { get; } = [NoticeGiftVersion, ActivityTutorialsVersion, ParisLevelsVersion];

    /// <summary>Puts the live record in place and lets every feature take its part; the tables must be loaded.</summary>
    public static bool Load(bool isDebugClean = false)
    {
        if (SaveDataRef is not null)
            return true;
        if (ReadSaveFile() is not { } record)
            return false;

        ForbidSaveData = false;
        SaveDataRef = record;
        record.LastPlayedTime ??= record.LastSaveTime;
        Selection.Clear();
        ListenToApplication();
        SaveRepair.Apply(record);
        ClockCheck.Apply(record);
        TimeZoneChange.Apply(record);
        MoveAccessTokenToSecretStore(record);
        CheckIsNeedCorrectSaveData();
        ChangeHomeInfo();
        VoiceManager.ChangeMusicSet(record.MusicSet == 0, false);
        VoiceManager.ChangeSoundSet(record.SoundSet == 0, false);
        LanguageManager.Instance.ApplyStoredLanguage();
        PlayerRuntimeData.LoadAchievement();
        PlayerRuntimeData.SetupAcievement(isDebugClean);
        FeatureList.Tell(feature => feature.SaveLoaded());

        if (GetUsableCity() > 0)
        {
            PlayerSelectedWorld = GetLastActiveCity();
        }
        else
        {
            Log.Info("first game initialize");
            FirstGameInitialize();
        }
        Save();
        return true;
    }

    /// <summary>The second step of loading, taken once the loading panel is up.</summary>
    public static void DelayLoad(bool reloadConfigData, bool reloadBeginnerGuide)
    {
        if (reloadConfigData)
            CDManager.Reload();
        BeginnerGuideManager.Init(reloadBeginnerGuide);
        Global.SetCurrentPower(SaveDataRef?.PlayerEnergy ?? 0, false);
    }

    /// <summary>Turns the record of a player who has not begun into a first game.</summary>
    public static void FirstGameInitialize()
    {
        if (SaveDataRef is not { } record)
            return;
        PlayerRuntimeData.PlayerLocalName(ProfileSave.PlaceholderName);
        PlayerSelectedWorld = 1;
        PlayerLevelInfo(1, LevelOpen, IsForce: true);
        PlayerResettingTime(SaveDates.ToText(PlayerDay.Today));
        PlayerRuntimeData.ResetSaveDailyReward();
        record.FirstEnterDate = SaveDates.ToText(PlayerDay.Today);
        record.HbAppVersion = HarborbiteGame.Version;
        MarkDirty();
    }

    public static void CheckIsNeedCorrectSaveData() => CheckIfSameVersion();

    /// <summary>Turns the home of an early save into the yacht record.</summary>
    public static void ChangeHomeInfo()
    {
        if (SaveDataRef is { Home: { } home } record)
        {
            record.YachtInfo = new YachtInfo(home);
            record.Home = null;
        }
        MarkDirty();
    }

    /// <summary>Whether the cloud copy differs from the live record in anything that the player would notice.</summary>
    public static bool IsNeedPlayerConfirmReplace() => SaveDataRef is { } local && ServerData is { } cloud && AreDifferent(local, cloud);

    /// <summary>Makes the cloud copy the save; the progress that it replaces is kept in a file beside it.</summary>
    public static void ReplaceServerDataToLocal()
    {
        if (ServerData is not { } cloud)
            return;
        cloud.LocalSaveTimeStamp = cloud.SaveTimeStamp;
        cloud.Cloud.Print = CloudLine.FingerprintOf(cloud);
        ReplaceLocal(cloud);

        // The player has not been told yet that a new game begins, and now none does.
        int announced = Saving.Notices.IndexOf(SaveNotice.SetAside);
        if (announced >= 0)
            Saving.Notices[announced] = SaveNotice.RestoredFromBackup;
    }

    /// <summary>Makes another record of this player the save, likewise.</summary>
    internal static void ReplaceLocal(TmSaveData.TableItem record)
    {
        if (TmFileManager.Instance.GetReadResultFromName(Common.PlayerSaveFileName) is not TmSaveData file)
            return;
        TmFileManager.Instance.Read(TmFileManager.SavePattern);
        TryCompleteRecord();
        TmSaveFile.KeepAsReplaced(file);

        // Whatever token an old copy carries is not this device's.
        record.AccessToken = null;

        // A language that was chosen here stays.
        if (Languages.All.Contains((LanguageType)PlayerRuntimeData.PlayerLanguage()))
            record.LanguageType = PlayerRuntimeData.PlayerLanguage();
        foreach (IMendsSave feature in FeatureList.Of<IMendsSave>())
            Log.Guard(() => feature.KeepOrders(file.SaveDataItem, record), feature);
        file.SaveDataItem = record;
        SaveDataRef = null;
        Load();
        DelayLoad(false, true);
        ResourceManager.ClearAllDownloader();
        FeatureList.Tell(feature => feature.PlayerChanged());
    }

    internal static bool HasAchieved(TmSaveData.TableItem record) => KeysIn(record) > 0 || StarsIn(record) > 0 || record.PlayerDiamons > 0;

    internal static bool AreDifferent(TmSaveData.TableItem one, TmSaveData.TableItem other) =>
        CloudLine.FingerprintOf(one) != CloudLine.FingerprintOf(other);

    private static long KeysIn(TmSaveData.TableItem record) => record.PlayerWorldInfos.Worlds.Sum(city => (long)city.Keys);

    private static int StarsIn(TmSaveData.TableItem record) => record.PlayerWorldInfos.Worlds.Sum(city => StarsIn(city));

    private static TmSaveData.TableItem? ReadSaveFile()
    {
        var files = TmFileManager.Instance;
        var wasRead = TmFileManager.IsLoadedSave;
        if (!files.Read(TmFileManager.SavePattern) || files.GetReadResultFromName(Common.PlayerSaveFileName) is not TmSaveData file)
        {
            Log.Error("load save file error!!!!!");
            return null;
        }

        // Who has gone on without a save that is held knows it.
        bool isNews = !wasRead && !PlayerRuntimeData.IsPlayedMeanwhile;
        if (isNews && ProgressOrigin == SaveOrigin.Backup)
            Saving.Notices.Add(SaveNotice.RestoredFromBackup);
        else if (isNews && ProgressOrigin == SaveOrigin.NewAfterDamage)
            Saving.Notices.Add(SaveNotice.SetAside);
        return file.SaveDataItem;
    }

    private static void MoveAccessTokenToSecretStore(TmSaveData.TableItem record)
    {
        if (!string.IsNullOrEmpty(record.AccessToken))
            PlayerRuntimeData.SetAccessToken(record.AccessToken);
        record.AccessToken = null;
    }

    private static void CheckIfSameVersion()
    {
        // A version that cannot be read gets no correction: the corrections drop data, and may not do so on a guess.
        if (SaveDataRef is not { } record || VersionNumber(record.HbAppVersion) is not { } savedWith)
            return;
        foreach (var version in CheckVersionArry.Where(version => savedWith < VersionNumber(version)))
        {
            Log.Info($"进行 {version}存档矫正");
            switch (version)
            {
                case NoticeGiftVersion:
                    ChangeNoticeActSaveData(record);
                    break;
                case ActivityTutorialsVersion:
                    PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
                    break;
                case ParisLevelsVersion:
                    ChangeWorldSaveDataLastMaxEnterLevel();
                    break;
            }
        }
    }

    private static long? VersionNumber(string? version)
    {
        string[] parts = version?.Split('.', '+') ?? [];
        if (parts.Length < 3)
            return null;
        if (!int.TryParse(parts[0], out var major) || !int.TryParse(parts[1], out var minor) || !int.TryParse(parts[2], out var patch))
            return null;
        return major * 100L + minor * 10L + patch;
    }

    /// <summary>Early saves marked the bought notice gift with an end time of 1.</summary>
    private static void ChangeNoticeActSaveData(TmSaveData.TableItem record)
    {
        record.BoughtGift = record.SpecialOfferEndTime == 1 ? Bit((int)EBoughtGiftType.EBGT_Notice) : 0;
        record.ExquisiteEndTime = 0;
        record.LegendaryEndTime = 0;
    }

    private static void ChangeWorldSaveDataLastMaxEnterLevel()
    {
        const int Paris = 6;
        if (City(Paris) is { } paris)
            paris.LastEnterMaxLevel = Math.Min(paris.LastEnterMaxLevel, paris.Levels.Count);
    }
}
