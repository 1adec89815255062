using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Settings;
using Harborbite.UI;

namespace Harborbite.Profile;

/// <summary>Shows the player's name, and lets the player choose a picture.</summary>
public sealed class PersonalInfoDialog : StandardDialog
{
    private const string itempath = Template.Folder + "UI/PersonalInfoItem";
    private const int OwnPicture = 0;
    private const int lockID = -999;
    private const float HintSeconds = 1.5f;

    [Child("BG/InnerBG1/PhotoPart/ScrollView")] private readonly ScrollView view = null!;
    [Child("BG/InnerBG1/PhotoPart/ScrollView/Viewport/Content")] private readonly GridLayout pictures = null!;
    [Child("BG/InnerBG1/NamePart/Base/NameTxt")] private readonly Label LocalNameTxt = null!;
    [Child("HidenBtn")] private readonly Node HidenBtn = null!;

    private readonly Dictionary<int, PersonalInfoItem> personalInfoItems = [];
    private int pickedID;

    public void OkBtnOnclick() => CloseAfter(StorePick);

    public void PencilBtnOnClick() => CloseAfter(() => UIManager.OpenPanel(Common.ModifyNameDialog));

    public void HideHint()
    {
        StopRoutines();
        HidenBtn.Active = false;
        personalInfoItems[lockID].ShowHint(false);
    }

    protected override void Fill()
    {
        string name = PlayerRuntimeData.PlayerLocalName();
        LocalNameTxt.Text = name == ProfileSave.PlaceholderName ? "" : name;
        HidenBtn.Active = false;
        InitPhotoItems();
        PhotoItemOnPick(PlayerRuntimeData.GetPlayerPersonalPhotoId());
        pictures.Rebuild();
        if (personalInfoItems.TryGetValue(pickedID, out PersonalInfoItem? picked))
            view.CentreOn(picked.Node);
    }

    private void InitPhotoItems()
    {
        pictures.Node.DestroyChildren();
        personalInfoItems.Clear();
        if (!Common.HasSocialIdentity && Common.HasDownloadedPhoto(Global.FBPFmanager.GetLocalPlayFabID()))
            CreateItem(PersonalPhotoType.FbSelf, OwnPicture);
        foreach (HeadImageInfo picture in CDManager.Table<HeadImageInfoTable>().GetUnLockHeadImageInfoList())
            CreateItem(PersonalPhotoType.UnLock, picture.id);
        CreateItem(PersonalPhotoType.Lock, lockID);
    }

    private void CreateItem(PersonalPhotoType photoType, int photoID)
    {
        PersonalInfoItem item = Assets.Load<Template>(itempath)!.Instantiate(pictures.Node).Require<PersonalInfoItem>();
        personalInfoItems[photoID] = item;
        item.Node.Name = $"Photo{photoID}";
        item.SetInfo(photoType, photoID, PhotoItemOnClick);
    }

    private void PhotoItemOnClick(PersonalInfoItem item)
    {
        if (item.curPhotoType != PersonalPhotoType.Lock)
        {
            PhotoItemOnPick(item.photoId);
            return;
        }

        item.ShowHint(true);
        HidenBtn.Active = true;
        After(HintSeconds, HideHint);
    }

    private void PhotoItemOnPick(int pickID)
    {
        pickedID = pickID;
        foreach (PersonalInfoItem item in personalInfoItems.Values)
            item.SetItemIsPicked(item.photoId == pickID);
    }

    private void StorePick()
    {
        if (pickedID == PlayerRuntimeData.GetPlayerPersonalPhotoId())
            return;
        PlayerRuntimeData.SetPlayerPersonalPhotoId(pickedID);
        PlayerRuntimeData.Save();
        if (Common.ReCheckPlayerSelfPhoto(null) is { } address)
            Global.FBPFmanager.UpdatePlayerPersonalPhoto(address);
        UIManager.UpdateOpendWindowInfo<SettingPanel>(Common.SettingPanel, settings => settings.ShowTheFaceBookHeadImgIcon());
    }
}
