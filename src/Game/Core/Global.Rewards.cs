using Harborbite.ConfigureTable;
using Harborbite.StatusBar;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.Core;

// The gift of the yacht's task dialog.
public sealed partial class Global
{
    private const int HomeTaskGiftGold = 150;

    /// <summary>Shows the yacht gold that the task dialog has given, in a gift box.</summary>
    public static IEnumerator<Wait> ShowRewardPanel()
    {
        yield return Wait.EndOfFrame;
        AnimationHelp.ShowGiftRewardsAnimNew(
            [(int)EProp.EP_PropYGolds], [HomeTaskGiftGold], (int)CommonRewardPanelBoxColor.Yellow,
            flyEndCallBack: () => ShowHomeCounters(HudMask.Tickets),
            ShowGiftCallback: () => ShowHomeCounters(HudMask.Gold | HudMask.Tickets));
    }

    private static void ShowHomeCounters(HudMask counters) =>
        UIManager.GetExistencePanelByName<WinBase>(Common.HomePlayerInfoPanel)?.Node.Get<HiddenTopUI>()?.ChoseImg(counters);
}
