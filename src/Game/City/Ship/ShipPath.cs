namespace Harborbite.City.Ship;

/// <summary>The ship's routes in all cities, as the content compiler writes them. A position is "x,y,z" in world units.</summary>
public sealed class ShipPath
{
    public const string AssetPath = "ShipPath";

    public List<ShipPathItem> ShipPaths { get; set; } = [];
}

/// <summary>The route in one city. A station is a restaurant's number; 0 is the open sea.</summary>
public sealed class ShipPathItem
{
    /// <summary>The city.</summary>
    public int WorldType { get; set; }

    /// <summary>The station at which a ship from the sea docks.</summary>
    public int StartShopID { get; set; }

    public List<PathItem> Paths { get; set; } = [];

    /// <summary>Where the ship lies at a station from which no leg leaves.</summary>
    public string LastPos { get; set; } = "";

    public int LastAngleZ { get; set; }

    public string LastNormalizedTime { get; set; } = "0";
}

/// <summary>The leg from one station to the next.</summary>
public sealed class PathItem
{
    /// <summary>The station that it leaves.</summary>
    public int ID { get; set; }

    public string OriginPos { get; set; } = "";

    /// <summary>The ship's heading while it lies there: degrees clockwise from north.</summary>
    public int OriginAngleZ { get; set; }

    /// <summary>The seconds that it takes.</summary>
    public string OriginNormalizedTime { get; set; } = "0";

    /// <summary>The positions passed, parted by ";".</summary>
    public string Path { get; set; } = "";
}
