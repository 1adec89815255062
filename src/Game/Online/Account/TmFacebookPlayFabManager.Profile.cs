using System.Text.Json;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Text;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online.Account;

// Keeps the player's public name, picture and frame in step between the save and the services.
public partial class TmFacebookPlayFabManager
{
    public const int PfDisplayNameMinLength = 3;
    public const int PfDisplayNameMaxLength = Common.MaxNameLenght;

    /// <summary>Takes the frame, and the picture if it lies on the web, from the game server's profile.</summary>
    public void CheckMySelfPic() => ServerApi.GetUserProfile(
        new GetUserProfileRequest(Account.LocalPlayFabID),
        result =>
        {
            if (result?.userProfile is not { } profile)
                return;
            PlayerRuntimeData.SetPlayerPersonalAvatarFrameId(profile.avatarFrame);
            DownPlayerSelfPic(profile.avatarUrl);
        },
        error => ShowFailMessage(error.ErrorMessage ?? "", stop: false));

    /// <param name="address">A web address, or the number of a built-in picture.</param>
    public void UpdatePlayerPersonalPhoto(string address) =>
        Backend?.UpdateAvatarUrl(Ticket, address, reply => HandleReply(reply, stop: false));

    /// <summary>Sends the name, padded or cut to the length that the backend takes.</summary>
    public void UpdatePlayerDisplayName(string displayName)
    {
        if (!CheckNetwork.Check() || !Account.IsLoginPF)
            return;
        string fitted = displayName.CutToUnits(PfDisplayNameMaxLength).PadRight(PfDisplayNameMinLength);
        Backend?.UpdateDisplayName(Ticket, fitted, reply => HandleReply(reply, stop: false));
    }

    private static void SaveSocialName(ServiceReply<string> reply)
    {
        try
        {
            if (reply.Succeeded && JsonSerializer.Deserialize<SocialProfile>(reply.Value)?.name is { Length: > 0 } name)
                PlayerRuntimeData.PlayerLocalName(name, needUp: true);
        }
        catch (JsonException error)
        {
            Log.Warning($"The social network's profile cannot be read: {error.Message}");
        }
    }

    private void DownPlayerSelfPic(string? address) => DownLoadSinglePlayerPic(address, Account.LocalPlayFabID, null);

    private void UpLoadMyFbPicToPlayFab(Action next)
    {
        string address = Common.SplicePlayerFBPhotoUrl(Social?.CurrentToken?.UserId);
        DownPlayerSelfPic(address);
        Backend?.UpdateAvatarUrl(Ticket, Common.ReCheckPlayerSelfPhoto(address)!, reply => ContinueChain(reply, next, Log.Warning));
    }

    private void GetPlayFabDisplayName() => Backend?.GetDisplayName(Ticket, reply => HandleReply(reply, stop: false, CheckDisplayName));

    private void CheckDisplayName(string name)
    {
        if (name != "")
            PlayerRuntimeData.PlayerLocalName(name);
        else
            Social?.GetGraph("me?fields=name", SaveSocialName);
    }

    private sealed record SocialProfile(string? name);
}
