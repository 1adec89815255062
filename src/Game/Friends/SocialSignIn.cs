using Harborbite.Notices;
using Harborbite.Online;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>Reminds of the social sign-in, and brings up the gift for it while that is owed.</summary>
public sealed class SocialSignIn : Feature<SocialSignIn>
{
    /// <summary>After this level the player has seen enough to have something to tell.</summary>
    private const int ReminderLevel = 10020221;

    private bool mayRemind;

    public override void LevelEnded(LevelOutcome outcome) => mayRemind |= outcome is { IsWon: true, Level.id: ReminderLevel };

    public override MapNews? GetNews()
    {
        if (Global.FBPFmanager.IsSocialLoginGiftOwed)
            return new MapNews(NewsKind.Earned, () => UIManager.OpenPanel(Common.ConnectToFaceBookPanel));
        return mayRemind && Global.IsNeedRemindLogFb() ? new MapNews(NewsKind.Request, Remind) : null;
    }

    /// <summary>Lets the reminder come when the map has nothing else to tell.</summary>
    public void RemindSoon() => mayRemind = true;

    private void Remind()
    {
        mayRemind = false;
        UIManager.OpenPanel(Common.RemindToLogFaceBookPanel);
    }
}
