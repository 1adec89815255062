using Harborbite.Core;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement;

/// <summary>
/// Lets the player meet the running events one by one: a run that is new to him is announced on a map after a level, and no other with it.
/// So one return to the map brings at most one introduction, also to a player who is far ahead.
/// </summary>
internal sealed class Introductions
{
    /// <summary>More than can run at the same time.</summary>
    private const int MaxRemembered = 40;

    private readonly ServiceFile<IntroducedRuns> file = new("engagement");

    /// <summary>The runs to announce in a scene, for a player with so many keys.</summary>
    public List<(Campaign Campaign, Run Run)> Choose(IEnumerable<Campaign> campaigns, string scene, int keys)
    {
        SceneKind kind = SceneKinds.Of(scene);
        bool mayIntroduce = file.State.HasPlayed && kind == SceneKind.City;
        if (mayIntroduce || kind == SceneKind.Level)
            NoteLevel(isNew: kind == SceneKind.Level);

        List<(Campaign Campaign, Run Run)> running = [];
        foreach (Campaign campaign in campaigns)
        {
            if (campaign.Choose() is { } run)
                running.Add((campaign, run));
        }
        List<string> met = file.State.Met;
        IEnumerable<Run> newRuns = running.Select(found => found.Run).Where(run => !met.Contains(run.Mark));
        Run? introduced = mayIntroduce ? NextFor(keys, newRuns) : null;
        if (introduced is not null)
            Remember(introduced);
        return running.FindAll(found => met.Contains(found.Run.Mark));
    }

    private static Run? NextFor(int keys, IEnumerable<Run> newRuns) =>
        newRuns.Where(run => run.Event.keys <= keys).MinBy(run => run.Event.keys);

    private void NoteLevel(bool isNew)
    {
        if (file.State.HasPlayed == isNew)
            return;
        file.State.HasPlayed = isNew;
        file.Save();
    }

    private void Remember(Run run)
    {
        List<string> met = file.State.Met;
        met.Add(run.Mark);
        met.RemoveRange(0, Math.Max(0, met.Count - MaxRemembered));
        file.Save();
    }

    private sealed class IntroducedRuns
    {
        public List<string> Met { get; set; } = [];

        /// <summary>Since the last introduction. Many close the game as soon as they have won.</summary>
        public bool HasPlayed { get; set; }
    }
}
