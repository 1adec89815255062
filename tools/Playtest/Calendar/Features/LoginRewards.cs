using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Retention.Daily;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>One login reward a day, and none on a day that was had before.</summary>
public sealed class LoginRewards : ILiveFeature
{
    private DateTime latest;

    /// <summary>Today's reward is still to be had.</summary>
    public static bool IsMissing =>
        LoginCalendar.IsOffered && SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward())?.Date != PlayerDay.Today;

    public bool Answers(string panel, LivePlayer player)
    {
        if (panel != Common.DailyRewardPanel)
            return false;

        // Once collected, the panel closes by itself.
        if (!player.Game.Find<Button>($"{panel}/BG/ClaimBtn").Interactable)
            return true;
        DateTime today = PlayerDay.Today;
        if (today <= latest)
            player.Fault($"the login reward of {today:yyyy-MM-dd} is offered again");
        latest = today;
        player.Collect(
            "login reward", player.Game.Find<DailyRewardPanel>(panel).Due, () => player.Game.TapWhenReady($"{panel}/BG/ClaimBtn"));
        return true;
    }

    public void EndDay(LivePlayer player)
    {
        if (IsMissing)
            player.Fault("no login reward was offered");
    }
}
