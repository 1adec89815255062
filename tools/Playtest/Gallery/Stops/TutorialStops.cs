/*
 * Pictures the tutorial's steps in three shares and checks the overlay on each. The base class
 * collects the steps of its share, has Play run the lessons, and takes a picture whenever a step
 * is reported for the first time. Subclasses decide with Shows which lessons are theirs, and may
 * replace the way they are played. Flaws go to the album instead of stopping the run, and steps
 * that never came up are added to them at the end.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Tutorial;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>
/// A picture of each of a share of the tutorial's steps. Together the shares are the whole table, so no row can lack one.
/// </summary>
public abstract class TutorialStop : IGalleryStop
{
    public abstract string Name { get; }

    public DriverOptions Configure(DriverOptions usual) => usual with { Tutorial = true };

    public void Visit(GameDriver game, Album album)
    {
        game.WaitUntil(() => Global.GameInitialized);
        // A step belongs to the share if the first step of its chain does. If steps 10 and 11 form
        // one chain, both must be seen, but only 10 is handed to Play as a lesson.
        List<int> unseen = [.. CDManager.Table<TutorialInfoTable>().TutorialInfos.Keys.Where(step => Shows(Lessons.FirstStepOf(step)))];
        Play(game, [.. unseen.Where(step => Lessons.FirstStepOf(step).id == step)], step =>
        {
            // Remove is true just once for a step of the share, so repeated steps and those of
            // other shares pass without a picture.
            if (unseen.Remove(step))
                TakeStep(game, album, step);
            return true;
        });
        // What is left was never reported during play.
        album.Flaws.AddRange(unseen.Select(step => $"{Name}: there is no picture of step {step}."));
    }

    private void TakeStep(GameDriver game, Album album, int step)
    {
        album.Take($"{step}");
        album.Note($"{step}", "points at", BeginnerGuideManager.CurHighLightGo?.Path ?? "nothing");
        // The overlay is checked right after the picture, while the same step should still be on
        // the screen.
        album.Flaws.AddRange(FlawsOfOverlay(game, step).Select(flaw => $"{Name}-{step}.png: {flaw}"));
    }

    /// <summary>Whether the chain that begins with this step belongs to the stop's share.</summary>
    protected abstract bool Shows(TutorialInfo lesson);

    protected virtual void Play(GameDriver game, IReadOnlyList<int> lessons, Func<int, bool> onStep)
    {
        foreach (int lesson in lessons)
        {
            game.MeetLesson(lesson);
            game.FollowTutorial(onStep);
        }
    }

    private static IEnumerable<string> FlawsOfOverlay(GameDriver game, int step)
    {
        BeginnerGuidePanel overlay = BeginnerGuidePanel.Existing!;
        // Reported, but the checks go on, so one picture can have several flaws.
        if (game.TutorialStep != step)
            yield return "the step has gone.";
        bool isDark = IsDark(overlay.Spotlight.Node.Require<GuidanceMask>().Color);
        if (!isDark && CDManager.Table<TutorialInfoTable>().GetMask(step) == (int)MaskType.Mask)
            yield return "the screen is not darkened.";
        // Stands before the check for a main target, because a second highlight can be covered
        // even when there is no first.
        if (BeginnerGuideManager.OtherHighLightGo is { } other && overlay.Speech.Covered.Any(ScreenArea.Of(other).Overlaps))
            yield return $"the heroine or her words cover {other.Path}.";
        if (BeginnerGuideManager.CurHighLightGo is not { } target)
            yield break;
        Rect lit = ScreenArea.Of(target);
        var screen = View.Screen;
        IEnumerable<Node> hands = overlay.Spotlight.Node.Child("Hands").Children.Where(hand => hand.Active);
        // The union with the screen equals the screen only if the hand lies wholly within it.
        if (hands.Any(hand => MostOf(hand).Union(screen) != screen))
            yield return $"the hand at {target.Path} reaches beyond the screen.";
        if (target.Find("ChangeSide") is { IsActiveInTree: true } call
            && hands.Any(hand => IsUnder(hand.Child("Glove"), call.ScreenPosition)))
            yield return $"the hand hides the call for a turn of {target.Path}.";
        if (!screen.Contains(lit.Center))
            yield return $"{target.Path} is out of sight.";
        if (overlay.Speech.Covered.Any(lit.Overlaps))
            yield return $"the heroine or her words cover {target.Path}.";
        // Without a fingertip this is false, which counts as a flaw only for steps that end on
        // their target.
        bool isPointedAt = overlay.Spotlight.Fingertip is { } tip && lit.Contains(tip);
        if (GuideSteps.EndsOnTarget(step) && !isPointedAt)
            yield return $"no hand points at {target.Path}.";
    }

    /// <summary>
    /// Needs both enough opacity and a nearly black colour: black at 0.5 alpha is dark, mid grey at
    /// the same alpha is not.
    /// </summary>
    private static bool IsDark(Color shade) => shade is { A: > 0.4f, R: < 0.2f, G: < 0.2f, B: < 0.2f };

    /// <summary>Beside the outstretched finger there is room to look through.</summary>
    private static bool IsUnder(Node glove, Vector2 screen)
    {
        Rect whole = glove.Require<Image>().Bounds;
        // The screen point is brought into the glove's own space, where the bounds of its image
        // lie. Only the middle 80 percent of each side counts as covering.
        return Rect.Around(whole.Center, whole.Size * 0.8f).Contains(glove.WorldToLocal(glove.View.FromScreen(screen)));
    }

    /// <summary>A hand swings, and may touch the edge.</summary>
    private static Rect MostOf(Node hand)
    {
        Rect area = ScreenArea.Of(hand);
        // Shrunk about its centre: a hand 100 wide counts as 80, so 10 may stick out on either
        // side.
        return Rect.Around(area.Center, area.Size * 0.8f);
    }
}

/// <summary>The forced steps, as a new player meets them.</summary>
public sealed class FirstMinutesStop : TutorialStop
{
    public override string Name => "tutorial-forced";

    protected override bool Shows(TutorialInfo lesson) => FirstMinutes.Includes(lesson);

    /// <summary>
    /// The list of lessons isn't used, as FirstMinutes goes its own way through the steps.
    /// </summary>
    protected override void Play(GameDriver game, IReadOnlyList<int> lessons, Func<int, bool> onStep) =>
        new FirstMinutes(game, onStep).Play();
}

/// <summary>The first meetings in a level: devices, goals, rules, guests and losses.</summary>
public sealed class LevelLessonsStop : TutorialStop
{
    public override string Name => "tutorial-levels";

    /// <summary>
    /// Takes what the other two shares leave. FirstMinutes comes first, then MapLessons, so a
    /// lesson that both include goes to the forced steps and no lesson falls into two shares.
    /// </summary>
    protected override bool Shows(TutorialInfo lesson) => !FirstMinutes.Includes(lesson) && !MapLessons.Includes(lesson);
}

/// <summary>The first meetings on the map: gifts, boosters, keys, hearts, buildings and cities.</summary>
public sealed class MapLessonsStop : TutorialStop
{
    public override string Name => "tutorial-map";

    protected override bool Shows(TutorialInfo lesson) => !FirstMinutes.Includes(lesson) && MapLessons.Includes(lesson);

    protected override void Play(GameDriver game, IReadOnlyList<int> lessons, Func<int, bool> onStep)
    {
        foreach (int lesson in lessons)
        {
            // Each lesson starts without the files saved by the one before. They are deleted while
            // the game is closed, so that it finds none when it starts again. Subfolders are left
            // alone.
            game.Restart(whileClosed: () => Array.ForEach(Directory.GetFiles(game.DataFolder), File.Delete));
            base.Play(game, [lesson], onStep);
        }
    }
}
