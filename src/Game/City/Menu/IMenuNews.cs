namespace Harborbite.City.Menu;

/// <summary>A feature whose button in the map's menu wears a dot while something waits behind it.</summary>
public interface IMenuNews
{
    bool HasNewsIn(string panel);
}
