using Harborbite.Core.Utilities;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Storage;
using SkiaSharp;

namespace Harborbite.Online;

/// <summary>The downloaded pictures of players, one file for each. Ids and bodies come from outside, so both are checked.</summary>
public static class PlayerPictures
{
    public const int MaxBytes = 1024 * 1024;

    private const int MaxSide = 2048;
    private const int MaxIdLength = 64;

    /// <summary>Whether an avatar address names a picture on the web, and not a built-in one.</summary>
    public static bool IsWebPicture(string? address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? parsed) && parsed.Scheme == "https";

    public static bool Exists(string? playerId) => File.Exists(PathOf(playerId));

    /// <summary>The player's file, or null for an id that may not become a file name.</summary>
    public static string? PathOf(string? playerId) =>
        playerId is { Length: > 0 and <= MaxIdLength } && playerId.All(char.IsAsciiLetterOrDigit) ? $"{TmPath.SavePath}{playerId}.png" : null;

    /// <summary>Replaces the player's picture if the body is one, and answers whether it did.</summary>
    public static bool Store(string? playerId, byte[] body)
    {
        using SKBitmap? picture = Decode(body);
        if (picture is null || PathOf(playerId) is not { } path)
            return false;
        try
        {
            SafeFile.Write(path, body);
            return true;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"The picture of {playerId} could not be written: {error.Message}");
            return false;
        }
    }

    /// <summary>The player's picture; null if there is none that can be read.</summary>
    public static Sprite? Load(string? playerId)
    {
        try
        {
            using SKBitmap? picture = Exists(playerId) ? Decode(File.ReadAllBytes(PathOf(playerId)!)) : null;
            if (picture is null)
                return null;
            using var recorder = new SKPictureRecorder();
            using var image = SKImage.FromBitmap(picture);
            recorder.BeginRecording(SKRect.Create(image.Width, image.Height)).DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
            return new Sprite($"player {playerId}", recorder.EndRecording());
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            Log.Warning($"The picture of {playerId} cannot be read: {error.Message}");
            return null;
        }
    }

    private static SKBitmap? Decode(byte[] body)
    {
        using var data = SKData.CreateCopy(body);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec is not { Info: { Width: <= MaxSide, Height: <= MaxSide } })
            return null;
        var picture = new SKBitmap(codec.Info.Width, codec.Info.Height);
        if (codec.GetPixels(picture.Info, picture.GetPixels()) == SKCodecResult.Success)
            return picture;
        picture.Dispose();
        return null;
    }
}
