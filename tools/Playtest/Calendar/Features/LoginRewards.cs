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

    /// <summary>A day's reward is still to be had.</summary>
    private static bool IsMissing => LoginCalendar.IsOffered
        && (LoginCalendar.Instance.Gifts.Oldest is not null
            || SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward())?.Date != PlayerDay.Today);

    public bool TryAnswer(string panel, LivePlayer player)
    {
        if (panel != Common.DailyRewardPanel)
            return false;

        // Once collected, the panel closes by itself.
        if (!player.Game.Find<Button>($"{panel}/BG/ClaimBtn").Interactable)
            return true;
        DateTime day = SaveDates.Parse(LoginCalendar.Instance.Gifts.Oldest?.Day) ?? latest;
        if (day <= latest)
            player.Fault($"the login reward of {day:yyyy-MM-dd} is offered again");
        latest = day;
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
