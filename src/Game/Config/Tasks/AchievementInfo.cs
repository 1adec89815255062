using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One achievement. The text of its name has the key id × 10.</summary>
public sealed class AchievementInfo
{
    public int id { get; init; }

    /// <summary>The city that it counts in; 0 for all.</summary>
    [RefersTo(Referent.City)]
    public int cityId { get; init; }

    /// <summary>The restaurant that it counts in; 0 for all.</summary>
    [RefersTo(Referent.Restaurant)]
    public int region { get; init; }

    public int num { get; init; }

    /// <summary>Not 0: completing it shows a notice.</summary>
    public int tips { get; init; }

    /// <summary>1 enabled, 0 switched off.</summary>
    public int flag { get; init; }

    public string? name { get; init; }

    /// <summary>1 the kitchen tab, otherwise the activity tab.</summary>
    public int tabGroup { get; init; }

    /// <summary>Its stage within its group.</summary>
    public int lvl { get; init; }

    /// <summary>The achievements of a group share one line of the panel.</summary>
    public int groupNumber { get; init; }

    public string? desText { get; init; }

    [RefersToText]
    public int desTextId { get; init; }

    public List<int>? needQuest { get; init; }
    public List<CompleteCondition> completeCondition { get; init; } = [];
    public int point { get; init; }
    public AchievementRewards achievementRewards { get; init; } = new();
    public List<int>? activationLabel { get; init; }
}

/// <summary>One condition of an achievement.</summary>
public sealed class CompleteCondition
{
    /// <summary>An <see cref="EAchievementEventType"/>.</summary>
    public int type { get; init; }

    /// <summary>What the event must concern: a dish, 1000 + a city, a restaurant, a combo level.</summary>
    public int condition { get; init; }

    /// <summary>The target: a count, a level number or a status.</summary>
    public int num { get; init; }
}

/// <summary>What an achievement pays.</summary>
public sealed class AchievementRewards
{
    [RefersTo(Referent.Package)]
    public int itemId { get; init; }

    public string title { get; init; } = "";
}
