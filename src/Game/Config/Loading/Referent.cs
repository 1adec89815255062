using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>What a number in a row can name, for <see cref="RefersToAttribute"/>. Zero and below name nothing.</summary>
public static class Referent
{
    public const string Text = "text key";
    public const string Item = "item";
    public const string Package = "reward package";
    public const string Level = "level";
    public const string City = "city";
    public const string Restaurant = "restaurant";
    public const string Dish = "dish";
    public const string Ingredient = "ingredient";
    public const string Machine = "device";
    public const string Tutorial = "tutorial step";
    public const string Voice = "customer's voice";
    public const string HomeTask = "home task";
}
