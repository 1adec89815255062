using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One ingredient of a restaurant. Its lists hold entry L − 1 for upgrade level L.</summary>
public sealed class IngredientInfo : IUpgradeInfo
{
    /// <summary>3000000 + restaurant × 100 + <see cref="num"/>.</summary>
    public int id { get; init; }

    [RefersTo(Referent.City)]
    public int cityId { get; init; }

    [RefersTo(Referent.Restaurant)]
    public int region { get; init; }

    public int num { get; init; }
    public int dishGroup { get; init; }

    [RefersToText]
    public int textId { get; init; }

    /// <summary>The stem of the picture in the level; the upgrade level follows.</summary>
    public string useImg { get; init; } = "";

    /// <summary>The stem of the picture on the upgrade panel.</summary>
    public string storeImg { get; init; } = "";

    /// <summary>In percent; 0 means 100.</summary>
    public int storeImgScale { get; init; }

    public string name { get; init; } = "";

    /// <summary>The main level from which the ingredient is there.</summary>
    public int minLevel { get; init; }

    public List<int>? foods { get; init; }
    public List<int>? nextFoods { get; init; }

    /// <summary>What it adds to the price of a dish.</summary>
    public List<int> gold { get; init; } = [];

    /// <summary>What the step to the next level costs.</summary>
    public List<int> upgradeGold { get; init; } = [];

    public List<int> upgradeDiamond { get; init; } = [];

    /// <summary>The <see cref="num"/> of the ingredient with which it rises, whichever of the two is bought; 0 if it rises alone.</summary>
    public int risesWith { get; init; }

    /// <summary>The main level from which the step to the next level is recommended.</summary>
    public List<int> recomLevels { get; init; } = [];
}

/// <summary>Where a newly unlocked device or ingredient shows its unlock animation.</summary>
public sealed class NewIngredientInfo
{
    public int id { get; init; }
    public int IngredientsID { get; init; }

    /// <summary>The offset in tenths of a scene unit: x and y.</summary>
    public List<int>? displacement { get; init; }
}

/// <summary>The reward for one of the player's cooking levels.</summary>
public sealed class CookingLevelInfo
{
    public int ID { get; init; }

    [RefersToText]
    public int textId { get; init; }

    [RefersTo(Referent.Package)]
    public int rewardId { get; init; }
}
