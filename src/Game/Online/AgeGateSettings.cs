using Harborbite.Engine.Storage;

namespace Harborbite.Online;

/// <summary>From which age on the player may log in and pay, and whether that was confirmed. The limits come with the game.</summary>
public sealed class AgeGateSettings
{
    private const string LoginSetting = "AgeGateLoginAllowed";
    private const string PaymentSetting = "AgeGatePaymentAllowed";
    private const int MinLoginAge = 13;
    private const int MinPaymentAge = 13;

    public static int AgeLimit => Math.Max(MinLoginAge, MinPaymentAge);

    /// <summary>Null until the player has been asked.</summary>
    public bool? MayLogIn => Read(LoginSetting);

    /// <inheritdoc cref="MayLogIn"/>
    public bool? MayPay => Read(PaymentSetting);

    /// <summary>The player says to be old enough. An answer that is known already stands.</summary>
    public void ConfirmAge()
    {
        if (MayLogIn is not null || MayPay is not null)
            return;
        StoredSettings.SetInt(LoginSetting, 1);
        StoredSettings.SetInt(PaymentSetting, 1);
    }

    private static bool? Read(string setting) => StoredSettings.HasKey(setting) ? StoredSettings.GetInt(setting) == 1 : null;
}
