using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Profile;

/// <summary>
/// Shows the cloud's progress, or the second that this computer has, beside the one that is played, and goes on with the one that the
/// player keeps.
/// </summary>
public sealed class ReplaceProgressDialog : StandardPanel
{
    private const int contServerID = TextIds.GoOnWithCloud;
    private const int contLocalID = TextIds.GoOnWithDevice;
    private const float PageButtonX = 220;
    private const string GoldIcons = "UI/Icons/Gold/";

    [Child("BG/InnerBG/ServerBg")] private readonly Node serverCard = null!;
    [Child("BG/InnerBG/DeviceBg")] private readonly Node deviceCard = null!;
    [Child("BG/InnerBG")] private readonly Node mInnerBg = null!;
    [Child("BG/Warnning")] private readonly Node mWarnning = null!;
    [Child("BG/Warnning/Title/Text")] private readonly Label mWarningTitleTxt = null!;
    [Child("BG/Warnning/NoBtn")] private readonly Node backButton = null!;
    [Child("BG/Warnning/ConfirmBtn")] private readonly Node confirmButton = null!;
    [Child("BG/Notice")] private readonly Node mNotice = null!;

    private TmSaveData.TableItem cloud = null!;
    private bool isCloud;
    private bool mIsUseServerData;
    private bool isUploading;
    private Action? MainSceneStartAct;
    private Action? TuroialAct;

    public void SetMainSceneStartAct(Action? action) => MainSceneStartAct = action;

    public void SetTutorialAct(Action? action) => TuroialAct = action;

    public void Choose(bool useCloud)
    {
        if (mWarnning.Active || mNotice.Active || isUploading)
            return;
        mIsUseServerData = useCloud;
        int cloudOrDevice = useCloud ? contServerID : contLocalID;
        mWarningTitleTxt.Text = LanguageManager.Instance.GetText(isCloud ? cloudOrDevice : TextIds.GoOnWithThis);
        ShowPage(mWarnning);

        // Where he has just clicked, the warning has the way back.
        float side = useCloud ? -1 : 1;
        backButton.AnchoredPosition = new Vector2(side * PageButtonX, backButton.AnchoredPosition.Y);
        confirmButton.AnchoredPosition = new Vector2(-side * PageButtonX, confirmButton.AnchoredPosition.Y);
    }

    public void CancelChoice() => ShowPage(mInnerBg);

    public void ConfirmChoice()
    {
        if (mIsUseServerData || !isCloud)
        {
            ShowPage(mNotice);
            return;
        }

        // Should this upload fail, the next one replaces the cloud's copy, and no start restores it.
        PlayerRuntimeData.OverruleCloudCopy(cloud);
        isUploading = true;
        ShowPage(mInnerBg);
        Global.FBPFmanager.StartToUpLoadFile(UpLoadReason.FromReplaceUseLocal);
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
    }

    /// <summary>Ends the wait for the upload of the device's progress.</summary>
    public void OpenNoticePanel()
    {
        if (!isUploading)
            return;
        isUploading = false;
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
        ShowPage(mNotice);
    }

    public void GoOn()
    {
        bool isInStart = Global.IsOnTitle;
        Close();
        if (!isCloud)
        {
            KeepChosen();
            return;
        }
        Global.AfterCompareTimeStamp_NeedReplace = false;
        if (mIsUseServerData)
            TakeCloudProgress(isInStart);
        else if (isInStart)
            Global.JumpGameMainScene();
        else if (Global.FBPFmanager.IsSocialLoginGiftOwed)
            UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
        else
            Global.FBPFmanager.CheckAndPlayActionAfterLogFb();

        // The store hands over what was bought meanwhile once more, and the save that counts now says what of that it lacks.
        PurchaseManager.InitializePurchasing();
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        Action? waiting = TuroialAct + MainSceneStartAct;
        TuroialAct = null;
        MainSceneStartAct = null;
        waiting?.Invoke();
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
    }

    protected override void Fill()
    {
        // In this order: from then on nothing switches input.
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, this, enable: true);
        Global.SaveChoice.Hold(this);
        TmSaveData.TableItem? second = Given<Args>()?.Second;
        isCloud = second is null;
        cloud = second ?? PlayerRuntimeData.ServerData ?? throw new InvalidOperationException("There is no cloud copy to compare with.");
        mIsUseServerData = false;
        isUploading = false;
        ShowPage(mInnerBg);

        int cloudCity = Math.Min(cloud.PlayerWorldInfos.Count, Common.CityScenes.Count);
        int deviceCity = Math.Min(PlayerRuntimeData.GetUsableCity(), Common.CityScenes.Count);
        (int cloudHeading, int deviceHeading) = Headings();
        FillCard(serverCard, cloud, cloudCity, cloudHeading);
        FillCard(deviceCard, PlayerRuntimeData.SaveDataRef!, deviceCity, deviceHeading);
    }

    private (int Cloud, int Device) Headings()
    {
        if (isCloud)
            return (TextIds.CloudCopy, TextIds.ThisDevice);
        if (PlayerRuntimeData.IsPlayedMeanwhile)
            return (TextIds.SavedBefore, TextIds.PlayedMeanwhile);
        return (TextIds.PlayedMeanwhile, TextIds.SavedBefore);
    }

    protected override void Update(float seconds)
    {
        // The busy state ends by itself if there is no answer for too long.
        if (isUploading && PlayerStatus.PlayerGS != EPlayerGameStatus.EPGS_Busyness)
            OpenNoticePanel();
    }

    private static void FillCard(Node card, TmSaveData.TableItem save, int city, int heading)
    {
        Write("Heading", LanguageManager.Instance.GetText(heading));
        Write("city", LanguageManager.Instance.GetCityName(city));
        Write("LevelTxt", PlayerRuntimeData.PassedMaxLevelIn(save, city));
        Write("CityGoldTxt", save.PlayerWorldInfos[city - 1].Golds);
        Write("YachtGoldTxt", save.YachtGolds);
        Write("DiamondTxt", save.PlayerDiamons);
        Write("LastSaveTime", SaveDates.Parse(save.LastPlayedTime ?? save.LastSaveTime)?.ToString("yyyy-MM-dd HH:mm"));
        card.Child("CityGoldImg").Require<Image>().Sprite = Assets.Load<Sprite>(GoldIcons + city);

        void Write(string label, object? value) => card.Child(label).Require<Label>().Text = $"{value}";
    }

    private void ShowPage(Node page)
    {
        foreach (Node other in (ReadOnlySpan<Node>)[mInnerBg, mWarnning, mNotice])
            other.Active = other == page;
    }

    private void KeepChosen()
    {
        if (!mIsUseServerData)
        {
            PlayerRuntimeData.KeepPlayedSave();
            return;
        }
        PlayerRuntimeData.TakeSecondSave(cloud);
        Global.UseServeDataJumpScene();
    }

    private void TakeCloudProgress(bool isInStart)
    {
        PlayerRuntimeData.ServerData = cloud;
        PlayerRuntimeData.ReplaceServerDataToLocal();
        Global.UseServeDataJumpScene();
        if (!isInStart)
            Global.FBPFmanager.ResetActionAfterLogFb();
    }

    /// <summary>For another save than the cloud's.</summary>
    public sealed record Args(TmSaveData.TableItem Second) : PanelArgs(Common.GameProgressReplaceDialog);
}
