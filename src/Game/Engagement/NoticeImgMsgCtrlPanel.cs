/*
 * Works through the notice list that DDNAManager holds, whose first entry is always the one on
 * screen. Open builds a card for it and fades the panel in. Close, which is also bound to each
 * card's Close button, destroys the card, drops the entry and builds the next card, or shuts the
 * panel once the list is empty.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Tweens;
using Harborbite.Online.Outside;
using Harborbite.UI;

namespace Harborbite.Engagement;

/// <summary>Shows the notices of the engagement service, one after another.</summary>
public sealed class NoticeImgMsgCtrlPanel : WinBase
{
    private const float FadeSeconds = 0.45f;
    private const float DimAlpha = 0.87f;

    private Node? ImgMsgGo;

    private static List<ImageMessage> NoticeImgMsgList => DDNAManager.GetAllNoticeImgMsgList();

    public override void Open()
    {
        if (IsOpened || NoticeImgMsgList.Count == 0)
            return;
        base.Open();
        CreatImgMsgGo();
        PlayOpenAnimation();
    }

    /// <summary>Goes on to the next notice; the panel closes only after the last.</summary>
    public override void Close()
    {
        // Closing is ignored during the fade, so a quick tap cannot drop a notice before it has
        // been seen.
        if (!IsOpened || IsAnimationing)
            return;
        ImgMsgGo?.Destroy();
        // Removal must come before the count: with two notices, the first Close leaves one and
        // shows it without a new fade.
        NoticeImgMsgList.RemoveAt(0);
        if (NoticeImgMsgList.Count > 0)
        {
            CreatImgMsgGo();
            return;
        }
        base.Close();
        Node.Active = false;
        ReviveAnimFinishCallback();
    }

    public override void PlayOpenAnimation()
    {
        LockInput(true);
        Node.Active = true;
        IsAnimationing = true;
        mPanelImg!.Alpha = DimAlpha;
        mBaseBg!.Scale = Vector2.One;
        Node.Opacity = 0;
        Node.FadeTo(1, FadeSeconds).OnComplete(() =>
        {
            IsAnimationing = false;
            OpenAnimFinishCallback();
        });
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
    }

    private void CreatImgMsgGo()
    {
        ImgMsgGo = DDNAManager.GetShowGameObject(NoticeImgMsgList[0], mBaseBg!);
        ImgMsgGo.Child<Button>("Close").Clicked.Set(Close);
    }
}
