using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Online;

namespace Harborbite.Profile;

/// <summary>One picture to choose from, or the placeholder for those that are still locked.</summary>
public sealed class PersonalInfoItem : Component
{
    private const string lockPhotoPath = "None";
    private const float HintSeconds = 0.2f;

    [Child("Photo")] private readonly Image ChoosePhoto = null!;
    [Child("Pick")] private readonly Image pickFrameImg = null!;
    [Child("Lock")] private readonly Node lockSign = null!;
    [Child("HintItem")] private readonly Node HintItem = null!;

    private Action<PersonalInfoItem>? callback;

    public PersonalPhotoType curPhotoType { get; private set; }

    public int photoId { get; private set; }

    public void SetInfo(PersonalPhotoType photoType, int id, Action<PersonalInfoItem> clicked)
    {
        curPhotoType = photoType;
        photoId = id;
        callback = clicked;
        HintItem.Scale = Vector2.Zero;
        lockSign.Active = photoType == PersonalPhotoType.Lock;
        Common.CheckPlayerFrame(pickFrameImg);
        if (photoType == PersonalPhotoType.FbSelf)
            Common.SetPlayerPhotoIsUrlDownLoadPhoto(ChoosePhoto, Global.FBPFmanager.GetLocalPlayFabID());
        else if (photoType == PersonalPhotoType.UnLock)
            Common.SetPlayerPhotoIsUseLocalPic(ChoosePhoto, id, withAnimation: true);
        else
            Common.SetPlayerPhotoLockPic(ChoosePhoto, lockPhotoPath);
    }

    public void SetItemIsPicked(bool isPicked) => pickFrameImg.Node.Active = isPicked;

    public void ShowHint(bool isShown)
    {
        // The hint opens towards the middle, so that the edge of the list does not cut it.
        float side = Node.ScreenPosition.X < View.ScreenSize.X / 2 ? 0 : 1;
        HintItem.Pivot = new Vector2(side, 0);
        HintItem.AnchoredPosition = HintItem.AnchoredPosition with { X = (side - 0.5f) * Node.Size.X };
        Tween.StopAll(HintItem);
        HintItem.ScaleTo(isShown ? 1 : 0, HintSeconds);
    }

    public void ItemOnClick() => callback?.Invoke(this);
}
