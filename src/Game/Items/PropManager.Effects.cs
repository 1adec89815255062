/*
 * Holds which booster effects are on, in one LevelEffects object that Session hands out: an array
 * of flags, a count of spent boosters, signals and effect handlers. UseProp sets the flags and
 * offers effects to the handlers, and the properties here let the rest of the game read them. Init
 * resets flags, count and handlers but keeps the signals' listeners, which ClearAllUsePropDelegate
 * drops.
 */
using static Harborbite.Items.PropEffectDefine;

namespace Harborbite.Items;

// The effects that are on. They may be switched on before a level, and go off with its end.
public static partial class PropManager
{
    /// <summary>
    /// The values serve as indexes into LevelEffects.Flags, which has as many slots as there are
    /// names. They must therefore run from 0 without gaps: with 12 names, a flag numbered 12 would
    /// fall outside the array.
    /// </summary>
    private enum Flag
    {
        DoubleGolds, RevertAll, RevertLeastPatient, NoBurn, CutDownCookTime, AddCustomers,
        AutoServer, OnlyDrink, AddTime, AddMoreChance, Tip, FreezeCombo,
    }

    public static bool IsUseDoubleGolds => IsOn(Flag.DoubleGolds);
    public static bool IsUseRevertAllCustomerSatisfaction => IsOn(Flag.RevertAll);
    public static bool IsUseRevertCustomerMinSatisfaction => IsOn(Flag.RevertLeastPatient);
    /// <summary>
    /// A ref property hands out the array slot itself, so callers can assign to it; those without
    /// ref can only be read.
    /// </summary>
    public static ref bool IsUseNoBurn => ref IsOn(Flag.NoBurn);
    public static ref bool IsUseCutDownCookTime => ref IsOn(Flag.CutDownCookTime);
    public static ref bool IsUseAddCustomerNum => ref IsOn(Flag.AddCustomers);
    public static ref bool IsUseAutoServer => ref IsOn(Flag.AutoServer);
    public static ref bool IsUseOnlyDrink => ref IsOn(Flag.OnlyDrink);
    public static ref bool IsUseAddTime => ref IsOn(Flag.AddTime);
    public static bool IsUseAddMoreChance => IsOn(Flag.AddMoreChance);
    public static ref bool IsUseTip => ref IsOn(Flag.Tip);
    public static bool IsUseFreezeCombo => IsOn(Flag.FreezeCombo);

    /// <summary>How many of his boosters the player has spent on the running level. Treats have had their effect at once.</summary>
    public static int SpentOnLevel => Effects.Spent;

    // Raised when the booster is used while a level is shown.
    public static Signal IsUsingProp_CookTime => Effects.CookTime;
    public static Signal IsUsingProp_NoBurn => Effects.NoBurn;
    public static Signal IsUsingProp_AddMoreVistors => Effects.MoreCustomers;
    public static Signal IsUsingProp_FreezeCombo => Effects.FreezeCombo;

    private static LevelEffects Effects => Session.Get<LevelEffects>();

    /// <summary>Switches every effect off.</summary>
    public static void Init()
    {
        Array.Clear(Effects.Flags);
        Effects.Spent = 0;
        SetPropEffecReset();
    }

    /// <summary>Drops the listeners of a level that is over.</summary>
    public static void ClearAllUsePropDelegate()
    {
        IsUsingProp_CookTime.Clear();
        IsUsingProp_NoBurn.Clear();
        IsUsingProp_AddMoreVistors.Clear();
        IsUsingProp_FreezeCombo.Clear();
    }

    public static void UseCutDownCookTime() => IsUsingProp_CookTime.Raise();

    public static void UseNoBurn() => IsUsingProp_NoBurn.Raise();

    public static void UseFreezeCombo() => IsUsingProp_FreezeCombo.Raise();

    public static bool GetPropEffecStatus(PropEffectType propEffectType) =>
        GetPropEffectHandle<IPropEffectHandler>(propEffectType)?.Status ?? false;

    /// <summary>
    /// Null has two causes: a type without a handler, such as Unknown, is logged as an error, while
    /// a handler that is not a T gives null silently.
    /// </summary>
    public static T? GetPropEffectHandle<T>(PropEffectType propEffectType) where T : class, IPropEffectHandler
    {
        if (!Effects.dicPropEffectHandler.TryGetValue(propEffectType, out var handler))
            Log.Error($"请检查效果类型参数 [ {propEffectType} ]");
        return handler as T;
    }

    /// <summary>
    /// Each handler decides for itself whether the effect concerns it. PropEffectForSatAllBou, for
    /// one, turns a delayCurCustomers of 25 into a rate of 100 / 125 = 0.8 and ignores the count.
    /// </summary>
    public static void SetPropEffectInvoke(ConfigureTable.Effect value, int count)
    {
        foreach (var handler in Effects.dicPropEffectHandler.Values)
            handler.Invoke(value, count);
    }

    public static void SetPropEffecReset()
    {
        foreach (var handler in Effects.dicPropEffectHandler.Values)
            handler.Reset();
    }

    /// <summary>
    /// Must return the slot by reference, as the ref properties pass it on and a copy would lose
    /// their writes.
    /// </summary>
    private static ref bool IsOn(Flag flag) => ref Effects.Flags[(int)flag];

    private static void SetFlag(Flag flag, bool isOn) => Effects.Flags[(int)flag] = isOn;

    private sealed class LevelEffects
    {
        public readonly bool[] Flags = new bool[Enum.GetValues<Flag>().Length];
        public int Spent;
        public readonly Signal CookTime = new();
        public readonly Signal NoBurn = new();
        public readonly Signal MoreCustomers = new();
        public readonly Signal FreezeCombo = new();

        /// <summary>
        /// A new PropEffectType needs its handler entered here, or looking it up logs an error and
        /// its status reads as off.
        /// </summary>
        public readonly Dictionary<PropEffectType, IPropEffectHandler> dicPropEffectHandler = new()
        {
            [PropEffectType.Satisfaction_All_Double] = new PropEffectForSatAllBou(),
        };
    }
}
