using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Events;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Loss;
using Harborbite.Retention;

namespace Harborbite.Level.Customers;

// The ways of leaving. Their waits go on during a pause, so that a continued level is not lost again to a customer who had got up.
public sealed partial class Customer
{
    private const float DelightedFrom = 0.9f;
    private const float EnjoySeconds = 2;
    private const float GetUpSeconds = 1;
    private const float Hurry = 1.5f;

    public void WaitLeave(ECustomerLeaveReason Reason)
    {
        if (!ChangeStatus(ECustomerStatus.CS_WaitLeave, IsForce: Reason == ECustomerLeaveReason.CLR_MaxCombo2))
        {
            Log.Warning("customer status error!!!");
            return;
        }
        var isAngry = Reason == ECustomerLeaveReason.CLR_SatisfactionZero;
        PlayCustomerSound(isAngry ? ECustomerSoundState.AngryLeave : ECustomerSoundState.SatisfyingDishes);
        Log.Info("go away.");
        CusManager.OnCustomerLeave(this);
        body.Node.Order -= SeatedOrder;
        ShowPatience();

        if (isAngry)
        {
            Run(StormOff());
            return;
        }
        if (Reason == ECustomerLeaveReason.CLR_DemandOK)
            CountServed();
        else if (Reason == ECustomerLeaveReason.CLR_MaxCombo2)
            GameInstance.AddExtraCustomer++;
        Run(PayAndGo(Reason == ECustomerLeaveReason.CLR_DemandOK ? EnjoySeconds : GetUpSeconds));
    }

    /// <summary>Hurries out from wherever the customer is, at the end of play.</summary>
    public void OnGameOver()
    {
        if (body.Mood is Mood.Calm or Mood.Impatient)
            body.Show(Mood.Walking);
        ChangeStatus(ECustomerStatus.CS_Leaving, IsForce: true);
        Speed *= Hurry;
        ui.Hide();
    }

    private void CountServed()
    {
        PlayerLevelData.CurServerCustomerCount++;
        LevelScreens.CountCustomerOff();
        DailyTaskManager.Instance.CheckDailyTask(EDailyTaskType.EDTT_ServeCustomer, 1);
        ActivityTaskManager.Instance.CheckActivityTask(EActivityTaskType.ServeCustomer, 1);
        if (Share >= DelightedFrom)
            DailyTaskManager.Instance.CheckDailyTask(EDailyTaskType.EDTT_FullSatisfaction, 1);
    }

    private IEnumerator<Wait> PayAndGo(float seconds)
    {
        body.Show(Mood.Pleased);
        var done = Wait.Seconds(seconds);
        yield return Wait.Frame;
        PlayPayAnim();
        yield return done;
        if (ChangeStatus(ECustomerStatus.CS_Leaving))
            ui.Hide();
    }

    private IEnumerator<Wait> StormOff()
    {
        body.Stamp();
        ui.Hide();
        yield return Wait.Seconds(GetUpSeconds);
        if (!ChangeStatus(ECustomerStatus.CS_Leaving))
            yield break;
        DailyTaskManager.Instance.CheckDailyTask(EDailyTaskType.EDTT_LoseCustomer, 1);
        PlayerLevelData.CurLastCustomerCount++;
        LevelScreens.CountCustomerOff();
        Log.Info("satisfaction zero, leave scene.");
        GameFailReasonPanel.Existing?.CustomerTarget = Node;
    }
}
