using Harborbite.Engine.Storage;
using SkiaSharp;

namespace Harborbite.Online.Account;

/// <summary>The downloaded pictures of players, one file for each. Ids and bodies come from outside, so both are checked.</summary>
public static class PlayerPictures
{
    public const int MaxBytes = 1024 * 1024;

    private const int MaxSide = 2048;

    /// <summary>Whether an avatar address names a picture on the web, and not a built-in one.</summary>
    public static bool IsWebPicture(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? parsed) && parsed.Scheme == "https";

    /// <summary>Replaces the player's picture if the body is one. Whether it did is told in a later frame.</summary>
    public static void Store(string? playerId, byte[] body, Action<bool> ended)
    {
        if (!IsPicture(body) || Common.DownloadedPhotoPath(playerId) is not { } path)
        {
            ended(false);
            return;
        }
        var file = FileWriter.For(path, isAwaited: true);
        file.Replace(body);
        file.WhenDone(() => ended(file.Failure is null));
    }

    private static bool IsPicture(byte[] body)
    {
        using var data = SKData.CreateCopy(body);
        using SKCodec? codec = SKCodec.Create(data);
        return codec is { Info: { Width: <= MaxSide, Height: <= MaxSide } } && codec.GetPixels(out _) == SKCodecResult.Success;
    }
}
