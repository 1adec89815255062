using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants;

/// <summary>Tells the tutorials what a player's taps show: that something has to come first, or that this is known.</summary>
internal sealed class TapLessons(KitchenController shop)
{
    /// <param name="isDone">The tap did something.</param>
    /// <param name="hasFood">What was tapped had something to give.</param>
    /// <param name="slot">The slot that was tapped, if it was one.</param>
    public void NoteTap(SourceSpec source, bool isDone, bool hasFood, TmProductContainer? slot = null)
    {
        foreach (var hint in shop.Kitchen.Hints)
        {
            if (isDone && hint.KnownBy == source.Name)
                BeginnerGuideManager.FinshedOptTutorial(LessonOf(hint));
            else if (!isDone && hint.Taps.Contains(source.Name) && IsNeeded(hint))
                StartLesson(hint, slot);
        }

        bool IsNeeded(HintSpec hint)
        {
            if (hint.Lacks is [])
                return hasFood && HasFreePlace(source);
            return slot is not null && IsUnfinished(slot, hint);
        }
    }

    private static int LessonOf(HintSpec hint) =>
        CDManager.Table<TutorialInfoTable>().GetIDFromTriggerParameter(TriggerType.UnableGoToNextCooking, hint.Number);

    private static bool IsUnfinished(TmProductContainer slot, HintSpec hint) =>
        slot.Food.HasAll(Food.Of(hint.Holds)) && !slot.Food.HasAny(Food.Of(hint.Lacks));

    private void StartLesson(HintSpec hint, TmProductContainer? tapped)
    {
        TmProductContainer? target = tapped;
        if (hint.First is not null)
        {
            target = shop.Row(hint.First).Slots.FirstOrDefault(slot => slot.IsReady);
            if (target is null)
                return;
        }
        BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, hint.Number, target?.Node);
    }

    /// <summary>Whether its food could go onto something that lay in an empty slot, of a row that is not at work.</summary>
    private bool HasFreePlace(SourceSpec source)
    {
        foreach (var step in shop.Steps)
        {
            if (step.Source != source || step.To == source)
                continue;
            var slots = shop.Row(step.To).Slots;
            if (slots.Any(slot => slot.IsEmpty()) && !slots.Any(slot => slot.Working))
                return true;
        }
        return false;
    }
}
