/*
 * Keeps a running account of what the clicks of one trial do. It hears the clicks that the
 * dispatcher reports and, with each frame played, compares holdings, progress, level and open
 * panels with what it saw last. Answers and outcomes go into one story in their order, and an
 * outcome is also unmeant once anything but the aim has been clicked. It has to be made before the
 * first click, as it takes its starting state then.
 */
using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Monkey;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Playtest.Clicks;

/// <summary>Looks on while somebody clicks on one thing, and tells what has answered and what that has cost.</summary>
public sealed class Consequences
{
    /// <summary>Who closes a panel so soon has not read it.</summary>
    private const double UnreadSeconds = 0.5;

    private readonly Node? aim;
    private readonly List<string> story = [];
    private readonly List<string> all = [];
    private readonly List<string> unmeant = [];
    private readonly Dictionary<WinBase, double> opened;
    private bool hasMetAnother, wasLevelBeginning = IsLevelBeginning;
    private TmSaveData.TableItem? record = PlayerRuntimeData.SaveDataRef;
    private Dictionary<string, int> held = Holdings.Current;
    private EGameStatus status = GameInstance.GetGameStatus();

    /// <param name="aim">What the clicks are meant for; null for the back key.</param>
    public Consequences(GameDriver game, Node? aim)
    {
        this.aim = aim;
        // Panels that are open already count as opened infinitely long ago, so closing one is not
        // noted as unread.
        opened = OpenPanels.ToDictionary(panel => panel, _ => double.NegativeInfinity);
        PointerDispatcher.Clicking.Add(NoteAnswer);
        game.FramePlayed += Look;
    }

    public bool IsAnswered => story.Count > 0;

    /// <summary>What was spent, replaced, begun, given up or closed unread.</summary>
    public IReadOnlyCollection<string> All => all;

    /// <summary>Of these, what came after something other than the aim had answered.</summary>
    public IReadOnlyCollection<string> Unmeant => unmeant;

    private static bool IsLevelBeginning => Global.IsJumpingScene && SceneKinds.Of(Global.NextSceneName) == SceneKind.Level;

    private static List<WinBase> OpenPanels =>
        Scenes.FindAll<WinBase>().FindAll(panel => panel is { IsOpened: true, Stacking: not PanelStacking.Beside } and not ILoadingScreen);

    public override string ToString() => string.Join(" > ", story);

    private void NoteAnswer(Node clicked)
    {
        // Once set, this stays set. For the back key the aim is null, so any node that is clicked
        // counts as another.
        hasMetAnother |= clicked != aim;
        story.Add(clicked == aim ? "itself" : Spot.NameOf(clicked));
    }

    private void Look()
    {
        Dictionary<string, int> now = Holdings.Current;
        // Only a fall is noted, and a kind that is gone counts as 0: from 100 to 70 gives -30.
        foreach ((string kind, int amount) in held.Where(each => now.GetValueOrDefault(each.Key) < each.Value))
            Note($"{now.GetValueOrDefault(kind) - amount} {kind}");
        if (record is not null && PlayerRuntimeData.SaveDataRef is { } other && record != other)
            Note("the progress replaced");
        if (IsLevelBeginning && !wasLevelBeginning)
            Note("a level begun");
        if ((status is EGameStatus.EGSWaitFinish or EGameStatus.EGSPaused) && GameInstance.GetGameStatus() == EGameStatus.EGSFinish)
            Note("the level given up");
        // Taken over only after the comparisons, so that a change is noted once.
        record = PlayerRuntimeData.SaveDataRef;
        held = now;
        wasLevelBeginning = IsLevelBeginning;
        status = GameInstance.GetGameStatus();
        LookAtPanels();
    }

    private void LookAtPanels()
    {
        List<WinBase> open = OpenPanels;
        foreach (WinBase closed in opened.Keys.Except(open).ToList())
        {
            // A panel first seen at 10.0 s and gone at 10.3 s was open for 0.3 s and is noted,
            // unless the scene is changing.
            if (Time.Unscaled - opened[closed] < UnreadSeconds && !Global.IsJumpingScene)
                Note($"{closed.Node.Name} closed unread");
            opened.Remove(closed);
        }
        open.ForEach(panel => opened.TryAdd(panel, Time.Unscaled));
    }

    /// <summary>
    /// ClickTrial.HasStrayed compares these texts, so a loss of 60 still counts as strayed where
    /// one click loses 30.
    /// </summary>
    private void Note(string outcome)
    {
        story.Add($"[{outcome}]");
        all.Add(outcome);
        if (hasMetAnother)
            unmeant.Add(outcome);
    }
}
