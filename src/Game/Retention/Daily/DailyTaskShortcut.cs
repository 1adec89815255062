using Harborbite.City;
using Harborbite.City.Levels;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.UI;
using static Harborbite.ConfigureTable.EDailyTaskType;

namespace Harborbite.Retention.Daily;

/// <summary>The way from a task to the place where it can be done: a level, an upgrade panel or the yacht.</summary>
public sealed class DailyTaskShortcut
{
    /// <summary>The first one, which has a juicer.</summary>
    internal const int JuiceRestaurant = 1;

    private const string UpgradePanel = "DeviceUpgradePanel_";
    private const float ToLevelSeconds = 1;
    private const float ToBuildingSeconds = 1.5f;

    /// <summary>The kind of the task whose place is still to be reached; 0 for none.</summary>
    public EDailyTaskType CurGotoDtType { get; private set; }

    private static MainSceneManager? Map => MainSceneManager.instance;

    private static bool IsInOlderCity => PlayerRuntimeData.CanSelectWorld() != PlayerRuntimeData.PlayerSelectedWorld;

    /// <summary>The yacht asks this once its slot machine is ready.</summary>
    public bool IsNeedOpenSlotInYatch() => CurGotoDtType is EDTT_PlaySlot or EDTT_SlotRewardProp;

    /// <summary>The way is over, whether or not it led anywhere.</summary>
    public void GotoSucessed() => CurGotoDtType = EDTT_Invalid;

    public void GoToTaskTarget(EDailyTaskType type)
    {
        if (type is EDTT_Invalid or EDTT_Target)
            return;
        CurGotoDtType = type;
        UIManager.ClosePanel(Common.DailyTaskDialog);
        switch (type)
        {
            case EDTT_RecoverHeart or EDTT_ReplaceNewSkin or EDTT_PlaySlot or EDTT_SlotRewardProp:
                GotoYatch();
                break;
            case EDTT_Upgrade or EDTT_UpgradeCostGold:
                OpenCurDeviceUpgradePanel();
                break;
            case EDTT_CollectKey:
                OpenLevel(path => path.GetContainsKeyLevel());
                break;
            case EDTT_CollectTicket:
                OpenLevel(path => path.GetContainsTicketLevel());
                break;
            case EDTT_Completed3StarLevel:
                OpenLevel(path => path.GetContainsStarLevel((int)ELevelStatus.LS_Passed2));
                break;
            case EDTT_GetGoodTimes:
                OpenLevel(path => path.GetContainsGoalLevel(GoalType.ForLikes));
                break;
            case EDTT_WatchAds or EDTT_GetDiamond or EDTT_UnlockBuilding or EDTT_UnlockNewCity or EDTT_SpendDiamond or EDTT_WatchHeartAds
                or EDTT_InviteFriend or EDTT_AddFriend or EDTT_SendHeartToFriend or > EDTT_FullSatisfaction:
                GotoSucessed();
                break;
            case EDTT_OrangeJuice:
                OpenLevel(path => path.GetLevelOfRestaurant(JuiceRestaurant));
                break;
            default:
                OpenLevel();
                break;
        }
    }

    private void GotoYatch()
    {
        if (PlayerRuntimeData.ShipShopType() == 0)
            GotoSucessed();
        else if (Map is null)
            HandleBoarding(Global.JumpSceneToHome());
        else
            Map.Guide.GoAboard(HandleBoarding);
    }

    private void HandleBoarding(bool isOnTheWay)
    {
        if (!isOnTheWay || !IsNeedOpenSlotInYatch())
            GotoSucessed();
    }

    private void OpenCurDeviceUpgradePanel()
    {
        int level = PlayerRuntimeData.PlayerMaxLevel();
        LevelInfo? newest = CDManager.Table<LevelInfoTable>().GetLevelInfo(PlayerRuntimeData.PlayerSelectedWorld, level, 1);
        if (newest is not null)
            UIManager.OpenPanel(UpgradePanel + newest.region);
        GotoSucessed();
    }

    /// <summary>
    /// Opens the panel of the newest level that still has a star to win, or of one that suits the task. Where an older city has none, the
    /// way leads to the world map.
    /// </summary>
    private void OpenLevel(Func<LevelPath, int>? choose = null)
    {
        bool isFirstRestaurantLocked = Map?.CheckFirstRestauantUnlocked() == false;
        if (isFirstRestaurantLocked && CameraHandle.Instance!.CheckContentMove(ToBuildingSeconds, GotoSucessed))
            return;

        int level = Map is null || choose is null ? Common.InvaildLevel : choose(Map.Path);
        if (PlayerRuntimeData.IsVaildLevel(level) && CameraHandle.Instance!.MoveToLevel(level, ToLevelSeconds, () => Open(level)))
            return;

        int newest = PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: false);
        if (PlayerRuntimeData.IsVaildLevel(newest) && (choose is null || !IsInOlderCity))
            Open(newest);
        else if (IsInOlderCity)
            Global.JumpSceneAsync(Common.GameWorldMapName);
        GotoSucessed();
    }

    private void Open(int level)
    {
        UIManager.CheckOpenLevelPanel(level);
        GotoSucessed();
    }
}
