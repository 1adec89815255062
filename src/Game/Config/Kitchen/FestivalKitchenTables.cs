namespace Harborbite.ConfigureTable;

/// <summary>The festival restaurant's dishes; the loader merges them into <see cref="DishInfoTable"/>.</summary>
public sealed class ActivityDishInfoTable : ConfigTable<DishInfo>
{
}

/// <summary>The festival restaurant's dish groups; the loader merges them into <see cref="DishGroupInfoTable"/>.</summary>
public sealed class ActivityDishGroupInfoTable : ConfigTable<DishGroupInfo>
{
}

/// <summary>The festival restaurant's ingredients; the loader merges them into <see cref="IngredientInfoTable"/>.</summary>
public sealed class ActivityIngredientInfoTable : ConfigTable<IngredientInfo>
{
}

/// <summary>The festival restaurant's devices; the loader merges them into <see cref="MachineInfoTable"/>.</summary>
public sealed class ActivityMachineInfoTable : ConfigTable<MachineInfo>
{
}
