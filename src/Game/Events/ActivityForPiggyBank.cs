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

    /// <summary>The rules of the piggy bank that is announced.</summary>
    [NotYet]
    public sealed class ActivityForPiggyBankManager : Singleton<ActivityForPiggyBankManager>
    {
        /// <summary>1 while the event runs.</summary>
        public int GetPiggyBankState() => 0;

        public int GetPiggyBankRate() => 0;

        public int GetPiggyBankMax() => 0;

        public void SetPiggyBankInfo(string json)
        {
        }
    }
}
