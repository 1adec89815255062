using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.Core.CommonDefine;

// The photos, frames and names of players, and the icons of items.
public static partial class Common
{
    private const string NeutralPicture = "Assets/Textures/UI/Common/normalPic";
    private const string DefaultPhoto = "normal";
    internal const string PhotoInNode = "Photo/Icon";

    /// <summary>The width for which animated avatars and icons are made.</summary>
    private const float AnimatedWidth = 220;

    /// <summary>Whether the save names a user of the social network.</summary>
    public static bool HasSocialIdentity => PlayerRuntimeData.GetFacebookID() is { Length: > 0 } and not "0";

    private static HeadImageInfoTable HeadImages => CDManager.Table<HeadImageInfoTable>();

    public static string SplicePlayerFBPhotoUrl(string? userId) =>
        $"{Addresses.Current.SocialPictures}{userId}/picture?width=108&height=108";

    /// <summary>
    /// The source of the player's own photo: the chosen portrait's number, else the social picture, else the given address.
    /// </summary>
    public static string? ReCheckPlayerSelfPhoto(string? address)
    {
        int portrait = PlayerRuntimeData.GetPlayerPersonalPhotoId();
        if (portrait > 0)
            return $"{portrait}";
        if (HasSocialIdentity && Addresses.Current.SocialPictures != "")
            return SplicePlayerFBPhotoUrl(PlayerRuntimeData.GetFacebookID());
        return address;
    }

    /// <summary>The file of a player's downloaded picture; null for an identifier that is not fit to name a file.</summary>
    public static string? DownloadedPhotoPath(string? playFabId) =>
        playFabId is { Length: > 0 } && playFabId.All(char.IsAsciiLetterOrDigit) ? TmPath.SavePath + playFabId + PngSuffix : null;

    public static bool HasDownloadedPhoto(string playFabId) => File.Exists(DownloadedPhotoPath(playFabId));

    /// <summary>Shows a player's downloaded picture. One that is missing or damaged changes nothing.</summary>
    public static bool SetPlayerPhotoIsUrlDownLoadPhoto(Image image, string playFabId)
    {
        string? path = DownloadedPhotoPath(playFabId);
        if (path is null || Sprite.FromFile(path) is not { } photo)
        {
            Log.Warning($"Path:{path}   is not Exists!!!");
            return false;
        }

        image.Sprite = photo;
        return true;
    }

    /// <param name="pictureName">A portrait's number; anything else gives the default photo.</param>
    public static void SetPlayerPhotoIsUseLocalPic(Image image, string pictureName)
    {
        image.Node.DestroyChildren();
        SetPlayerPhotoIsUseLocalPic(image, int.TryParse(pictureName, out int id) ? id : 0, withAnimation: true);
    }

    public static void SetPlayerPhotoIsUseLocalPic(Image image, int headImageId, bool withAnimation)
    {
        SetPlayerPhotoLockPic(image, HeadImages.GetHeadImageInfoDic().GetValueOrDefault(headImageId)?.route ?? DefaultPhoto);
        if (withAnimation)
            CreateDAvatar(headImageId, image.Node);
    }

    /// <summary>Adds the portrait's animated avatar, if it has one.</summary>
    public static void CreateDAvatar(int headImageId, Node parent) =>
        AddAnimated(DynamicPhotoPath, HeadImages.GetHeadImageInfoDAvatareByID(headImageId), parent);

    /// <summary>A frame that this version does not have, as another player may wear, is shown as the plain one.</summary>
    public static void SetPlayerPhotoFrame(Image image, int frame) =>
        image.Sprite = Assets.TryLoad<Sprite>($"{PersonalFramePath}{frame}") ?? Assets.Load<Sprite>($"{PersonalFramePath}0");

    /// <summary>Shows the player's own frame.</summary>
    public static void CheckPlayerFrame(Image image)
    {
        int frame = PlayerRuntimeData.GetPlayerPersonalAvatarFrameId();
        if (frame >= 0)
            SetPlayerPhotoFrame(image, frame);
    }

    public static void SetPlayerPhotoLockPic(Image image, string pictureName) =>
        image.Sprite = Assets.Load<Sprite>(PersonalPhotoPath + pictureName);

    public static void SetPlayerPhotoIsNormalPic(Image image) => image.Sprite = Assets.Load<Sprite>(NeutralPicture);

    public static void SetPlayerPhotoIsNormalPic(Node photoNode)
    {
        Image? icon = photoNode.Find<Image>(PhotoInNode);
        if (IsThere(icon, "[SetPlayerPhotoIsNormalPic] SetPhoto  not have IconNode"))
            SetPlayerPhotoIsNormalPic(icon);
    }

    /// <summary>The name of a player with a special frame is golden, and light sweeps over it.</summary>
    public static void CheckPlayerNameColor(Label name, int frameId)
    {
        name.Node.DestroyChildren();
        name.Color = frameId < 1 ? Color.White : new Color(1, 0.88f, 0);
        if (frameId >= 1)
            Assets.Load<Template>(DynamicPhotoPath + "TextStreamer")?.Instantiate(name.Node);
    }

    public static void InitPropItemIcon(int itemId, Image image)
    {
        image.Sprite = Assets.Load<Sprite>(PropItemIconPath + CDManager.Table<BoosterInfoTable>().GetPropUseImgByID(itemId, isUseFix: 1));
        CheckAndCreateDynamicon(itemId, image.Node);
    }

    /// <summary>Replaces the object's children by the item's animated icon, if it has one.</summary>
    public static void CheckAndCreateDynamicon(int itemId, Node parent)
    {
        parent.DestroyChildren();
        AddAnimated(DynamicItemPath, CDManager.Table<BoosterInfoTable>().GetPropDynamicIconByID(itemId), parent);
    }

    private static void AddAnimated(string folder, string name, Node parent)
    {
        if (name != "")
            Assets.Load<Template>(folder + name)?.Instantiate(parent).Scale = new(parent.Size.X / AnimatedWidth);
    }
}
