/*
 * Fills the dialog from a CityBuilding in FileInfo, which hands the player's key count to
 * SetKeyNum and the reward package to InitReward. InitReward builds one LockBuildRewardItem row
 * for each reward. The find-key button closes the dialog and starts CameraHandle's content move,
 * and OpenLevelSelcetPanel may follow when the time of that move is up.
 */
using Harborbite.City.Celebrations;
using Harborbite.City.LevelSelect;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Buildings;

/// <summary>Tells how many keys a locked building needs and what it gives, and leads to the next key.</summary>
public sealed class LockBuildingDialog : StandardPanel
{
    private const string RowPath = "Assets/Prefabs/UI/Rewards/LockBuildRewardItem.prefab";
    /// <summary>
    /// Serves as both the camera's travel time and the delay before the level panel, so the two
    /// stay in step.
    /// </summary>
    private const float MoveSeconds = 0.5f;

    [Child("BG/TitleImg/TitleTxt")]
    private readonly Label titleTxt = null!;

    [Child("BG/BuildingImg")]
    private readonly Image buildingImg = null!;

    [Child("BG/BuildingNameTxt")]
    private readonly UIText nameTxt = null!;

    [Child("BG/KeySlider")]
    private readonly ProgressBar keySlider = null!;

    [Child("BG/KeySlider/KeyNumTxt")]
    private readonly Label keyNumTxt = null!;

    [Child("BG/ShowReward/Content")]
    private readonly Node content = null!;

    public void FileInfo(CityBuilding building)
    {
        titleTxt.Text = LanguageManager.Instance.GetText(BuildingRewardPanel.TitleOf(building.buildingType));
        buildingImg.Sprite = Assets.Load<Sprite>(BuildingAssets.RewardPicture(PlayerRuntimeData.PlayerSelectedWorld, building.Id));
        nameTxt.ChangeKey(building.NameId);
        bool isLandmark = !building.IsRestaurant;
        // The sparkle and the lock picture are switched both ways, so refilling the dialog for a
        // restaurant hides what a landmark showed.
        Node.Child("BG/ItemSparkleYellow").Active = isLandmark;
        buildingImg.Node.Child("lockedImg").Active = isLandmark;
        SetKeyNum(PlayerRuntimeData.PlayerKeys(), building.UnlockLevel);
        InitReward(building.RewardPackage);
    }

    public void SetKeyNum(int curNum, int maxNum)
    {
        keyNumTxt.Text = $"{curNum}/{maxNum}";
        keySlider.MaxValue = maxNum;
        keySlider.Value = curNum;
    }

    public void InitReward(int awardsId)
    {
        // Old rows go first; otherwise a second call would add its rewards below the earlier ones.
        content.DestroyChildren();
        foreach (Reward item in Reward.Package(awardsId))
            Assets.Load<Template>(RowPath)?.Instantiate(content).Require<LockBuildRewardItem>().FillInfo(item.Item, item.Count);
    }

    public void OnFindKeyBtnClick() => CloseAfter(() =>
    {
        CameraHandle.Instance?.CheckContentMove(MoveSeconds);
        // While the first restaurant is still locked, the camera goes to the first building
        // instead of a level, so no level panel follows. Without a MainSceneManager the comparison
        // with true fails too.
        if (MainSceneManager.instance?.CheckFirstRestauantUnlocked() == true)
            After(MoveSeconds, OpenLevelSelcetPanel);
    });

    public void OpenLevelSelcetPanel()
    {
        // The guide's search runs before PlayerBlueBtnLevel is read; if that level is not valid,
        // no panel opens.
        MainSceneManager.instance?.Guide.FindMoveToKeyLevel();
        if (PlayerRuntimeData.IsVaildLevel(PlayerRuntimeData.PlayerBlueBtnLevel))
            UIManager.CheckOpenLevelPanel(PlayerRuntimeData.PlayerBlueBtnLevel);
    }
}

/// <summary>One of the rewards that a locked building promises.</summary>
public sealed class LockBuildRewardItem : Component
{
    [Child("ItemImg")]
    private readonly Image rewardImg = null!;

    [Child("RewardTxt")]
    private readonly Label rewardTxt = null!;

    public void FillInfo(int PropID, int Count)
    {
        rewardImg.Sprite = ItemIcons.Of(PropID);
        rewardTxt.Text = $" {Booster.Amount(PropID, Count)}";
    }
}
