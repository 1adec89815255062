using Harborbite.Core.Utilities;
using Harborbite.Engagement;
using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Notices;

/// <summary>The mail in which a player writes to us.</summary>
public static class FeedbackMail
{
    private const string MailRule = "___________________________";

    extension(Common)
    {
        /// <summary>Opens a feedback mail in the player's mail program, to the support if no address is given.</summary>
        public static void SendMail(string? address = null)
        {
            string receiver =
                Uri.EscapeDataString(string.IsNullOrEmpty(address) ? Addresses.Current.SupportMail : address).Replace("%40", "@");
            string subject = Uri.EscapeDataString($"Feedback for Version:{HarborbiteGame.Version}");
            string body = Uri.EscapeDataString(string.Join(Environment.NewLine + "<br>", FeedbackLines()));
            HostDevice.OpenAddress($"mailto:{receiver}?subject={subject}&body={body}");
        }
    }

    private static string[] FeedbackLines() =>
    [
        "Please describe your problems or suggestions:", "", "", MailRule,
        "Our team greatly appreciates your feedback. All the information below is important to help us to address the problem.",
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
