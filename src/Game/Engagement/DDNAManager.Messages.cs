using Harborbite.Online.Outside;
using Harborbite.UI;

namespace Harborbite.Engagement;

// The image messages of campaigns: special offers, which are kept for their panels, and plain notices, which wait for the city.
public static partial class DDNAManager
{
    public static void DefaultImageMessageHandler(ImageMessage? imageMessage)
    {
        if (imageMessage is null)
        {
            Log.Info("Engage didn't return an image message.");
            return;
        }

        bool isTaken = false;
        foreach (IImageMessageListener feature in FeatureList.Of<IImageMessageListener>())
            isTaken |= feature.TryTake(imageMessage);
        if (!isTaken)
            State.NoticeImgMsgList.Add(imageMessage);
    }

    /// <summary>The queue of notices itself: their panel removes what it has shown.</summary>
    public static List<ImageMessage> GetAllNoticeImgMsgList() => State.NoticeImgMsgList;

    public static void CheckAndOpenNoticeImgMsg()
    {
        if (State.NoticeImgMsgList.Count > 0)
            UIManager.OpenPanel(Common.NoticeImgMsgCtrlPanel);
    }

    /// <summary>Keeps the picture of a special offer for the offer's panel.</summary>
    public static void KeepPicture(int title, ImageMessage message) => State.IMGMessage[title] = message;

    /// <summary>Builds the picture of the special offer with this title; null if there is no such offer.</summary>
    public static Node? GetShowGameObject(int tittle, Node parent) =>
        State.IMGMessage.TryGetValue(tittle, out ImageMessage? message) ? GetShowGameObject(message, parent) : null;

    /// <summary>Builds a message's picture, which has a button "Close".</summary>
    public static Node GetShowGameObject(ImageMessage imageMessage, Node parent) => ImageMessageCard.Create(imageMessage, parent);
}
