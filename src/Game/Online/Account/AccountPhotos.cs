using Harborbite.Engine.Drawing;

namespace Harborbite.Online.Account;

/// <summary>Shows the photo that belongs to a player's account.</summary>
public static class AccountPhotos
{
    extension(Common)
    {
        /// <summary>
        /// Shows a player's photo if it is on this computer. The address is a portrait's number or that of a downloaded picture.
        /// </summary>
        public static bool CheckAndSetPlayerLocalPhoto(Image image, string? address, string playFabId)
        {
            if (playFabId == Global.FBPFmanager.GetLocalPlayFabID())
                address = Common.ReCheckPlayerSelfPhoto(address);
            if (string.IsNullOrEmpty(address))
                return false;
            if (address.Contains(Common.HTTPPrefix))
                return Common.HasDownloadedPhoto(playFabId) && Common.SetPlayerPhotoIsUrlDownLoadPhoto(image, playFabId);
            Common.SetPlayerPhotoIsUseLocalPic(image, address);
            return true;
        }

        /// <summary>
        /// The same with a frame, on an object that has "Frame" and "Photo/Icon". Without a photo it shows the neutral picture.
        /// </summary>
        public static bool CheckAndSetPlayerLocalPhoto(Node photoNode, string? address, string playFabId, int avatarFrame)
        {
            if (photoNode.Find<Image>("Frame") is not { } frame || photoNode.Find<Image>(Common.PhotoInNode) is not { } icon)
            {
                Log.Error("[CheckAndSetPlayerLocalPhoto] SetPhoto  Error");
                return false;
            }

            Common.SetPlayerPhotoFrame(frame, avatarFrame);
            icon.Node.DestroyChildren();
            bool isShown = Common.CheckAndSetPlayerLocalPhoto(icon, address, playFabId);
            if (!isShown)
                Common.SetPlayerPhotoIsNormalPic(icon);
            return isShown;
        }
    }
}
