using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Level.Customers;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Level.Control;

// What boosters do to the level, and the operations offered to a scene's own controls.
public partial class GameLogicManager
{
    private const int GlowsPerPan = 3;

    private bool isUsedAddCustomer;

    /// <summary>The glows of the no-burn booster: three for each kind of pan, one for each upgrade level.</summary>
    public Node[] GlowPans { get; set; } = [];

    /// <summary>The devices that show the no-burn booster's non-stick effect.</summary>
    public TmDevice[] HightLightDeviceList { get; set; } = [];

    public bool IsClearAllDemand { get; private set; }

    public int Max5ItemIdx { get; protected set; }

    public double CheckMax5Time { get; protected set; }

    /// <summary>Runs every frame of the auto-serve booster: a restaurant offers its finished dishes here.</summary>
    public virtual void AutoServer()
    {
    }

    /// <summary>The seconds or customers for which one of the short boosters still works; 0 for any other.</summary>
    public int BoosterLeft(EProp booster) => booster switch
    {
        EProp.EP_PropAutoServer => (int)MathF.Ceiling(Math.Max(0, autoServerTime)),
        EProp.EP_PropAddMoreTip => CusManager.DoubleTipNum,
        EProp.EP_PropOnlyDrink => CusManager.OnlyDrinkNum,
        _ => 0,
    };

    /// <summary>Gives a candy to every waiting customer, or a snack to the least patient one. Without a taker nothing is spent.</summary>
    public void UsePropInRestaurant(int PropID)
    {
        var isCandy = PropID == (int)EProp.EP_PropCandy;
        var neediest = PropID == (int)EProp.EP_PropSnack ? CusManager.GetDemandCustomerByMinSatisfaction() : null;
        var takers = CusManager.CurOnSeatCustomer
            .Where(guest => (isCandy || guest == neediest) && guest.MyStatus == ECustomerStatus.CS_Waiting)
            .ToList();
        foreach (var customer in takers)
        {
            customer.IsNormal = true;
            LevelScreens.Boosters?.UseCandySingle(customer, isCandy);
        }
        if (takers.Count > 0)
            PropManager.UseProp(PropID, BoostUsedLocation.LEVEL_HUD, 1, false);
    }

    public void UseAddMoreVistorsProp() => isUsedAddCustomer = true;

    /// <summary>Lets the first extra customer come at once.</summary>
    public void FixedCustomerPresentTimeByProp() => (isUsedAddCustomer, LastCustomerPresentTime) = (false, Time.Now);

    public void ShowNoBurnPanEffect() => Array.ForEach(HightLightDeviceList, device => device.ShowNonStickPanEffect());

    /// <summary>Runs every frame of the no-burn booster: a restaurant lights its pans here.</summary>
    public virtual void InitGlowPans()
    {
    }

    /// <summary>Lights one kind of pan: only the glow of its level when solo, else all up to it.</summary>
    public void InitGlowPans(int minUsableLevel, int level, int type, bool isSolo)
    {
        if (!PropManager.IsUseNoBurn || GlowPans.Length < GlowsPerPan || !CanUseItem(minUsableLevel))
            return;
        var first = Math.Min(type, GlowPans.Length / GlowsPerPan - 1) * GlowsPerPan;
        for (var i = 0; i < GlowsPerPan; i++)
            GlowPans[first + i].Active = isSolo ? level == i + 1 : i == 0 || level > i;
    }

    /// <summary>Sends every seated customer away content; as many new ones will come.</summary>
    public void BombClick()
    {
        IsClearAllDemand = true;
        CusManager.ChangeCustomersDemandStatusOnSeat();
    }

    public void ItemChoiceButtClick() => Max5ItemIdx = 0;

    public void UpdateMax5ItemIdx()
    {
        if (Max5ItemIdx != 0 && Time.Now >= CheckMax5Time)
            (Max5ItemIdx, CheckMax5Time) = (Max5ItemIdx + 1, CheckMax5Time + DelayItemChange);
    }

    public void StopAllWaterSound() => Scenes.FindAll<DrinkInTurnAniCtrl>().ForEach(machine => machine.StopWaterSound());

    public void OpenUpgrageDialog() => UIManager.OpenPanel(Common.DeviceUpgradePanel + LevelRegion);

    private static void WhenInUse(bool isInUse, Signal comesIntoUse, Action act)
    {
        if (isInUse)
            act();
        else
            comesIntoUse.Add(act);
    }

    private static void UseFreezeCombo()
    {
        if (Global.IsJumpingScene)
            return;
        var display = GameModeBase.LevelGoal == GoalType.ForComboGolds ? LevelScreens.Hud?.freezeCombo : LevelScreens.Hud?.Combo;
        BeginnerGuideManager.CheckTutorial(TriggerType.PropUsingInLevel, (int)EProp.EP_PropFreezeCombo, display);
    }

    private static bool TakeFlag(ref bool flag)
    {
        (var wasSet, flag) = (flag, false);
        return wasSet;
    }

    private void ListenToBoosters()
    {
        WhenInUse(PropManager.IsUseNoBurn, PropManager.IsUsingProp_NoBurn, ShowNoBurnPanEffect);
        PropManager.IsUsingProp_AddMoreVistors.Add(UseAddMoreVistorsProp);
    }

    private void StepBoosters(float seconds)
    {
        if (autoServerTime <= 0 && TakeFlag(ref PropManager.IsUseAutoServer))
            autoServerTime = CDManager.Table<BoosterInfoTable>().GetAutoServerTime();
        if (autoServerTime > 0)
        {
            AutoServer();
            autoServerTime -= seconds;
        }
        if (TakeFlag(ref PropManager.IsUseOnlyDrink))
            CusManager.ChangeOnlyDrinkNum();
        if (TakeFlag(ref PropManager.IsUseTip))
            CusManager.ChangeDoubleTipNum();
        if (PropManager.IsUseNoBurn)
            InitGlowPans();
    }
}
