using System.Diagnostics.CodeAnalysis;

namespace Harborbite.ConfigureTable;

/// <summary>What devices and ingredients have in common: they belong to a restaurant and are upgraded there.</summary>
public interface IUpgradeInfo
{
    int id { get; }
    int cityId { get; }
    int region { get; }
    int minLevel { get; }
    string useImg { get; }
    string storeImg { get; }
    int storeImgScale { get; }
    List<int> upgradeGold { get; }
    List<int> upgradeDiamond { get; }
    List<int> recomLevels { get; }
}

/// <summary>The lookups that the device and the ingredient table share.</summary>
public abstract class UpgradeTable<TRow>(string pictureFolder) : ConfigTable<TRow> where TRow : class, IUpgradeInfo
{
    protected OrderedDictionary<int, TRow> ById { get; } = [];
    protected OrderedDictionary<int, OrderedDictionary<int, TRow>> ByRestaurant { get; } = [];

    public override void MakeDirectory()
    {
        ById.Clear();
        ByRestaurant.Clear();
        Rows.ForEach(Index);
    }

    public void AddActivityInfoTable(List<TRow>? rows) => rows?.ForEach(Index);

    /// <summary>The main level from which the step up from this upgrade level is recommended.</summary>
    public int GetRecommandSort(int id, int level) => Find(id)?.recomLevels[level - 1] ?? -1;

    /// <summary>The rows of a city: by restaurant, then by identifier.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, TRow>> GetRestaurantFromCity(int city) =>
        new(ByRestaurant.Where(restaurant => restaurant.Value.GetAt(0).Value.cityId == city));

    /// <summary>Whether the player has raised all that a restaurant has of this kind as far as it goes.</summary>
    public bool IsAllAtTop(int restaurant) =>
        !ByRestaurant.TryGetValue(restaurant, out var rows) || rows.Keys.All(id => PlayerLevelOf(id) >= TopLevelOf(id));

    /// <summary>The upgrade level to which the player has raised a device or an ingredient.</summary>
    public abstract int PlayerLevelOf(int id);

    protected abstract int TopLevelOf(int id);

    protected TRow? Find(int id) => ById.GetValueOrDefault(id);

    protected int IdsOf(int restaurant, out List<int> ids)
    {
        ids = ByRestaurant.TryGetValue(restaurant, out var rows) ? [.. rows.Keys] : [];
        return ids.Count;
    }

    protected string? Image(int id, int level) => Find(id) is { } row ? row.useImg + level : null;

    protected string? StoreImage(int id, int level) => Find(id) is { } row ? row.storeImg + level : null;

    protected float StoreImageScale(int id)
    {
        int percent = Find(id)?.storeImgScale ?? 0;
        return percent > 0 ? percent / 100f : 1;
    }

    [return: NotNullIfNotNull(nameof(image))]
    protected string? PathOf(string? image) => image is null ? null : $"{pictureFolder}{image}.png";

    private void Index(TRow row)
    {
        if (AddUnique(ById, row.id, row))
            ByRestaurant.Group(row.region)[row.id] = row;
    }
}
