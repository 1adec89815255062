namespace Harborbite.Save.TolmiraFile;

// What the player has earned or paid for and does not have yet. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>Whatever stands here outlives its event and every restart.</summary>
    public sealed class OwedData
    {
        /// <summary>The jackpot's wheels that were won and not spun yet, the oldest first.</summary>
        public List<WonWheel> Wheels { get; set; } = [];

        /// <summary>The diamonds that each of the piggy bank's products was to pay when it was last ordered.</summary>
        public Dictionary<string, int> PiggyBanks { get; set; } = [];

        /// <summary>The videos that were watched towards a skin of the yacht's furniture, by "piece-skin".</summary>
        public Dictionary<string, int> SkinVideos { get; set; } = [];

        /// <summary>What the days on which the player was there have brought him, the oldest first.</summary>
        public List<DayGift> DayGifts { get; set; } = [];
    }

    /// <summary>What one day has brought.</summary>
    public sealed class DayGift
    {
        /// <summary>The feature that shows and pays it.</summary>
        public string Series { get; set; } = "";

        public string? Day { get; set; }

        /// <summary>Which day it was of its login week or its growth package, from 1.</summary>
        public int Number { get; set; }

        /// <summary>How many there are of each item.</summary>
        public Dictionary<int, int> Items { get; set; } = [];

        /// <summary>The packages of the days before it in its login week.</summary>
        public List<int> Earlier { get; set; } = [];
    }

    /// <summary>A wheel as it was announced when it was won.</summary>
    public sealed class WonWheel
    {
        public int Stage { get; set; }
        public int WinsNeeded { get; set; }

        /// <summary>Clockwise.</summary>
        public List<WheelPrize> Prizes { get; set; } = [];
    }

    /// <summary>A prize and its share of the draws.</summary>
    public sealed class WheelPrize
    {
        public int Item { get; set; }
        public int Count { get; set; }
        public int Weight { get; set; }
    }
}
