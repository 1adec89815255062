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
    private const double Patience = 200;

    /// <summary>The steps that come once, at a first meeting.</summary>
    public static IEnumerable<TutorialInfo> Steps => Rows.Where(step => GuideSteps.KindOf(step.id) != TutorialType.Force);

    private static IEnumerable<TutorialInfo> Rows => CDManager.Table<TutorialInfoTable>().Rows;

    /// <summary>The first step of this one's chain.</summary>
    public static TutorialInfo Of(int step) =>
        Rows.FirstOrDefault(row => row.nextId == step) is { } before ? Of(before.id) : Rows.Single(row => row.id == step);

    /// <summary>Counts all other lessons as done and plays until this one has opened. One on the map needs a new player.</summary>
    public static void MeetLesson(this GameDriver game, int step)
    {
        game.WaitUntil(() => Global.GameInitialized);
        TutorialInfo lesson = Of(step);
        LeaveOnly(lesson);
        if (MapLessons.Includes(lesson))
            MapLessons.BringAbout(game, lesson);
        else
            LevelLessons.BringAbout(game, lesson);
        game.WaitUntil(() => BeginnerGuideManager.CurrentID == lesson.id, Patience, $"tutorial step {lesson.id} to open");
    }

    /// <summary>Counts all other lessons as done.</summary>
    public static void LeaveOnly(TutorialInfo lesson)
    {
        // Whoever has been aboard needs no invitation.
        int group = lesson.trigger == (int)TriggerType.FirstBeginYacht ? Common.PriorityGroup : lesson.groupId;
        foreach ((int other, int head) in CDManager.Table<TutorialInfoTable>().GetFirstForceTutorialIDs())
            PlayerRuntimeData.SetBeginnerGuideStatus(head, other == group ? 0 : 1);

        // A city is opened by all its steps together.
        bool opensCity = GuideSteps.KindOf(lesson.id) == TutorialType.Activate;
        foreach (int id in Steps.Select(step => step.id))
        {
            if (GuideSteps.KindOf(id) == TutorialType.Optional)
                PlayerRuntimeData.SaveOptionalBeginnerGuide(id, Of(id) == lesson ? 0 : 1);
            else
                PlayerRuntimeData.SaveActivateBeginnerGuide(id, opensCity ? 0 : 1);
        }
        BeginnerGuideManager.Init(forceInit: true);

        // Or the next start would begin with the intro.
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
    }
}
