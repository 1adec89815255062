using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants;

/// <summary>Tells the tutorials what a player's taps show: that something has to come first, or that this is known.</summary>
internal sealed class TapLessons(KitchenController shop)
{
    /// <summary>Hears of every tap, and passes on whether it did something.</summary>
    /// <param name="hasFood">What was tapped had something to give.</param>
    /// <param name="slot">The slot that was tapped, if it was one.</param>
    public bool Heed(SourceSpec source, bool isDone, bool hasFood, TmProductContainer? slot = null)
    {
        foreach (var hint in shop.Kitchen.Hints)
        {
            if (isDone && hint.KnownBy == source.Name)
                BeginnerGuideManager.FinshedOptTutorial(LessonOf(hint));
            else if (!isDone && hint.Taps.Contains(source.Name)
                && (hint.Lacks is [] ? hasFood && FindsFreePlace(source) : slot is not null && IsUnfinished(slot, hint)))
                Tell(hint, slot);
        }
        return isDone;
    }

    private static int LessonOf(HintSpec hint) =>
        CDManager.Table<TutorialInfoTable>().GetIDFromTriggerParameter(TriggerType.UnableGoToNextCooking, hint.Number);

    private static bool IsUnfinished(TmProductContainer slot, HintSpec hint) =>
        slot.Food.HasAll(Food.Of(hint.Holds)) && !slot.Food.HasAny(Food.Of(hint.Lacks));

    private void Tell(HintSpec hint, TmProductContainer? tapped)
    {
        Node? first = hint.First is null ? null : shop.Row(hint.First).Slots.FirstOrDefault(slot => slot.IsReady)?.Node;
        if (hint.First is null || first is not null)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, hint.Number, first ?? tapped?.Node);
    }

    /// <summary>Whether its food could go onto something that lay in an empty slot, of a row that is not at work.</summary>
    private bool FindsFreePlace(SourceSpec source)
    {
        foreach (var step in shop.Steps)
        {
            if (step.Source == source && step.To != source && shop.Row(step.To).Slots is var places
                && places.Any(place => place.IsEmpty()) && !places.Any(place => place.Working))
                return true;
        }
        return false;
    }
}
