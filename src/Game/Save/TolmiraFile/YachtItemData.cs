using System.Text.Json.Serialization;
using Harborbite.ConfigureTable;

namespace Harborbite.Save.TolmiraFile;

/// <summary>How far the player has got with one skin of a piece of furniture.</summary>
public enum YachtItemSkinStatus
{
    Locked,
    Unlocked,
    Using,
}

/// <summary>How far the player has got with a piece of furniture.</summary>
public enum YachtStatus
{
    LockedAndHidden,
    Locked,
    Unlocked,
    Activated,
}

/// <summary>A piece of the yacht's furniture and its skins, which are numbered from 1.</summary>
public sealed class YachtItemData
{
    public YachtItemData()
    {
    }

    /// <summary>A locked item with all the skins that the table gives it, locked too.</summary>
    public YachtItemData(int id)
    {
        Id = id;
        Status = YachtStatus.Locked;
        Skins = [.. new YachtItemSkinStatus[CDManager.Table<YachtDecoInfoTable>().GetHomeItemSkinCount(id)]];
    }

    public int Id { get; set; }

    public List<YachtItemSkinStatus> Skins { get; set; } = [];

    /// <summary>How often it was used today, if it is one that has its uses a day.</summary>
    public int UsesToday { get; set; }

    /// <summary>Not saved: the home sets it when it builds its furniture.</summary>
    [JsonIgnore]
    public YachtStatus Status { get; set; }

    /// <summary>The skin in use, or 0.</summary>
    [JsonIgnore]
    public int UsingSkinIndex => Skins.IndexOf(YachtItemSkinStatus.Using) + 1;

    public void Activate() => Status = YachtStatus.Activated;

    public void Unlock() => Status = YachtStatus.Unlocked;

    public void Lock() => Status = YachtStatus.Locked;

    /// <summary>Changes to a skin and saves. The one just past the end is added: a festival can bring an item a new skin.</summary>
    public void UseSkin(int skinIndex)
    {
        if (skinIndex <= 0 || Skins.Count == 0)
            return;
        UnlockSkin(UsingSkinIndex);
        if (skinIndex <= Skins.Count)
            Skins[skinIndex - 1] = YachtItemSkinStatus.Using;
        else if (skinIndex == Skins.Count + 1)
            Skins.Add(YachtItemSkinStatus.Using);
        PlayerRuntimeData.Save();
    }

    public void UnlockSkin(int skinIndex)
    {
        if (skinIndex >= 1 && skinIndex <= Skins.Count)
            Skins[skinIndex - 1] = YachtItemSkinStatus.Unlocked;
    }
}
