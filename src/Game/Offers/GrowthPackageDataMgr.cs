namespace Harborbite.Offers;

/// <summary>The growth package on offer.</summary>
[NotYet]
public sealed class GrowthPackageDataMgr : Singleton<GrowthPackageDataMgr>
{
    public bool IsNewData => false;

    public bool CheckGrowthPackageState() => false;

    public void CheckIfHasGrowthPackageMessage(IReadOnlyDictionary<string, object?> gameParameters)
    {
    }
}
