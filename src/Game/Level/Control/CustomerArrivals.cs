using System.Collections.Frozen;
using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Level.Control;

/// <summary>When the next customer of a level comes, and to which seat.</summary>
public sealed class CustomerArrivals
{
    /// <summary>The shortest step of the spawn clock: "in the next frame".</summary>
    private const float MinDelay = 0.01f;

    /// <summary>However quick the hand: so many customers wait for food or are on their way while any are still to come.</summary>
    private const int MinCustomersWaiting = 2;

    /// <summary>The seconds by which one customer walks behind the other, lest they walk inside each other.</summary>
    private const float MinGapSeconds = 0.6f;

    /// <summary>Before a rush in the middle of a level, the clock lets nobody in for a moment.</summary>
    private const float CalmSeconds = 5;

    private const int TutorialSeat = 1;
    private const int MaxTutorialCustomers = 4;
    private const int TutorialStepWithoutCustomer = 2282;

    /// <summary>The tutorial levels that begin with several customers at once.</summary>
    private static readonly FrozenDictionary<int, int> tutorialCrowds =
        new Dictionary<int, int> { [10010041] = 2, [10020261] = 4, [10080081] = 2 }.ToFrozenDictionary();

    private readonly GameLogicManager level;
    private int tutorialCustomerCount = 1;
    private double lastAdmission = double.MinValue;
    private float customerIncTime;
    private int customerIncNum;

    public CustomerArrivals(GameLogicManager level)
    {
        this.level = level;
        customerIncTime = GameModeBase.AfterCustomerInc > 0 ? -CalmSeconds : 0;
        Seating = new Seating(level.Seats);
        LastCustomerPresentTime = Time.Now + (IsTutorialCustomer() ? -MinDelay : GameModeBase.LevelInfo.orders.startWait);
    }

    public Seating Seating { get; }

    /// <summary>Whether the doors are open.</summary>
    public bool IsCanPresentCustomer { get; set; }

    /// <summary>The time after which the next customer may come.</summary>
    public double LastCustomerPresentTime { get; set; }

    /// <summary>Whether the level began with a rush, and no customer has come since all seats were taken.</summary>
    public bool IsInFirstRush => BeginsWithRush && GameInstance.CustomerPresentCount <= level.Seats.Length;

    private static bool BeginsWithRush => GameModeBase.AfterCustomerInc == 0 && GameModeBase.AfterCustomerIncNum > 0;

    private bool IsSurgeNear =>
        customerIncNum < GameModeBase.AfterCustomerIncNum && GameInstance.CustomerPresentCount >= GameModeBase.AfterCustomerInc;

    private bool IsCalm => IsSurgeNear && customerIncTime < 0;

    private bool IsDoorwayFree => Time.Now >= lastAdmission + MinGapSeconds;

    public bool HasNoMoreCustomers() => GameInstance.CustomerPresentCount >= GameModeBase.MaxCustomer + GameInstance.AddExtraCustomer;

    public bool IsCanCreateCustomer() =>
        IsCanPresentCustomer && !(GameModeBase.HasCustomerLimit && HasNoMoreCustomers()) && Seating.HasEmptySeat();

    /// <summary>Whether the next customer is one for whom a tutorial waits, and who therefore comes before the doors open.</summary>
    public bool IsTutorialCustomer() =>
        GameInstance.CustomerPresentCount < tutorialCustomerCount
        && Common.TutorialLevel.Contains(GameModeBase.LevelInfo.id)
        && BeginnerGuideManager.CurrentID != TutorialStepWithoutCustomer;

    /// <summary>Lets in whoever is due, and closes a combo whose time is up.</summary>
    public void GenerateCustomer(bool isForce)
    {
        if (!isForce && !GameInstance.IsRunning)
            return;
        AdmitNext();
        AdmitSurge();
        AdmitForQuickPlayer();
        CDManager.ExtraHandle<ComboInfoTable>()!.SettlementCombo();
    }

    public void ImmediateGenerateNextCustomer()
    {
        Log.Info("[GameLogicManager] Immediatly Generate Next customer!");
        LastCustomerPresentTime = Time.Now - MinDelay;
        GenerateCustomer(isForce: true);
    }

    /// <summary>Brings the customer whom the next step of a tutorial needs.</summary>
    public void GenerateTutorilaCustomer()
    {
        if (GameInstance.CustomerPresentCount >= MaxTutorialCustomers)
            return;
        tutorialCustomerCount = Math.Max(tutorialCustomerCount, GameInstance.CustomerPresentCount + 1);
        ImmediateGenerateNextCustomer();
    }

    /// <summary>Opens the doors after the level's first wait, and not while a tutorial speaks.</summary>
    public IEnumerator<Wait> CustomerSpawn()
    {
        yield return Wait.Seconds(GameModeBase.StartWaitTime);
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            while (BeginnerGuideManager.IsTutorialOpening)
                yield return Wait.Frame;

            // Whoever was due while it spoke does not rush in all at once.
            LastCustomerPresentTime = Math.Max(LastCustomerPresentTime, Time.Now);
        }
        IsCanPresentCustomer = true;
    }

    /// <summary>Puts off whoever is due, as the level has stood still for so long.</summary>
    public void Postpone(double pause)
    {
        LastCustomerPresentTime += pause;
        lastAdmission += pause;
    }

    /// <summary>The level's own clock. A guided customer needs no doorway: he stands at his seat at once.</summary>
    private void AdmitNext()
    {
        var isTutorial = IsTutorialCustomer();
        var isGuided = isTutorial && BeginnerGuideManager.IsTutorialOpening;
        if (Time.Now <= LastCustomerPresentTime || (!isGuided && !IsDoorwayFree))
            return;
        var mayCome = isTutorial ? Seating.HasEmptySeat() : !IsCalm && IsCanCreateCustomer();
        if (!mayCome)
            return;

        // From its own value, so that a late frame does not put off all who follow.
        LastCustomerPresentTime += GameModeBase.LevelController.Spawn;
        Admit(isGuided);
    }

    private void Admit(bool isGuided)
    {
        if (level.CusManager.GenerateCustomer(level.InstanceShopType) is not { } customer)
            return;
        lastAdmission = Time.Now;
        var seat = isGuided && Seating.IsCustomerSeatEmpty(TutorialSeat) ? TutorialSeat : Seating.GetEmptySeatIdx();
        customer.OnGotoSeat(seat, level.Seats[seat], IsForce: isGuided);
        Seating.CustomerOrderSeat(seat);
        if (!isGuided)
            return;
        tutorialCustomerCount = tutorialCrowds.GetValueOrDefault(GameModeBase.LevelInfo.id, tutorialCustomerCount);
        if (GameInstance.CustomerPresentCount < tutorialCustomerCount)
            level.After(MinDelay, ImmediateGenerateNextCustomer);
    }

    /// <summary>A quick hand is not kept waiting: the next customer comes at once, and not by the clock.</summary>
    private void AdmitForQuickPlayer()
    {
        var waiting = GameInstance.CustomerEnteringCount + level.CusManager.CurOnSeatCustomer.Count;
        if (waiting >= MinCustomersWaiting || !IsDoorwayFree || BeginnerGuideManager.IsTutorialOpening || !IsCanCreateCustomer())
            return;
        Admit(isGuided: false);

        // Where nobody may leave, one more than the clock wants can be one too many.
        if (!GameModeBase.IsCanLastCustomer)
            LastCustomerPresentTime = Time.Now + GameModeBase.LevelController.Spawn;
    }

    /// <summary>A level's rush: customers who come on a clock of their own, beside the others.</summary>
    private void AdmitSurge()
    {
        if (!IsSurgeNear || !IsCanCreateCustomer())
            return;
        customerIncTime += Time.Delta;
        if (customerIncTime < GameModeBase.AfterCustomerPresentDelay || !IsDoorwayFree)
            return;
        customerIncTime -= GameModeBase.AfterCustomerPresentDelay;
        Admit(isGuided: false);
        customerIncNum++;
        Log.Info($"激增顾客已经生成的{customerIncNum}");
    }
}
