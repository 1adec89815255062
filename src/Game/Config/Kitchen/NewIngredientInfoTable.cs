/*
 * Indexes rows by IngredientsID for offset lookups; MakeDirectory must run first.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The offsets of the unlock animations in the kitchens.</summary>
public sealed class NewIngredientInfoTable : ConfigTable<NewIngredientInfo>
{
    public Dictionary<int, NewIngredientInfo> NewIngredientInfos { get; } = [];

    public override void MakeDirectory() => IndexRows(NewIngredientInfos, row => row.IngredientsID);

    /// <summary>
    /// Entries 15 and −20 give (1.5, −2); fewer than two entries give zero.
    /// </summary>
    public Vector2 GetDisplacement(int id) =>
        NewIngredientInfos.GetValueOrDefault(id)?.displacement is [var x, var y, ..] ? new Vector2(x, y) / 10 : Vector2.Zero;
}
