using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Tutorial;

/// <summary>Takes a player to any one lesson: a chain of steps, known by its first. The game's own trigger opens it.</summary>
public static class Lessons
{
    private const double Timeout = 200;

    /// <summary>The steps that come once, at a first meeting.</summary>
    public static IEnumerable<TutorialInfo> Steps => Rows.Where(step => GuideSteps.KindOf(step.id) != TutorialType.Force);

    private static IEnumerable<TutorialInfo> Rows => CDManager.Table<TutorialInfoTable>().Rows;

    /// <summary>The first step of this one's chain.</summary>
    public static TutorialInfo FirstStepOf(int step)
    {
        TutorialInfo? before = Rows.FirstOrDefault(row => row.nextId == step);
        return before is null ? Rows.Single(row => row.id == step) : FirstStepOf(before.id);
    }

    /// <summary>Counts all other lessons as done and plays until this one has opened. One on the map needs a new player.</summary>
    public static void MeetLesson(this GameDriver game, int step)
    {
        game.WaitUntil(() => Global.GameInitialized);
        TutorialInfo lesson = FirstStepOf(step);
        LeaveOnly(lesson);
        if (MapLessons.Includes(lesson))
            MapLessons.BringAbout(game, lesson);
        else
            LevelLessons.BringAbout(game, lesson);
        game.WaitUntil(() => BeginnerGuideManager.CurrentID == lesson.id, Timeout, $"tutorial step {lesson.id} to open");
    }

    /// <summary>Counts all other lessons as done.</summary>
    public static void LeaveOnly(TutorialInfo lesson)
    {
        // Whoever has been aboard needs no invitation.
        int group = lesson.trigger == (int)TriggerType.FirstBeginYacht ? Common.PriorityGroup : lesson.groupId;
        SetKnown(other => GuideSteps.KindOf(other.id) switch
        {
            TutorialType.Force => other.groupId != group,
            TutorialType.Optional => other != lesson,

            // A city is opened by all its steps together.
            _ => GuideSteps.KindOf(lesson.id) != TutorialType.Activate,
        });

        // Or the next start would begin with the intro.
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
    }

    /// <summary>Counts as done what a player has met on his way through the first cities, and nothing else.</summary>
    public static void KnowThoseOf(int cities) => SetKnown(lesson => FirstCityOf(lesson) <= cities);

    private static int FirstCityOf(TutorialInfo lesson)
    {
        if (FirstMinutes.Includes(lesson))
            return 1;
        return MapLessons.Includes(lesson)
            ? MapLessons.FirstCityOf(lesson)
            : LevelLessons.LevelsWith(lesson).Min(level => level.cityId);
    }

    private static void SetKnown(Predicate<TutorialInfo> isKnown)
    {
        foreach (int head in CDManager.Table<TutorialInfoTable>().GetFirstForceTutorialIDs().Values)
            PlayerRuntimeData.SetBeginnerGuideStatus(head, StatusOf(head));
        foreach (int id in Steps.Select(step => step.id))
        {
            if (GuideSteps.KindOf(id) == TutorialType.Optional)
                PlayerRuntimeData.SaveOptionalBeginnerGuide(id, StatusOf(id));
            else
                PlayerRuntimeData.SaveActivateBeginnerGuide(id, StatusOf(id));
        }
        BeginnerGuideManager.Init(forceInit: true);

        int StatusOf(int step) => isKnown(FirstStepOf(step)) ? 1 : 0;
    }
}
