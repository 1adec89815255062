/*
 * Takes a customer from the seat to the way out, with a different ending for a served, an
 * impatient and a sent-away guest. WaitLeave moves the status to CS_WaitLeave, tells the manager
 * and starts one timed routine, which after its wait moves on to CS_Leaving; from then on Update
 * does the walking. OnGameOver skips the wait and forces CS_Leaving at once.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Loss;

namespace Harborbite.Level.Customers;

// The ways of leaving. Their waits go on during a pause, so that a continued level is not lost again to a customer who had got up.
public sealed partial class Customer
{
    private const float DelightedFrom = 0.9f;
    private const float EnjoySeconds = 2;
    private const float GetUpSeconds = 1;
    private const float HurriedSpeed = 1.5f;

    public void WaitLeave(ECustomerLeaveReason Reason)
    {
        // Only CLR_MaxCombo2 may take a customer who is not seated; for the other reasons a
        // refused step ends the call before anything is counted or played.
        if (!ChangeStatus(ECustomerStatus.CS_WaitLeave, IsForce: Reason == ECustomerLeaveReason.CLR_MaxCombo2))
        {
            Log.Warning("customer status error!!!");
            return;
        }
        var isAngry = Reason == ECustomerLeaveReason.CLR_SatisfactionZero;
        PlayCustomerSound(isAngry ? ECustomerSoundState.AngryLeave : ECustomerSoundState.SatisfyingDishes);
        Log.Info("go away.");
        CusManager.OnCustomerLeave(this);
        ShowPatience();
        Run(Reason switch
        {
            ECustomerLeaveReason.CLR_DemandOK => WaitLeaveDemandOK(),
            ECustomerLeaveReason.CLR_SatisfactionZero => WaitLeaveSatisfactionZero(),
            ECustomerLeaveReason.CLR_MaxCombo2 => WaitLeaveMaxCombo2(),
            _ => PayAndGo(GetUpSeconds, $"{Reason}, leave scene."),
        });
    }

    /// <summary>Hurries out from wherever the customer is, at the end of play.</summary>
    public void OnGameOver()
    {
        if (body.Mood is Mood.Calm or Mood.Impatient)
            body.Show(Mood.Walking);
        ChangeStatus(ECustomerStatus.CS_Leaving, IsForce: true);
        ChangeSpeed(Speed * HurriedSpeed);
        ui.Hide();
    }

    private IEnumerator<Wait> WaitLeaveDemandOK()
    {
        // This method has no yield of its own, so the counts and reports happen during the call,
        // before the wait in PayAndGo begins.
        PlayerLevelData.CurServerCustomerCount++;
        LevelScreens.CountCustomerOff();
        TaskEvents.Report(EDailyTaskType.EDTT_ServeCustomer);
        TaskEvents.Report(EActivityTaskType.ServeCustomer);
        if (Share >= DelightedFrom)
            TaskEvents.Report(EDailyTaskType.EDTT_FullSatisfaction);
        return PayAndGo(EnjoySeconds, "demand is ok, leave scene.2");
    }

    /// <summary>Somebody else comes for each customer who is sent away.</summary>
    private IEnumerator<Wait> WaitLeaveMaxCombo2()
    {
        GameInstance.AddExtraCustomer++;
        return PayAndGo(GetUpSeconds, "demand is ok, leave scene.1");
    }

    private IEnumerator<Wait> PayAndGo(float seconds, string logLine)
    {
        body.Show(Mood.Pleased);

        // Nobody pays for what is still flying to him.
        After(foodSeconds, RequestPayAnim);
        yield return Wait.Seconds(seconds);
        // Refused if OnGameOver has already forced CS_Leaving during the wait; the routine then
        // has nothing left to do.
        if (!ChangeStatus(ECustomerStatus.CS_Leaving))
            yield break;
        Log.Info(logLine);
        ui.Hide();
    }

    private IEnumerator<Wait> WaitLeaveSatisfactionZero()
    {
        body.GiveUp();
        ui.Hide();
        yield return Wait.Seconds(GetUpSeconds);
        if (!ChangeStatus(ECustomerStatus.CS_Leaving))
            yield break;
        TaskEvents.Report(EDailyTaskType.EDTT_LoseCustomer);
        // Read after the wait, so a second chance used while the customer is getting up still
        // spares the loss.
        if (!isForgiven)
            PlayerLevelData.CurLastCustomerCount++;
        LevelScreens.CountCustomerOff();
        Log.Info("satisfaction zero, leave scene.");
        GameFailReasonPanel.Existing?.CustomerTarget = Node;
    }
}
