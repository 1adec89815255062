namespace Harborbite.Items;

/// <summary>A feature that lends boosters for one level, beside those that the player owns.</summary>
public interface IBoosterLender
{
    /// <summary>Whether the booster is lent for the next level.</summary>
    bool IsHaveItemInTmpPackage(int itemID);

    /// <summary>Whether it is lent for the running one.</summary>
    bool IsHaveItemInLevelTmpPackage(int itemID);

    /// <summary>Uses it up; false if it was not lent.</summary>
    bool UseItemAtTmpPackage(int itemID);
}
