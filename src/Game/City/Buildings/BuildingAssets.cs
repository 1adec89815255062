namespace Harborbite.City.Buildings;

/// <summary>The paths of what belongs to one building of one city.</summary>
public static class BuildingAssets
{
    /// <summary>The open building, for the panels that tell of it.</summary>
    public static string RewardPicture(int city, int building) =>
        $"{Folder(city)}Textures/Map/Reward/Building_Reward_{city}_{building}.png";

    /// <summary>The moving figure of the open building.</summary>
    public static string Idle(int city, int building) => Animation("Build", city, building);

    /// <summary>What a building may have around it once it is open.</summary>
    public static string Decoration(int city, int building) => Animation("BuildUnlockDBAnim", city, building);

    /// <summary>What a building may have around it while it is locked.</summary>
    public static string LockDecoration(int city, int building) => Animation("BuildLockDBAnim", city, building);

    /// <summary>What a building may add to its ceremony.</summary>
    public static string Opening(int city, int building) => Animation("UnlockBuilding", city, building);

    private static string Animation(string kind, int city, int building) =>
        $"{Folder(city)}Prefabs/Animations/{kind}{city}_{building}.prefab";

    private static string Folder(int city) => $"Assets/Cities/{Common.GetCityResFileName(city)}/";
}
