namespace Harborbite.Level.Customers;

/// <summary>Marks an entry of an order bubble that needs more than its row: a tower.</summary>
public sealed class TallEntry : Component
{
    /// <summary>In pixels.</summary>
    public float ExtraHeight { get; set; }
}
