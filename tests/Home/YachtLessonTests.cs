/*
 * Follows the yacht lesson from the city to the first piece of furniture, also with detours: a
 * restart midway, the task dialog opened too early, and a click during an animation.
 * FollowTutorial carries out the steps until they end or its condition says stop. FollowToTheEnd
 * then does both halves, in the city and on the yacht, and checks the outcome.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Seeing;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Tests.Home;

public sealed class YachtLessonTests : IDisposable
{
    private const int Sofa = 7001001;
    private const int PayStep = 1024;
    private const int SkinStep = 1026;

    private readonly GameDriver game = new(new DriverOptions { Tutorial = true });

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_ship_sails_in_and_leads_a_new_player_by_taps_alone_to_the_first_piece()
    {
        game.MeetLesson(Common.BeginYachtID);
        // PlayerTickets adds its argument, so this leaves none. As the piece costs a ticket, the
        // lesson has to supply it for the count to end at zero again.
        PlayerRuntimeData.PlayerTickets(-PlayerRuntimeData.PlayerTickets());
        FollowToTheEnd();
        Assert.Equal(0, PlayerRuntimeData.PlayerTickets());
    }

    [Fact]
    public void A_player_who_is_far_ahead_is_invited_too_and_leaving_on_the_way_loses_nothing()
    {
        game.WaitUntil(() => Global.GameInitialized);
        Lessons.LeaveOnly(Lessons.FirstStepOf(Common.BeginYachtID));
        game.EnterCity(city: 3, keys: 12);
        PlayerRuntimeData.PlayerTickets(400 - PlayerRuntimeData.PlayerTickets());
        game.WaitUntil(() => BeginnerGuideManager.CurrentID == Common.BeginYachtID);
        // Stops when the look is to be chosen, after the ticket has been paid. Going on after the
        // restart must not charge again, so 400 ends as 399.
        game.FollowTutorial(step => step != SkinStep);

        game.Restart();
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitUntil(() => BeginnerGuideManager.IsTutorialOpening);
        FollowToTheEnd();
        Assert.Equal(399, PlayerRuntimeData.PlayerTickets());
    }

    [Fact]
    public void Whoever_opens_the_tasks_before_the_lesson_gets_it_after_them()
    {
        game.MeetLesson(Common.BeginYachtID);
        game.FollowTutorial();
        // Uses the moment when the scene is there and the button is free. The lesson must then
        // hold back until the dialog is closed.
        game.WaitUntil(() => HomeSceneManager.Current is not null && game.CanTap("LeftPanel/TaskBtn"));
        game.Tap("LeftPanel/TaskBtn");
        game.Seconds(3);
        Assert.False(BeginnerGuideManager.IsTutorialOpening);

        game.Tap($"{Common.TaskDialog}/BG/CloseBtn");
        FollowToTheEnd();
    }

    /// <summary>The dialog opens sooner for a player who clicks meanwhile, so that the lesson finds it half open.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    public void The_question_about_the_look_does_not_cover_the_name_of_the_piece(double clickAfter)
    {
        game.MeetLesson(Common.BeginYachtID);
        game.FollowTutorial();
        game.WaitUntil(() => HomeSceneManager.Current is not null && BeginnerGuideManager.IsTutorialOpening);
        // Halts before paying, so that the payment and the click after it can be timed by hand.
        game.FollowTutorial(step => step != PayStep);
        game.TryTutorialStep();
        game.Seconds(clickAfter);
        game.TapAt(new Vector2(960, 540));
        game.WaitUntil(() => game.TutorialStep == SkinStep);
        game.Seconds(1);
        // Measures how much of the name is visible; the lesson's question must leave it whole.
        Assert.InRange(Sight.Measure([game.Find($"{Common.HomeItemSkinDialog}/BG/NameTxt")]).Share, Sighting.Whole, 1);
    }

    /// <summary>
    /// The tutorial pauses during the change of scene, so it is followed once up to the yacht and
    /// again when it reopens there. Also works when the first half is already partly done.
    /// </summary>
    private void FollowToTheEnd()
    {
        game.FollowTutorial();
        game.WaitUntil(() => HomeSceneManager.Current is not null && BeginnerGuideManager.IsTutorialOpening);
        game.FollowTutorial();
        Assert.True(PlayerRuntimeData.IsForceTutorialsFinished(Common.PriorityGroup));
        Assert.Equal(1, YachtItemManager.Instance.SkinOf(Sofa));
    }
}
