namespace Harborbite.Level.Customers;

/// <summary>How far a customer's visit has come.</summary>
public enum ECustomerStatus
{
    CS_InPreparation,
    CS_Entering,
    CS_Waiting,
    CS_WaitLeave,
    CS_Leaving,
    CS_WillKilled,

    /// <summary>A candy is flying to the customer, whose patience stands still meanwhile.</summary>
    none,
}

/// <summary>Why a customer gets up.</summary>
public enum ECustomerLeaveReason { CLR_DemandOK, CLR_GoalOK, CLR_SatisfactionZero, CLR_MaxCombo2, CLR_Fail }

/// <summary>A plain dish, or one of the afternoon tea's towers.</summary>
public enum DemandType { Normal, Special_Tower }

/// <summary>The colour of the patience bar.</summary>
public enum ESatisColorType { ESCT_Invaild, ESCT_Green, ESCT_Red, ESCT_Yellow }

/// <summary>What a customer's body shows.</summary>
public enum Mood { Walking, Calm, Impatient, Angry, Pleased }

/// <summary>One dish of an order.</summary>
public sealed class DemandData(int dishId, DemandType type = DemandType.Normal)
{
    public int DemandProductID { get; } = dishId;

    public DemandType Type { get; } = type;

    /// <summary>It has been served.</summary>
    public bool IsOK { get; set; }

    public bool IsOpenFor(int dish, DemandType kind) => !IsOK && DemandProductID == dish && Type == kind;
}
