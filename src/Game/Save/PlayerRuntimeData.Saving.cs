using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// Writing the record, always off the main thread: once at the end of a frame, or at once when no other frame may come.
public static partial class PlayerRuntimeData
{
    private const double SecondsBetweenTries = 3;

    /// <summary>A change waits for the next save.</summary>
    public static bool PlayerNeedSave { get => Saving.IsDirty; private set => Saving.IsDirty = value; }

    /// <summary>While set, nothing is saved.</summary>
    public static ref bool ForbidSaveData => ref Saving.IsForbidden;

    /// <summary>A save was asked for, and is neither safe on the disk yet nor refused by it.</summary>
    public static bool IsSavePending => Saving.IsRequested || SaveFile.IsWriting;

    /// <summary>The disk refused the last save.</summary>
    public static bool IsSaveFailing => SaveFile.WriteFailure is not null;

    /// <summary>Something about the save file waits to be told.</summary>
    public static bool HasSaveNotice => Saving.Notices.Count > 0;

    /// <summary>Where the loaded progress came from.</summary>
    public static SaveOrigin ProgressOrigin => SaveFile.Origin;

    private static SavingState Saving => Session.Get<SavingState>();
    private static TmSaveFile SaveFile => TmFileManager.Instance.SaveFile;

    /// <summary>Has the record written at the end of this frame, however often it is asked; the frame does not wait for the disk.</summary>
    public static void Save()
    {
        if (!TryCompleteRecord())
            return;
        Saving.IsRequested = true;
        PlayerNeedSave = IsSaveFailing;
    }

    /// <summary>For tools: writes the record and waits for the disk; true when it is there.</summary>
    public static bool SaveNow()
    {
        if (!BeginWrite())
            return false;
        SaveFile.Wait();
        CheckLastWrite();
        return !IsSaveFailing;
    }

    /// <summary>Has the record written before anything that is done to the disk from now on.</summary>
    internal static void WriteAtOnce() => BeginWrite();

    /// <summary>The next thing that the player has not been told about the save file, or null.</summary>
    public static SaveNotice? TakeSaveNotice()
    {
        if (Saving.Notices is not [var next, ..])
            return null;
        Saving.Notices.RemoveAt(0);
        return next;
    }

    internal static void MarkDirty() => PlayerNeedSave |= SaveDataRef is not null;

    /// <summary>Changes a part of the record that may be absent, and saves; false when it is absent.</summary>
    internal static bool ChangeAndSave<T>(T? part, Action<T> change)
        where T : class
    {
        if (part is null)
            return false;
        change(part);
        Save();
        return true;
    }

    /// <summary>Has those who keep state outside the record put it in, and stamps it; false when there is nothing to save.</summary>
    private static bool TryCompleteRecord()
    {
        if (ForbidSaveData || SaveDataRef is not { } record)
            return false;
        PlayerRuntimeData.SaveAchievement();
        FeatureList.Tell(feature => feature.BeforeSave());
        record.Version = SaveDates.SecondsSince1970(Time.LocalNow);
        record.HbAppVersion = HarborbiteGame.Version;
        PlayerRuntimeData.SetPlayLastSaveTime();
        return true;
    }

    private static bool BeginWrite()
    {
        Saving.IsRequested = false;
        Saving.TryAgainAt = null;
        if (!TryCompleteRecord() || TmFileManager.Instance.GetReadResultFromName(Common.PlayerSaveFileName) is not TmSaveData file)
            return false;
        file.SaveDataItem = SaveDataRef!;
        SaveFile.BeginWrite(file);
        PlayerNeedSave = false;
        return true;
    }

    private static void CheckLastWrite()
    {
        bool isFailing = IsSaveFailing;
        if (isFailing && !SaveFile.IsWriting)
        {
            PlayerNeedSave = true;
            Saving.TryAgainAt ??= Time.Unscaled + SecondsBetweenTries;
        }
        if (isFailing && !Saving.WasFailing)
            Saving.Notices.Add(SaveNotice.CannotWrite);
        Saving.WasFailing = isFailing;
    }

    private static void ListenToApplication()
    {
        if (Saving.IsListening)
            return;
        Saving.IsListening = true;
        App.Current.EveryFrame(FramePhase.End, SaveIfRequested);
        App.Current.PauseChanged += SaveIfPaused;
        App.Current.Quitting += () => BeginWrite();
    }

    private static void SaveIfRequested()
    {
        CheckLastWrite();
        if (Saving.IsRequested || Time.Unscaled >= Saving.TryAgainAt)
            BeginWrite();
    }

    private static void SaveIfPaused(bool paused)
    {
        if (paused)
            BeginWrite();
    }

    private sealed class SavingState
    {
        public readonly List<SaveNotice> Notices = [];
        public bool IsDirty;
        public bool IsForbidden;
        public bool IsRequested;
        public bool IsListening;
        public bool WasFailing;
        public double? TryAgainAt;
    }
}
