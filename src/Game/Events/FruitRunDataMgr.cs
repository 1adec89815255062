namespace Harborbite.Events;

/// <summary>The fruit run, a race that combos drive.</summary>
[NotYet]
public sealed class FruitRunDataMgr : Singleton<FruitRunDataMgr>
{
    public void AddMyScore(int value)
    {
    }

    public bool CheckIfCanShowEnterBtn() => false;

    public bool IfHasShowIntroductionPanel() => false;

    public void CheckIfNeedRestorAchiveBySeverInfo()
    {
    }

    public void CheckDDNAMessage(IReadOnlyDictionary<string, object?> gameParameters)
    {
    }
}
