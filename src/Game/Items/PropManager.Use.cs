/*
 * Spends items and applies their effects, and can take some of that back. UseProp pays first
 * through Spend, then walks through what the item's Effect row asks for: currency, flags, extra
 * customers or time, super hearts, the patience handler and, inside a level, the signals. The
 * table flagRules ties effects to flags for SwitchOn, FlagOf and, through FlagOf, for NoUseProp
 * and GetPropStatus. Both UseProp and NoUseProp save after changing an effect.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using static Harborbite.ConfigureTable.EDailyTaskType;

namespace Harborbite.Items;

// Using an item, and taking that back.
public static partial class PropManager
{
    /// <summary>
    /// Which effect switches which flag, and the daily task that counts its uses. Of several, the first stands for the item.
    /// </summary>
    private static readonly IReadOnlyList<FlagRule> flagRules =
    [
        new(Flag.Tip, effect => effect.addMoreTips != 0),
        new(Flag.AddCustomers, effect => effect.addMoreVistors != 0),
        new(Flag.AddTime, effect => effect.addTime != 0),
        new(Flag.AddMoreChance, effect => effect.addMorechance != 0),
        new(Flag.AutoServer, effect => effect.autoServer != 0),
        new(Flag.DoubleGolds, effect => effect.doubleGolds, EDTT_UseDoubleGolds),
        new(Flag.CutDownCookTime, effect => effect.instantCook, EDTT_UseCutDownCookTime),
        new(Flag.NoBurn, effect => effect.noBurn, EDTT_UseNoBurn),
        new(Flag.OnlyDrink, effect => effect.onlyDrinks > 0),
        new(Flag.RevertAll, effect => effect.recoverCurCustomers, EDTT_UseRevertAllCustomerSatisfaction),
        new(Flag.RevertLeastPatient, effect => effect.recoverMinCustomer, EDTT_UseCandy),
        new(Flag.FreezeCombo, effect => effect.freezeCombo),
    ];

    /// <summary>Spends items and switches their effect on; false when the player has too few. A forced use is free.</summary>
    public static bool UseProp(int PropID, BoostUsedLocation boostUsedLocation, int Count = 1, bool Force = false)
    {
        // Paying comes first, so a refusal leaves every effect untouched. A forced use skips Spend
        // entirely, and with it the count, the log and the usage reports.
        if (!Force && !Spend(PropID, boostUsedLocation, Count))
            return false;

        if (Catalogue.GetEffect(PropID) is { } effect)
        {
            GiveCurrency(effect, -Count);
            // Flags go on before any signal is raised below, so a listener that reads them finds
            // the effect already on.
            SwitchOn(effect);
            ExtendLevel(effect);
            if (effect.immortality != 0)
                UseSuperHeart(PropID, Count);
            if (effect.delayCurCustomers != 0)
                SetPropEffectInvoke(effect, Count);
            if (Scenes.Kind == SceneKind.Level)
                ShowInLevel(effect);
        }
        PlayerRuntimeData.Save();
        return true;
    }

    /// <summary>
    /// Gives items back (unless forced) and switches their flag off, or credits the currency that they stand for.
    /// False for an item whose effect cannot be taken back.
    /// </summary>
    public static bool NoUseProp(int PropID, int Count = 1, bool isForce = false)
    {
        // AddProp forces this call because it has stored the item itself; giving it back here as
        // well would count it twice.
        if (!isForce)
        {
            TryChangeCount(PropID, Count);
            Wallet.Announce(PropID);
        }

        if (Catalogue.GetEffect(PropID) is not { } effect)
            return false;
        // Currency is tested first, then the flag. What is left succeeds only for effects with
        // freezeCurCustomers or immortality, for which nothing is switched off here.
        if (IsCurrency(effect))
            GiveCurrency(effect, Count);
        else if (FlagOf(effect) is { } flag)
            SetFlag(flag, isOn: false);
        else if (effect is { freezeCurCustomers: 0, immortality: 0 })
            return false;
        PlayerRuntimeData.Save();
        return true;
    }

    /// <summary>Whether the item's effect is on.</summary>
    public static bool GetPropStatus(int PropID)
    {
        if (Catalogue.GetEffect(PropID) is not { } effect)
            return false;
        // Currency has no flag to ask; it counts as on.
        if (IsCurrency(effect))
            return true;
        if (FlagOf(effect) is { } flag)
            return IsOn(flag);
        // Slower patience lives in a handler instead of a flag, so all items with
        // delayCurCustomers share this one status.
        return effect.delayCurCustomers != 0 && GetPropEffecStatus(PropEffectDefine.PropEffectType.Satisfaction_All_Double);
    }

    private static bool Spend(int propId, BoostUsedLocation location, int count)
    {
        // TryChangeCount stops at 0 and would hide a shortage: spending 3 of 2 would leave 0 and
        // look paid.
        if (!CheckEnoughCost(propId, count))
        {
            Log.Warning("prop count < appoint count");
            return false;
        }
        TryChangeCount(propId, -count);
        Wallet.Announce(propId, isSpent: true);
        LogSpend(propId, count);

        // SuperHeartCtl passes None, so super hearts that start this way are paid for and logged,
        // but not counted as boosters used.
        if (location != BoostUsedLocation.None)
        {
            if (location != BoostUsedLocation.LEVEL_HUD)
                Effects.Spent += count;
            DataAnalysis.RecordBoostUsed(propId, location);
            TaskEvents.Report(EDTT_UseProp);
            if (LevelInfo is { } level)
                PlayerStatistics.Instance.OnBoostUsed(level);
        }
        return true;
    }

    /// <summary>
    /// The order of flagRules decides: an effect with both addTime and noBurn answers AddTime. No
    /// match gives null, which keeps it apart from DoubleGolds, the flag numbered 0.
    /// </summary>
    private static Flag? FlagOf(Effect effect) => flagRules.FirstOrDefault(rule => rule.Applies(effect))?.Flag;

    private static void SwitchOn(Effect effect)
    {
        // Goes through every matching rule, not just the first: an effect with instantCook and
        // noBurn sets two flags and reports two daily tasks.
        foreach (var rule in flagRules.Where(rule => rule.Applies(effect)))
        {
            SetFlag(rule.Flag, isOn: true);
            if (rule.Task is { } task)
                TaskEvents.Report(task);
        }
    }

    private static void ExtendLevel(Effect effect)
    {
        if (effect.addMoreVistors != 0)
        {
            // Holds the latest bonus alone, while AddExtraCustomer adds them up: after two uses of
            // 3, this is 3 and the sum has grown by 6. Extra time below works the same way.
            GameModeBase.ExtraCustomerNum = effect.addMoreVistors;
            GameInstance.AddExtraCustomer += effect.addMoreVistors;
            IsUsingProp_AddMoreVistors.Raise();
        }
        if (effect.addTime != 0)
        {
            GameModeBase.ExtraTime = effect.addTime;
            GameInstance.AddExtraTime += effect.addTime;
        }
        if (effect.addMorechance != 0)
            PlayerLevelData.ResumeLimitTarget();
    }

    /// <summary>
    /// UseProp calls this only in a level scene. The signal for more customers is not raised here,
    /// since ExtendLevel does that in any scene.
    /// </summary>
    private static void ShowInLevel(Effect effect)
    {
        if (effect.instantCook)
            UseCutDownCookTime();
        if (effect.noBurn)
            UseNoBurn();
        if (effect.freezeCombo)
            UseFreezeCombo();
        // One flash per use, however many effects the item has. Slower patience is included
        // although it has no signal here; its handler tells its own listeners.
        if (effect.doubleGolds || effect.instantCook || effect.noBurn || effect.freezeCombo || effect.delayCurCustomers != 0)
            LevelScreens.FlashBooster();
    }

    private static bool IsCurrency(Effect effect) => effect.addDiamond || effect.addGold || effect.addMoreLife != 0;

    /// <summary>
    /// The sign of the count gives the direction: UseProp passes it negative to take, NoUseProp
    /// positive to credit. Only the first matching currency moves, and an effect without one
    /// changes nothing.
    /// </summary>
    private static void GiveCurrency(Effect effect, int count)
    {
        if (effect.addDiamond)
            PlayerRuntimeData.PlayerDiamons(count);
        else if (effect.addGold)
            PlayerRuntimeData.PlayerGolds(count);
        else if (effect.addMoreLife != 0)
            PlayerRuntimeData.PlayerEnergy(count);
    }

    /// <summary>
    /// Applies is tested against the item's Effect row; a null Task means that no daily task counts
    /// the use.
    /// </summary>
    private sealed record FlagRule(Flag Flag, Func<Effect, bool> Applies, EDailyTaskType? Task = null);
}
