namespace Harborbite.Events;

/// <summary>The ranked event in which won levels earn golden hats.</summary>
[NotYet]
public sealed class GoldenHatActivity : Singleton<GoldenHatActivity>
{
    public int LevelPlayedCount => 0;

    public EventActivityStatus GetActivityStatus() => EventActivityStatus.None;

    public bool CheckNeedOpenDiscontinueRemindPanel() => false;

    public int GetPlayerRestaurantPlayedCount(int levelID) => 0;

    public string GetGoldenHatFailLevelRemindTxt(int playedCount) => "";

    public string GetPlayerCountTxt(int playedCount) => "";

    public void BeginPlayRestaurantLevel(int levelID)
    {
    }

    public bool ActivityIsNeedDDNAInfo() => true;
}
