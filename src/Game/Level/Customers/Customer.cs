/*
 * Runs a guest's visit as a chain of statuses: preparation, entering, waiting, waiting to leave,
 * leaving and killed. The manager calls Init and OnGotoSeat, then Update does the work of the
 * current status each frame, and ChangeStatus decides which step may follow. Enter carries out the
 * side effects of a step on the level's counters and seats. The sign of Speed holds the walking
 * direction, on which both the movement and the arrival tests depend.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Level.Customers;

/// <summary>A guest, who walks in, orders, waits and walks off. The object is pooled: <see cref="Init"/> begins each visit.</summary>
public sealed partial class Customer : Component
{
    /// <summary>World units a second.</summary>
    private const float WalkingSpeed = 5.5f;

    /// <summary>
    /// The height at which a customer sits; SitDown takes only X from the seat's position.
    /// </summary>
    private const float SeatHeight = -0.32f;

    /// <summary>Lifts a seated customer before those who walk past.</summary>
    private const int SeatedOrder = 10_000;

    [Child("Body")] private readonly CustomerBody body = null!;
    [Child("characterUI(Clone)")] private readonly CustomerDisplay ui = null!;

    /// <summary>
    /// Set once a leaving customer is out of view, which ends the visit even if the exit has not
    /// been reached.
    /// </summary>
    private bool isLeaved;

    /// <summary>The voice, or 0 for none.</summary>
    [RefersTo(Referent.Voice)]
    public int SoundId { get; set; }

    public int ID { get; internal set; }

    public ECustomerStatus MyStatus { get; private set; }

    public int CurSeatIdx { get; private set; }

    /// <summary>World units a second; negative to the left.</summary>
    public float Speed { get; private set; }

    public Vector2 BornPosition { get; private set; }

    public Vector2 WillToPosition { get; private set; }

    public Vector2 WillExitPosition { get; internal set; }

    public CustomerManager CusManager { get; private set; } = null!;

    public CustomerBody Body => body;

    public CustomerDisplay Display => ui;

    internal Template Template { get; private set; } = null!;

    /// <summary>
    /// Compares the seconds of patience left, not the share of the maximum. Two equal customers are
    /// neither greater nor less.
    /// </summary>
    public static bool operator >(Customer left, Customer right) => left.Satisfaction > right.Satisfaction;

    public static bool operator <(Customer left, Customer right) => left.Satisfaction < right.Satisfaction;

    /// <summary>
    /// The status is checked because a customer who is still coming in may be out of view too, and
    /// that must not end the visit.
    /// </summary>
    protected override void Created() => body.WentOutOfView.Add(() => isLeaved |= MyStatus == ECustomerStatus.CS_Leaving);

    protected override void Update(float seconds)
    {
        var isHeld = GameInstance.GetGameStatus() is EGameStatus.EGSPaused or EGameStatus.EGSWaitFinish;
        body.HoldSteps(isHeld);
        // Nothing moves and no patience is lost while held. A requested payment animation keeps
        // its flag and plays in the first frame after.
        if (isHeld)
            return;
        if (mToPlayPayAnima)
            PlayPayAnim();
        // CS_WaitLeave and none have no case: the first is moved on by its leaving routine, the
        // second stands still until a candy lands.
        switch (MyStatus)
        {
            case ECustomerStatus.CS_InPreparation:
                ChangeStatus(ECustomerStatus.CS_Entering);
                Log.Info("Customer enter scene.");
                break;
            case ECustomerStatus.CS_Entering when IsArrivedSeat():
                SitDown();
                break;
            case ECustomerStatus.CS_Entering:
                Walk(seconds, WillToPosition.X, BornPosition.Y);
                break;
            case ECustomerStatus.CS_Waiting:
                LosePatience(seconds);
                break;
            case ECustomerStatus.CS_Leaving when IsArrivedExitPosition():
                ChangeStatus(ECustomerStatus.CS_WillKilled);
                KillMe();
                Log.Info($"Customer arrived exit position! Exit Count: {GameInstance.CustomerKilledCount}");
                break;
            case ECustomerStatus.CS_Leaving:
                Walk(seconds, WillExitPosition.X, WillExitPosition.Y);
                break;
        }
    }

    /// <param name="IsForce">Puts the customer there at once, for a tutorial.</param>
    public void OnGotoSeat(int seat, Vector2 position, bool IsForce = false)
    {
        // Has to be called while the customer is still in preparation. The first Update in play
        // moves on to CS_Entering, after which this call is refused and seat and goal stay as they
        // were.
        if (!ChangeStatus(ECustomerStatus.CS_Entering))
            return;
        CurSeatIdx = seat;
        BornPosition = Node.Position;
        WillToPosition = position;
        HeadFor(position);
        // Only X jumps. HasReached then sees a distance of 0, so the next Update in play seats the
        // customer.
        if (IsForce)
            Node.Position = Node.Position with { X = position.X };
    }

    /// <summary>Makes one step of the visit, and keeps the level's counters and seats in step. False if it is not the next one.</summary>
    public bool ChangeStatus(ECustomerStatus target, bool IsForce = false)
    {
        var isAllowed = target switch
        {
            ECustomerStatus.CS_Entering => IsForce || MyStatus == ECustomerStatus.CS_InPreparation,
            ECustomerStatus.CS_Waiting => IsForce || MyStatus == ECustomerStatus.CS_Entering,
            ECustomerStatus.CS_WaitLeave => IsForce || IsSeated,
            ECustomerStatus.CS_Leaving => IsForce || MyStatus == ECustomerStatus.CS_WaitLeave,
            ECustomerStatus.CS_WillKilled => MyStatus == ECustomerStatus.CS_Leaving,
            _ => false,
        };
        // A forced step to the current status returns true but does not enter it again, so calling
        // OnGameOver on a customer who is already leaving does not count him twice.
        if (isAllowed && target != MyStatus)
            Enter(target);
        return isAllowed;
    }

    public bool IsArrivedSeat() => HasReached(WillToPosition);

    public bool IsArrivedExitPosition() => isLeaved || HasReached(WillExitPosition);

    public void calculateLeaveDirection() => HeadFor(WillExitPosition);

    /// <summary>
    /// Takes the sign as given, so a caller who wants to keep the direction has to scale the
    /// present Speed.
    /// </summary>
    public void ChangeSpeed(float speed) => Speed = speed;

    public void PlayCustomerSound(ECustomerSoundState state)
    {
        if (SoundId != 0)
            VoiceManager.PlayCustomerSound(SoundId, state, from: Node);
    }

    /// <summary>
    /// The order matters: ResetPatience ends by drawing the bar and the bubble, for which it needs
    /// the manager, the new status and a reset display. Clearing isLeaved keeps the last visit's
    /// exit from ending this one.
    /// </summary>
    internal void Init(CustomerManager manager, Template template, List<DemandData> order)
    {
        CusManager = manager;
        Template = template;
        MyStatus = ECustomerStatus.CS_InPreparation;
        Speed = WalkingSpeed;
        isLeaved = false;
        ResetOrder(order);
        body.Reset();
        ui.Reset(manager.CustomUIChangeSide);
        ResetPatience();
    }

    /// <summary>Lets the customer's patience stand still while a candy is on its way.</summary>
    private void HoldWaiting(bool isHeld) => MyStatus = isHeld ? ECustomerStatus.none : ECustomerStatus.CS_Waiting;

    private void Enter(ECustomerStatus status)
    {
        var before = MyStatus;
        // Set before the calls below, so that whatever they reach already sees the new status.
        MyStatus = status;
        switch (status)
        {
            case ECustomerStatus.CS_Entering:
                GameInstance.OnCustomerEntering();
                break;
            case ECustomerStatus.CS_Waiting:
                GameInstance.OnCustomerOnSeat();
                PlayCustomerSound(ECustomerSoundState.EnterScene);
                break;
            case ECustomerStatus.CS_Leaving:
                // Until he walks, whoever passes goes behind him.
                if (IsShowMenu)
                    body.Node.Order -= SeatedOrder;

                // The counters know no way out but over a seat.
                if (before == ECustomerStatus.CS_Entering)
                    GameInstance.OnCustomerOnSeat();
                GameInstance.OnCustomerLeave(CurSeatIdx);
                // The seat is free as soon as the customer starts to walk off, not when he is
                // gone.
                CusManager.CurLogicManager.Seating.OnCustomerLeave(CurSeatIdx);
                break;
            case ECustomerStatus.CS_WillKilled:
                GameInstance.OnCustomerKilled();
                break;
        }
    }

    private void SitDown()
    {
        ChangeStatus(ECustomerStatus.CS_Waiting);
        Node.Position = new Vector2(WillToPosition.X, SeatHeight);
        body.Settle();
        CusManager.AddCurOnSeatCustomer(this);
        // Hands over the order only; IsShowMenu stays false until the first LosePatience opens the
        // bubble.
        ui.Bubble.DisplayDemandMenu(DemandList, CusManager.CurLogicManager.ProductManager);
    }

    /// <summary>
    /// Drops the old sign first, so it can be called at any time: at X 4 with speed 5.5, a goal at
    /// -2 gives -5.5.
    /// </summary>
    private void HeadFor(Vector2 goal) => Speed = MathF.Abs(Speed) * (goal.X < Node.Position.X ? -1 : 1);

    /// <summary>
    /// The product is positive while the goal lies ahead, and 0 or negative once it is reached or
    /// passed. Walking left from -7 to -8 gives -1 * -5.5 = 5.5, so not yet.
    /// </summary>
    private bool HasReached(Vector2 goal) => (goal.X - Node.Position.X) * Speed <= 0;

    private void Walk(float seconds, float goal, float baseline)
    {
        var next = Node.Position.X + seconds * Speed;
        // Stops at the goal instead of overshooting: from 2.95 a step of 0.55 towards 3 ends at 3.
        var x = Speed < 0 ? MathF.Max(next, goal) : MathF.Min(next, goal);
        Node.Position = new Vector2(x, baseline);
        body.Walk(Speed, isComing: MyStatus == ECustomerStatus.CS_Entering);
    }

    private void KillMe()
    {
        // A running patience tween would go on writing to this object, so it has to stop before
        // the manager gets the customer back.
        Tween.StopAll(this);
        ui.Clear();
        CusManager.DestroyCustomer(this);
    }
}
