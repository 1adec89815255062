/*
 * When a city's map is entered, opens the panel of event buttons and starts an endless routine
 * that refreshes it in rounds.
 */
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>Puts the columns of event buttons on a city's map, and keeps them up to date.</summary>
public sealed class EventButtons : Feature<EventButtons>
{
    private const float contUpdateActivityBtnDelay = 5;

    public static ActivityPanelNew? Panel => UIManager.GetExistencePanelByName<ActivityPanelNew>(Common.ActivityPanelNew);

    public override void MapEntered(int city)
    {
        // If no such panel comes back, the pattern fails and no routine is started.
        if (UIManager.OpenIfBuilt(Common.ActivityPanelNew) is ActivityPanelNew panel)
            MainSceneManager.instance!.Run(KeepUpToDate(panel));
    }

    private static IEnumerator<Wait> KeepUpToDate(ActivityPanelNew panel)
    {
        while (true)
        {
            // Tested anew each round, so a refresh due while the player is busy is put off, not
            // dropped.
            yield return Wait.Until(() => PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Idle && PlayerRuntimeData.PlayerGameID() != 0);
            foreach (int activity in CDManager.Table<ActivityInfoTable>().getCurrentUsableActivity())
                panel.ShowLocalActivityBtn(activity, true);
            panel.ShowTopRankBtnOfOnlyEvent();
            panel.CheckRewardBtn();
            // The pause follows the refresh, so rounds lie at least 5 seconds apart, and further
            // while the condition above is unmet.
            yield return Wait.Seconds(contUpdateActivityBtnDelay);
        }
    }
}
