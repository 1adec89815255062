using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Tutorial;

namespace Harborbite.Events;

/// <summary>The small activities of the activity table.</summary>
[NotYet]
public sealed class LocalActivityManager : Feature<LocalActivityManager>, IBoosterLender
{
    public override void SaveLoaded()
    {
        Load();
        Setup();
    }

    public override void LevelBegan(LevelInfo level) => InitTmpPackage();

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome.Ending == LevelEnding.Lost && !BeginnerGuideManager.IsTutorialOpening)
            Advance(ELocalActType.ELAT_Uninterrupt, -1);
        if (outcome is not { IsWon: true, IsCityLevel: true })
            return;
        for (var kind = ELocalActType.ELAT_None; kind <= ELocalActType.ELAT_Drink; kind++)
            Advance(kind, 1);
    }

    public bool Load() => false;

    /// <summary>Joins the once-per-second queue.</summary>
    public void Setup()
    {
    }

    public void InitTmpPackage()
    {
    }

    public bool IsUsableActivity(ELocalActType atype) => false;

    public int GetActivityIDFromType(ELocalActType atype) => -1;

    public bool IsFinishedActivity(int id) => false;

    public void UpdateActivityProgress(int id, int value, bool isInc)
    {
    }

    public bool IsHaveItemInLevelTmpPackage(int itemID) => false;

    public bool UseItemAtTmpPackage(int itemID) => false;

    public bool IsHaveItemInTmpPackage(int itemID) => false;

    /// <summary>Moves an activity on, if one of this kind runs and is not finished.</summary>
    private void Advance(ELocalActType kind, int by)
    {
        int id = GetActivityIDFromType(kind);
        if (IsUsableActivity(kind) && !IsFinishedActivity(id))
            UpdateActivityProgress(id, by, true);
    }
}
