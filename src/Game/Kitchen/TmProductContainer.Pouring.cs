namespace Harborbite.Kitchen;

// An empty slot into which a machine pours what the rules put there only when its clock has run out.
public sealed partial class TmProductContainer
{
    private IngredientGroup? poured;

    /// <summary>Its own food cooks, or a machine pours into it.</summary>
    public bool IsFilling => Working || IsPouredInto;

    public bool IsPouredInto => poured is not null;

    /// <summary>The seconds until it is full.</summary>
    public float SecondsToFill => poured is { Items: [var drink, ..] } ? drink.CountDown : GetRemainWorkTime();

    /// <summary>Shows how what a machine will put here runs in. Only those of its layers are seen that grow.</summary>
    public void BeginPouring(IngredientGroup dish, TmProduct drink, float seconds)
    {
        EndPouring();
        poured = dish;
        poured.Place = PlaceOfFood;
        poured.AddIngredient2GroupDic(drink);
        foreach (var layer in drink.Layers.Where(layer => layer.Spec is { Rises: null, KeepsTime: false }))
            layer.Node.Active = false;
        drink.SetCountDown(seconds);
        drink.OnStartWork();
        drink.Count(0, Poured);
    }

    public void EndPouring()
    {
        poured?.Node.Destroy();
        poured = null;
    }
}
