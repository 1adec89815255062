namespace Harborbite.Level.Customers;

/// <summary>An event whose own people eat in every city while it runs.</summary>
public interface IGuestHost
{
    bool SendsGuests { get; }
}
