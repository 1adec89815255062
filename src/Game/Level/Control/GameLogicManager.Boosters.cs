using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.UI;

namespace Harborbite.Level.Control;

// Where a restaurant takes part in the boosters, and the operations offered to a scene's own controls.
public partial class GameLogicManager
{
    /// <summary>The devices that show the no-burn booster's non-stick effect.</summary>
    public TmDevice[] HightLightDeviceList { get; set; } = [];

    public bool IsClearAllDemand { get; private set; }

    public int Max5ItemIdx { get; protected set; }

    public double CheckMax5Time { get; protected set; }

    /// <summary>Runs every frame of the auto-serve booster: a restaurant offers its finished dishes here.</summary>
    public virtual void AutoServer()
    {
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
        {
            Max5ItemIdx++;
            CheckMax5Time += DelayItemChange;
        }
    }

    public void StopAllWaterSound() => Scenes.FindAll<DrinkInTurnAniCtrl>().ForEach(machine => machine.StopWaterSound());

    public void OpenUpgrageDialog() => UIManager.OpenPanel(Common.DeviceUpgradePanel + LevelRegion);
}
