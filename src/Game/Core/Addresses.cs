using System.Reflection;

namespace Harborbite.Core;

/// <summary>
/// Where the game may lead the player outside itself. A build sets them in Game.csproj; what has no address is not offered.
/// </summary>
public sealed class Addresses
{
    public static Addresses Current => Session.Get<Addresses>();

    public string Store { get; set; } = Setting("StoreUrl");

    public string Facebook { get; set; } = Setting("FacebookUrl");

    public string Twitter { get; set; } = Setting("TwitterUrl");

    public string Youtube { get; set; } = Setting("YoutubeUrl");

    /// <summary>A page of terms and privacy policy that takes the place of the game's own texts.</summary>
    public string Policy { get; set; } = Setting("PolicyUrl");

    public string SupportMail { get; set; } = Setting("SupportMail");

    /// <summary>The service that has the social network's pictures of players.</summary>
    public string SocialPictures { get; set; } = Setting("SocialPicturesUrl");

    /// <summary>The service that tells the player's country, and its access key.</summary>
    public string CountryService { get; set; } = Setting("CountryServiceUrl");

    public string CountryServiceKey { get; set; } = Setting("CountryServiceKey");

    private static string Setting(string name) =>
        typeof(Addresses).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().FirstOrDefault(setting => setting.Key == name)?.Value
            ?? "";
}
