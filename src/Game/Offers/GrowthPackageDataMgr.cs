using Harborbite.City;
using Harborbite.Engagement;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The growth package on offer.</summary>
[NotYet]
public sealed class GrowthPackageDataMgr : Offer<GrowthPackageDataMgr>, ICampaignListener
{
    public bool IsNewData => false;

    public void Announced(Announcement announcement) => CheckIfHasGrowthPackageMessage(announcement.Parameters);

    public bool CheckGrowthPackageState() => false;

    public void CheckIfHasGrowthPackageMessage(IReadOnlyDictionary<string, object?> gameParameters)
    {
    }

    protected override void OpenIfDue()
    {
        if (MainSceneManager.instance!.IsQuiet && CheckGrowthPackageState() && IsNewData)
            UIManager.OpenIfBuilt(Common.GrowthPackagePanel);
    }
}
