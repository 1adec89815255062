/*
 * Plays a social network with a single user: it issues login tokens, answers profile queries and
 * serves a portrait over the web. LogIn passes through TryIssueToken, which also sets
 * CurrentToken, and the backend later hands the token to UserOf to learn who it belongs to.
 * Replies and callbacks go through the service line.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Harborbite.Core;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;
using SkiaSharp;

namespace Harborbite.Services.Accounts;

/// <summary>Stands in for the social network. It knows one person, who sits at this computer and needs no password.</summary>
public sealed class LocalSocial : ISocial
{
    private const string PictureAddress = "https://social.harborbite.invalid/";
    private const string UserId = "1080001";
    private const string TokenPrefix = $"local-{UserId}-";
    private const int TokenLength = 32;
    private const int PictureSide = 108;
    private const double LoginSeconds = 0.6;

    private readonly ServiceLine line = new(OutsideService.Social);

    public LocalSocial()
    {
        // An address that is already set wins; the portrait is served under this one in either
        // case.
        if (Addresses.Current.SocialPictures == "")
            Addresses.Current.SocialPictures = PictureAddress;
        line.Serve(PictureAddress, _ => WebReply.Ok(DrawPicture()));
    }

    public bool IsInitialized { get; private set; }

    public SocialToken? CurrentToken { get; private set; }

    /// <summary>A switch for tests: the person declines every login.</summary>
    public bool Declines { get; set; }

    /// <summary>Whose token this is; null if it is not from here.</summary>
    public static string? UserOf(string token) => token.StartsWith(TokenPrefix) ? UserId : null;

    public void Initialize(Action done) => line.After(0, () =>
    {
        // Set before the callback, which may rely on it.
        IsInitialized = true;
        done();
    });

    public void ActivateApp() => Log.Info("The social network has heard that the game runs.");

    public void LogIn(IReadOnlyList<string> permissions, Action<ServiceReply<SocialToken>> done) =>
        line.Answer(done, TryIssueToken, nonsense: () => new SocialToken("", "0"), LoginSeconds);

    public void LogOut() => CurrentToken = null;

    /// <summary>
    /// The query is not looked at: the reply is a JSON object with the name alone. The nonsense
    /// reply is an array that never closes, so parsing it fails.
    /// </summary>
    public void GetGraph(string query, Action<ServiceReply<string>> done) =>
        line.Answer(
            done, () => JsonSerializer.Serialize(new { name = LanguageManager.Instance.GetText(TextIds.HarborChef) }), nonsense: () => "[");

    public void ShareLink(string address, string title, string description, Action<ServiceReply<Done>> done) =>
        line.Answer(done, () => new Done());

    private ServiceReply<SocialToken> TryIssueToken()
    {
        // A declined login leaves an earlier CurrentToken in place.
        if (Declines)
            return SocialError.Cancelled;
        var token = new SocialToken(TokenPrefix + RandomNumberGenerator.GetHexString(TokenLength), UserId);
        CurrentToken = token;
        return token;
    }

    private static byte[] DrawPicture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(PictureSide, PictureSide));
        using var paint = new SKPaint();
        // If the portrait cannot be loaded, nothing is drawn, but the reply is still an image of
        // the same size.
        Assets.Load<Sprite>("portraits/ruz")?.Draw(new DrawContext(surface.Canvas, paint, 1, 1), SKRect.Create(PictureSide, PictureSide));
        using SKImage image = surface.Snapshot();
        using SKData png = image.Encode();
        return png.ToArray();
    }
}
