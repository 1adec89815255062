using Harborbite.Engine.Web;

namespace Harborbite.Core.CommonDefine;

// Pages on the web. An address that is not set is empty.
public static partial class Common
{
    public static string contFacebookFollowWeb => Addresses.Current.Facebook;

    public static string contTwitterFollowWeb => Addresses.Current.Twitter;

    public static string contYoutubeFollowWeb => Addresses.Current.Youtube;

    public static string contTermsOfSeviceWeb => Addresses.Current.Policy;

    public static string contPrivacyPolicyWeb => Addresses.Current.Policy;

    public static string StoreUrl => Addresses.Current.Store;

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
}
