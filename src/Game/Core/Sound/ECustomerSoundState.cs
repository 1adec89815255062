namespace Harborbite.Core.Sound;

/// <summary>The moments at which a customer is heard.</summary>
public enum ECustomerSoundState { EnterScene = 1, SatisfyingDishes, AngryLeave }
