namespace Harborbite.Events;

/// <summary>The piggy bank, which fills with diamonds until it closes.</summary>
public sealed partial class ActivityForPiggyBank
{
    /// <summary>The piggy bank in the save.</summary>
    public sealed class PiggyBankData
    {
        /// <summary>When it closes, in whole seconds since the year 1.</summary>
        public double close { get; set; }

        public int stock { get; set; }
    }
}
