using Harborbite.Core.Language;
using Harborbite.Core.Utilities;
using Harborbite.Engagement;
using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Notices;

/// <summary>The mail in which a player writes to us.</summary>
public static class FeedbackMail
{
    private const string MailRule = "___________________________";

    /// <summary>The one that mail programs expect in an address, on every system.</summary>
    private const string LineEnd = "\r\n";

    extension(Common)
    {
        /// <summary>Opens a feedback mail in the player's mail program, to the support if no address is given.</summary>
        public static void SendMail(string? address = null)
        {
            string receiver =
                Uri.EscapeDataString(string.IsNullOrEmpty(address) ? Addresses.Current.SupportMail : address).Replace("%40", "@");
            string subject = Escape(LanguageManager.Instance.GetText(TextIds.FeedbackSubject, HarborbiteGame.Version));
            string body = Escape(string.Join(LineEnd, FeedbackLines()));
            HostDevice.OpenAddress($"mailto:{receiver}?subject={subject}&body={body}");
        }
    }

    /// <summary>Without the marks between phrases, which are only for our own lines.</summary>
    private static string Escape(string text) => Uri.EscapeDataString(text.Replace("\u200B", ""));

    private static string[] FeedbackLines() =>
    [
        LanguageManager.Instance.GetText(TextIds.FeedbackRequest), "", "", MailRule,
        LanguageManager.Instance.GetText(TextIds.FeedbackDetails),
        $"Version:{HarborbiteGame.Version}",
        $"UDID:{Utility.DeviceIdentifier}",
        $"FBID:{OrZero(PlayerRuntimeData.GetFacebookID())}",
        $"DDID:{OrZero(DDNAManager.UserID)}",
        $"PFID:{OrZero(Global.FBPFmanager.GetLocalPlayFabID())}",
        $"DDPT:{DDNAManager.DeviceToken}",
        $"FCMT:{FirebaseManager.MessagingToken}",
        $"Model:{HostDevice.Model}",
        $"OS:{HostDevice.OperatingSystem}",
        MailRule,
    ];

    private static string OrZero(string? id) => string.IsNullOrEmpty(id) ? "0" : id;
}
