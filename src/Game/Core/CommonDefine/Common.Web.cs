using Harborbite.Analytics;
using Harborbite.Core.Utilities;
using Harborbite.Engagement;
using Harborbite.Engine.Web;
using Harborbite.Save;
using Harborbite.UI.Notices;

namespace Harborbite.Core.CommonDefine;

// Pages and mail. An address that is not set is empty.
public static partial class Common
{
    private const string MailRule = "___________________________";

    public static string contFacebookFollowWeb => Addresses.Current.Facebook;

    public static string contTwitterFollowWeb => Addresses.Current.Twitter;

    public static string contYoutubeFollowWeb => Addresses.Current.Youtube;

    public static string contTermsOfSeviceWeb => Addresses.Current.Policy;

    public static string contPrivacyPolicyWeb => Addresses.Current.Policy;

    public static string StoreUrl => Addresses.Current.Store;

    /// <summary>Shows a page: one that has an address in the browser, else the game's own text.</summary>
    public static void OpenWebInGame(EWebType webType)
    {
        if (AddressOf(webType) is { Length: > 0 } address)
            OpenWebAddress(address);
        else if (webType == EWebType.EWT_TermsOfSevice)
            WebView.Show(TextPage.Terms);
        else if (webType == EWebType.EWT_PrivacyPolicy)
            WebView.Show(TextPage.Privacy);
        else
            Log.Warning("open web in game failure");
    }

    public static string AddressOf(EWebType webType) => webType switch
    {
        EWebType.EWT_Facebook => contFacebookFollowWeb,
        EWebType.EWT_Twitter => contTwitterFollowWeb,
        EWebType.EWT_Youtube => contYoutubeFollowWeb,
        EWebType.EWT_TermsOfSevice => contTermsOfSeviceWeb,
        EWebType.EWT_PrivacyPolicy => contPrivacyPolicyWeb,
        _ => "",
    };

    /// <summary>Opens an http or https address in the browser, and no other. Answers whether it did.</summary>
    public static bool OpenWebAddress(string? address)
    {
        address = address?.Replace(" ", "%20");
        if (Network.IsWebAddress(address))
            return HostDevice.OpenAddress(address);
        Log.Warning("An address that is not a web page was not opened.");
        return false;
    }

    /// <summary>Opens a feedback mail in the player's mail program, to the support if no address is given.</summary>
    public static void SendMail(string? address = null)
    {
        string receiver = Uri.EscapeDataString(string.IsNullOrEmpty(address) ? Addresses.Current.SupportMail : address).Replace("%40", "@");
        string subject = Uri.EscapeDataString($"Feedback for Version:{HarborbiteGame.Version}");
        string body = Uri.EscapeDataString(string.Join(Environment.NewLine + "<br>", FeedbackLines()));
        HostDevice.OpenAddress($"mailto:{receiver}?subject={subject}&body={body}");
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
