using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Retention.Daily;
using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>Presents an activity of the activity table, with the time that it has left. Picture and words stand in the template.</summary>
public class ActivityDescriptionPanel : StandardPanel
{
    [Child("BG/TimeImg")] private readonly Node time = null!;
    [Child("BG/TimeImg/Text")] private readonly Label TimeTxt = null!;

    private int activity;

    /// <summary>Leads to the level that comes next.</summary>
    public void Enter() => CloseAfter(() => DailyTaskManager.Instance.Shortcut.GoToTaskTarget(EDailyTaskType.EDTT_CompletedLevel));

    protected override void Fill()
    {
        activity = Given<Args>()?.Activity ?? 0;
        EverySecond(ShowTime);
    }

    private void ShowTime()
    {
        int left = CDManager.Table<ActivityInfoTable>().getRemainTime(activity);
        time.Active = left > 0;
        if (left > 0)
            TimeTxt.Text = Common.GetActivityRemainTimeTxt(left);
        else if (activity > 0)
            Close();
    }

    /// <param name="Activity">Its id; 0 for one without an end.</param>
    public sealed record Args(string Panel, int Activity) : PanelArgs(Panel);
}
