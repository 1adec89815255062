/*
 * Handles the combo counter's notices and keeps their results in the tallies of the current
 * session, which Initialize replaces when a level begins. ListenTo hooks the handlers up, and from
 * then on the counter calls them. A change of the count drives the sound, the slider and the combo
 * tasks, while gold, score and finished maximum combos arrive by notices of their own. If the
 * level demands gold or maximum combos, the new total also goes straight to the goal display.
 * Without a display the tallies still change.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Level.Control;
using Harborbite.Save;

namespace Harborbite.Level;

// Turns the combo counter's notices into gold, sounds, task progress and changes of the display.
public static partial class PlayerLevelData
{
    private const int MinCombo = ComboInfoTable.MinUnInterruptedComboCount;
    private const int MaxCombo = ComboInfoTable.MaxUnInterruptedComboCount;

    // Conditions of the combo achievements, beside the combo lengths themselves.
    private const int MaxCombosCondition = 21;
    private const int MaxComboGoldCondition = 22;

    /// <summary>Makes the tallies the only listeners of the counter's notices.</summary>
    public static void ListenTo(ComboInfoTable counter)
    {
        counter.NoticeGenCombo.Set(ResponseGenCombo);
        counter.NoticeComboCount.Set(ResponseComboCount);
        counter.NoticeUpdateMaxCombo.Set(ResponseMaxComboCount);
        counter.NoticeUpdateComboGolds.Set(ResponseUpdateComboGolds);
        counter.NoticeComboScore.Set(CalculateFruitRunScore);
        counter.NoticeMaxCombo.Set(ResponseMaxCombo);
    }

    public static void ResponseComboCount(int Value)
    {
        // A count of 0, or one above the maximum, is still stored and sent to the slider, but it
        // plays no sound and switches the combo state and its countdown off.
        var isCombo = Value is >= 1 and <= MaxCombo;
        LevelScreens.Hud?.UpdateComboSliderValue(Value);
        ComboInfoTable.CurCombo = Value;
        if (isCombo)
            VoiceManager.PlayComboSound(Value);
        LevelScreens.Hud?.SetIsCombo(isCombo);
        LevelScreens.Hud?.UpdateCombeCountDown(isCombo);

        if (Value == MaxCombo)
        {
            TaskEvents.Report(EDailyTaskType.EDTT_MaxCombo);
            LevelMaxComboCount++;
        }
        else if (Value == MinCombo)
        {
            TaskEvents.Report(EDailyTaskType.EDTT_5Combo);
        }
    }

    public static void ResponseMaxComboCount(int Value) => ComboInfoTable.CurCombo = Value;

    public static void ResponseGenCombo() => Log.Info("Generate combo !!!!!");

    public static void CalculateFruitRunScore(int value)
    {
        Log.Info($"-----------------------------------水果快跑得分:{value}");
        CurComboScore += value;
    }

    public static void ResponseMaxCombo()
    {
        CurMaxCombo++;
        if (GameModeBase.DemandMaxCombo != 0)
            ShowAtOnce(CurMaxCombo);
    }

    /// <summary>Pays for one step of a combo.</summary>
    public static void ResponseUpdateComboGolds(int count)
    {
        // The table gives the gold for a combo as a whole, so one step earns the difference: if 4
        // in a row were worth 10 and 5 were worth 16, the fifth step would add 6.
        var gold = GoldOfWholeCombo(count) - GoldOfWholeCombo(count - 1);
        CurComboGolds += gold;

        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Combo, count, 1);
        // The longest combo reports two more conditions beside its length: 21 goes up by one, 22
        // by the gold of this last step alone.
        if (count == MaxCombo)
        {
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Combo, MaxCombosCondition, 1);
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Combo, MaxComboGoldCondition, gold);
        }

        LevelScreens.Hud?.UpdateComboGoldsText(gold);
        if (GameModeBase.DemandGold != 0)
            ShowAtOnce(GetGameSceneTotalGolds());
    }

    /// <summary>Moves the goal's count without a flight.</summary>
    private static void ShowAtOnce(int total)
    {
        if (LevelScreens.Hud is not { } hud)
            return;
        hud.WillChangeCurrentTarget(total);
        hud.RefreshAnimTarget();
        hud.ChangeTargetWithAnim();
    }

    private static int GoldOfWholeCombo(int length) =>
        CDManager.Table<CityInfoTable>().GetCombo(GameModeBase.LevelInfo.cityId, GameModeBase.ShopType, length);
}
