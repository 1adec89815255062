namespace Harborbite.Level;

/// <summary>Where a level stands on its way from set-up to its end.</summary>
public enum EGameStatus
{
    /// <summary>No level is set up, or it is not shown yet.</summary>
    EGSUnknow,

    /// <summary>The scene is shown, play has not begun.</summary>
    EGSPresent,
    EGSPaused,
    EGSRunning,

    /// <summary>The level is lost, and the player is offered to continue.</summary>
    EGSWaitFinish,
    EGSFinish,
}

/// <summary>The verdict of one frame of play.</summary>
public enum ECheckResult
{
    ECR_Unknow,

    /// <summary>The level goes on.</summary>
    ECR_Normal,
    ECR_TimeOverWin,
    ECR_TimeOverFail,
    ECR_CustomerOverWin,
    ECR_CustomerOverFail,

    /// <summary>Food was thrown away where that is forbidden.</summary>
    ECR_Abandon,

    /// <summary>Food burned where that is forbidden.</summary>
    ECR_Burned,

    /// <summary>A customer left unserved where that is forbidden.</summary>
    ECR_LastCustomer,
}
