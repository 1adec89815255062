using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Pause;

/// <summary>Asks whether to leave the running level for the city, which counts as losing it.</summary>
public sealed class EnterReturnMainPanel : StandardPanel
{
    private Action? quitToCityCB;
    private bool hasLeft;

    protected override float Dim => LightDim;

    public void SetQuitToCityAction(Action action) => quitToCityCB = action;

    public void OnCloseBtnClick()
    {
        if (RunningLevel.IsSingleTouch && !hasLeft)
            Close();
    }

    public void OnEnterBtnClick()
    {
        if (!RunningLevel.IsSingleTouch || hasLeft)
            return;

        // The panels stay until the next scene comes, so a second click must not lose the level again.
        hasLeft = true;
        JackpotLuckyWheelManager.Instance.RestaurantGameDoneProcess(false);
        GameInstance.SwitchStatus(EGameStatus.EGSFinish);
        PlayerRuntimeData.LastPassedMaxLevel(PlayerRuntimeData.PlayerSelectedLevel);
        CDManager.ExtraHandle<ComboInfoTable>()?.GameIsDoneRefreshComboTime();
        LoseHeart();
        Global.JumpToLastSelectCity(false);
        PropManager.Init();
        quitToCityCB?.Invoke();
        quitToCityCB = null;
        if (RunningLevel.Type == LevelType.LT_Normal)
            Global.IsPauseClickReturenMainCity = true;
        Global.SaveNetData();
        EventStateManager.Instance.RefreshActivitySeverData();
    }

    protected override void Fill() => RunningLevel.DressRibbon(mBaseBg!);

    private static void LoseHeart()
    {
        PlayerRuntimeData.IsPlayReduceEnergy = true;

        // The heart paid at the start may have grown back meanwhile.
        if (PlayerRuntimeData.PlayerEnergy() == Common.GetPlayerMaxEnergy())
            PlayerRuntimeData.PlayerEnergy(-1);
        PlayerRuntimeData.IsHeartOnUse = false;
    }
}
