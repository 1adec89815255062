using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>A cook in a kitchen with certain upgrades.</summary>
public sealed record CookTrial(string Name, CookSkill Skill, Upgrades Upgrades)
{
    public static CookTrial Good { get; } = new("good", CookSkill.Good, Upgrades.Recommended);
    public static CookTrial Average { get; } = new("average", CookSkill.Average, Upgrades.Recommended);
    public static CookTrial Slow { get; } = new("slow", CookSkill.Slow, Upgrades.Recommended);
    public static CookTrial Bare { get; } = new("bare", CookSkill.Average, Upgrades.AsSaved);
    public static CookTrial Eased { get; } = new("eased", CookSkill.Slow, Upgrades.Recommended) { Difficulty = DifficultyMode.MinMode };

    /// <summary>The slow cook where a run of losses has brought the difficulty, before a much easier try has come.</summary>
    public static CookTrial Stuck { get; } = Slow.AfterLosses("stuck") with { MinFairRate = 1 / 3.0 };

    /// <summary>The slow cook in the much easier try that a player gets who goes on losing.</summary>
    public static CookTrial Helped { get; } = Slow.InMuchEasierTry("helped");

    /// <summary>Whoever wins every star early on has the difficulty at its highest, long before whoever takes only the keys.</summary>
    public static CookTrial Collector { get; } = Average with { Name = "collector", Difficulty = DifficultyMode.MaxMode };

    public static CookTrial Pressed { get; } = new("pressed", CookSkill.Good, Upgrades.Recommended) { Difficulty = DifficultyMode.MaxMode };
    public static CookTrial Perfect { get; } = Pressed with { Name = "perfect", Skill = CookSkill.Perfect };
    public static IReadOnlyList<CookTrial> All { get; } = [Good, Average, Slow, Bare, Eased, Stuck, Helped, Collector, Pressed, Perfect];

    /// <summary>Where the dynamic difficulty is: usually where the average cook has it by then.</summary>
    public DifficultyMode Difficulty { get; init; } = DifficultyMode.DynamicMode;

    /// <summary>How often he has just lost the level, which lowers the dynamic difficulty.</summary>
    public int LossesBefore { get; init; }

    /// <summary>Those losses have brought him a much easier try, if the level has any.</summary>
    public bool GetsMuchEasierTry { get; init; }

    /// <summary>Where a cook is there to see that a key is fair, he wins more than this share of his tries.</summary>
    public double MinFairRate { get; init; } = 0.5;

    /// <summary>A booster that he takes into the level, or uses in it when a customer grows impatient.</summary>
    public EProp? Booster { get; init; }

    /// <summary>The devices that he has bought one step for, by their numbers.</summary>
    public IReadOnlyList<int> RaisedDevices { get; init; } = [];

    public CookTrial AfterLosses(string name) => this with { Name = name, LossesBefore = DynamicDifficulty.FreeLosses + 1 };

    public CookTrial InMuchEasierTry(string name) =>
        this with { Name = name, LossesBefore = DynamicDifficulty.SureLosses, GetsMuchEasierTry = true };

    /// <summary>The cook whose wins a band counts.</summary>
    public static CookTrial Of(Band band) => band == Band.Opening ? Slow : Average;
}
