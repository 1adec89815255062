using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial;

namespace Harborbite.Level.Customers;

// Patience is counted in seconds. Half of it is the border for the like and the tip.
public sealed partial class Customer
{
    private const float ImpatientBelow = 0.65f;
    private const float AngryBelow = 0.5f;
    private const float FuriousBelow = 0.25f;
    private const float GraceBelow = 0.1f;
    private const float GraceShare = 0.3f;
    private const float CandySeconds = 1;
    private const float GuidedChangeSeconds = 0.7f;

    private bool isAnger;
    private bool isAngerMax;
    private bool isForgiven;

    /// <summary>What the bar shows while it fills up after a candy.</summary>
    private float? eatSatis;

    public float Satisfaction { get; private set; }

    public float MaxSatisfaction { get; private set; }

    /// <summary>The customer would give a like if served now.</summary>
    public bool IsGetGood { get; private set; }

    /// <summary>The next change of patience comes from a candy, and fills the bar visibly.</summary>
    public bool IsNormal { get; internal set; }

    /// <summary>The customer sits and waits for food.</summary>
    public bool IsSeated => MyStatus is ECustomerStatus.CS_Waiting or ECustomerStatus.none;

    /// <summary>Where in the world a candy lands.</summary>
    public Vector2 PatiencePosition => ui.Bar.Node.Position;

    private static bool IsDemandGood => GameModeBase.DemandGood > 0;

    /// <summary>The seconds of patience that a second of waiting costs.</summary>
    private float musicPlayerVariate => CusManager.musicPlayerHandle is { Status: true } music ? music.Rate : 1;

    private bool IsEatCandy => eatSatis is not null;

    private float Share => MaxSatisfaction > 0 ? Satisfaction / MaxSatisfaction : 0;

    /// <summary>The share of patience that the bar shows.</summary>
    public float GetCurrentSatisfaction() => ui.Bar.Value;

    /// <param name="IsInc">Adds the value in place of setting it.</param>
    /// <param name="IsGuide">Lets the bar glide there, for a tutorial.</param>
    public void ChangeSatisfaction(float Value, bool IsInc = false, bool IsGuide = false)
    {
        // The like was decided with the last dish.
        if (IsDemandGood && !HasOpenDemand)
            return;
        float before = Satisfaction;
        float target = Math.Clamp(IsInc ? Satisfaction + Value : Value, 0, MaxSatisfaction);
        if (IsGuide)
            Tween.Number(this, before, target, GuidedChangeSeconds, value => Satisfaction = value);
        else
            Satisfaction = target;
        if (IsNormal)
            EatCandy(before);
        isAnger = false;
        isAngerMax = false;
        CheckBoolIsGetGood();
    }

    public void ChangeSatisfactionPercent(float fraction, bool IsInc = false, bool IsGuide = false) =>
        ChangeSatisfaction(Satisfaction * fraction, IsInc, IsGuide);

    /// <summary>Tells of patience that was gained elsewhere, so that a candy's refill starts from the value before it.</summary>
    public void SetAddExtraTime(float seconds)
    {
        if (IsNormal)
            EatCandy(Satisfaction - seconds);
    }

    public void CheckBoolIsGetGood()
    {
        if (MyStatus == ECustomerStatus.CS_Waiting && Satisfaction > 0)
            IsGetGood = Share >= AngryBelow;
    }

    public void ResetGoodFlag()
    {
        IsGetGood = true;
        body.Show(Mood.Calm);
    }

    /// <summary>A candy has set off towards the customer, who loses no patience until it lands.</summary>
    public void AwaitCandy()
    {
        if (MyStatus == ECustomerStatus.CS_Waiting)
            HoldWaiting(true);
    }

    /// <summary>The candy has landed and restores all patience, unless the customer has got up meanwhile.</summary>
    /// <param name="treat">The candy or snack, which rides on the bar while that fills up.</param>
    public void ReceiveCandy(Sprite? treat)
    {
        if (MyStatus != ECustomerStatus.none)
            return;
        ui.Bar.Treat = treat;
        HoldWaiting(false);
        ChangeSatisfaction(MaxSatisfaction);
        ResetGoodFlag();
        body.Cheer();
    }

    /// <summary>After a second chance nobody is about to leave, and who is getting up already does not count as lost.</summary>
    public void UsePropReturnGame()
    {
        isForgiven = MyStatus == ECustomerStatus.CS_WaitLeave;
        if (MyStatus == ECustomerStatus.CS_Waiting && Share is > 0 and <= GraceBelow)
            ChangeSatisfaction(GraceShare * MaxSatisfaction);
    }

    private void ResetPatience()
    {
        Satisfaction = GameModeBase.MaxWaitTime;
        MaxSatisfaction = GameModeBase.MaxWaitTime;
        isAnger = false;
        isAngerMax = false;
        isForgiven = false;
        eatSatis = null;
        IsNormal = false;
        IsGetGood = true;
        ShowPatience();
    }

    private void LosePatience(float seconds)
    {
        if (Satisfaction > 0)
        {
            Satisfaction = MathF.Max(0, Satisfaction - seconds * musicPlayerVariate);
            React();
            ShowDemandMenu();
            ShowPatience();
        }
        else if (!IsPassingProduct)
        {
            WaitLeave(ECustomerLeaveReason.CLR_SatisfactionZero);
        }
    }

    private void React()
    {
        body.Show(Share switch
        {
            < AngryBelow => Mood.Angry,
            < ImpatientBelow => Mood.Impatient,
            _ => Mood.Calm,
        });
        if (Share >= AngryBelow)
            return;
        IsGetGood = false;
        if (!isAnger)
        {
            isAnger = true;
            CheckSatisfactionTutorial(AngryBelow);
        }
        else if (!isAngerMax && Share < FuriousBelow)
        {
            isAngerMax = true;
            CheckSatisfactionTutorial(FuriousBelow);
        }
    }

    /// <summary>Once the level is over, the lesson would come up before its results.</summary>
    private void CheckSatisfactionTutorial(float share)
    {
        if (GameInstance.IsRunning)
            BeginnerGuideManager.CheckTutorial(TriggerType.CustomeWaitLeft, (int)(share * 100), Display.Node);
    }

    private void ShowPatience()
    {
        ui.Bar.Show(eatSatis / MaxSatisfaction ?? Share, IsDemandGood, IsEatCandy, isSlowed: musicPlayerVariate < 1);
        ui.Bubble.UIRedImgWarningAni(MyStatus == ECustomerStatus.CS_Waiting && Share < PatienceBar.RedBelow);
    }

    private void EatCandy(float from)
    {
        IsNormal = false;
        eatSatis = from;
        Tween.StopAll(this);
        Tween.Number(this, from, MaxSatisfaction, CandySeconds, value => eatSatis = value)
            .OnComplete(() =>
            {
                eatSatis = null;
                Satisfaction = MaxSatisfaction;
            });
    }
}
