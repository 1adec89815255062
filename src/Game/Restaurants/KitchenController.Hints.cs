using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants;

// What the tutorials hear of taps.
public abstract partial class KitchenController
{
    /// <summary>Passes on whether a tap did something, and tells the tutorials what it shows of the player.</summary>
    /// <param name="hasFood">What was tapped had something to give.</param>
    private bool Heed(SourceSpec source, bool isDone, bool hasFood)
    {
        foreach (var hint in Kitchen.Hints)
        {
            if (isDone && hint.KnownBy == source.Name)
                BeginnerGuideManager.FinshedOptTutorial(LessonOf(hint));
            else if (!isDone && hasFood && hint.Taps.Contains(source.Name) && FindsFreePlace(source))
                Tell(hint);
        }
        return isDone;
    }

    private static int LessonOf(HintSpec hint) =>
        CDManager.Table<TutorialInfoTable>().GetIDFromTriggerParameter(TriggerType.UnableGoToNextCooking, hint.Number);

    private void Tell(HintSpec hint)
    {
        Node? first = hint.First is null ? null : Row(hint.First).Slots.FirstOrDefault(slot => slot.IsReady)?.Node;
        if (hint.First is null || first is not null)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, hint.Number, first);
    }

    private bool FindsFreePlace(SourceSpec source)
    {
        foreach (var step in steps)
        {
            if (step.Source == source && step.To != source && Row(step.To).Slots is var places
                && places.Any(place => place.IsEmpty()) && !places.Any(place => place.Working))
                return true;
        }
        return false;
    }
}
