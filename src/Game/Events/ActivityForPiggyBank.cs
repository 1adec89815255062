using Harborbite.Engagement;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Win;

namespace Harborbite.Events;

/// <summary>The piggy bank, which fills with diamonds until it closes.</summary>
public sealed class ActivityForPiggyBank
{
    /// <summary>The rules of the piggy bank that is announced.</summary>
    [NotYet]
    public sealed class ActivityForPiggyBankManager : Feature<ActivityForPiggyBankManager>, ICampaignListener, IWinPanelGuest
    {
        public const string piggyBankEvent = "piggyBankEvent";

        private const int Running = 1;

        public void Announced(Announcement announcement) => announcement.Read(piggyBankEvent, SetPiggyBankInfo);

        public WinWidget? WidgetFor(GameWinPanel panel) =>
            RunningLevel.Info.CountsForEvents && GetPiggyBankState() == Running ? new PiggyBankWinWidget(panel) : null;

        /// <summary>1 while the event runs.</summary>
        public int GetPiggyBankState() => 0;

        public int GetPiggyBankRate() => 0;

        public int GetPiggyBankMax() => 0;

        public void SetPiggyBankInfo(string json)
        {
        }
    }
}
