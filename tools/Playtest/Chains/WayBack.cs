using Harborbite.City.Levels;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Pause;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Monkey;
using Harborbite.Restaurants;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Playtest.Chains;

/// <summary>
/// The way of a player who only wants to play on: with the back key and whatever closes or leads on, from anywhere into a new level.
/// </summary>
/// <param name="invariants">What has to hold on the way.</param>
public sealed class WayBack(GameDriver game, IReadOnlyList<IInvariant> invariants)
{
    private const double LookSeconds = 0.4;
    private const double TimeoutSeconds = 120;
    private const double AnswerSeconds = 1.5;
    private const string AgreeButton = "OkBtn";

    private static readonly IReadOnlyList<string> playButtons = ["Btns/Normal/PlayBtn", "Btns/Activity/PlayBtn"];
    private static readonly IReadOnlyList<string> leaveButtons = ["EnterReturnMainPanel/BG/EnterBtn", "PauseReturnMainBtn"];

    private static readonly TimeSpan nap = TimeSpan.FromMinutes(10);

    private readonly Random random = new(game.Options.Seed);
    private readonly GameLogicManager? levelBefore = GameLogicManager.Current;

    /// <summary>The back key leads from a city to the title.</summary>
    private bool isOnWayToTitle = game.Options.Seed % 3 == 0;

    /// <summary>The panel that the back key was last tried on.</summary>
    private WinBase? escaped;

    private static bool HasGuest => GameLogicManager.Current is KitchenController { CusManager.CurOnSeatCustomer.Count: > 0 };

    private bool IsInNewLevel => GameLogicManager.Current is { } level && level != levelBefore;

    /// <summary>Starts a level, waits for its first guest, and pauses it with the back key. Fails if one of them never comes.</summary>
    public void PlayOn()
    {
        double deadline = game.SecondsPlayed + TimeoutSeconds;
        while (!IsInNewLevel || !HasGuest || Aim.TopPanel is not PauseBgPanel)
        {
            if (game.SecondsPlayed > deadline)
                throw game.Failure($"The way back into a level takes more than {TimeoutSeconds} s. {Obstacles()}");
            if (AdsManager.IsShowing)
                game.Press(Key.Back);
            else if (!Global.IsJumpingScene && !Input.IsLocked)
                Act();
            game.Seconds(LookSeconds);
            invariants.Check(game);
        }
    }

    private static string Obstacles() =>
        $"In front: {Aim.TopPanel?.Node.Name ?? "nothing"}{(Aim.TopPanel?.IsAnimationing == true ? ", moving" : "")}. "
        + $"The scene changes: {Global.IsJumpingScene}. A lesson is open: {BeginnerGuideManager.IsTutorialOpening}. "
        + $"Locks: {TouchEventsManager.TouchEventsDict}";

    private void Act()
    {
        if (game.TutorialStep != 0)
            game.TryTutorialStep();
        else if (Aim.TopPanel is { } panel)
            Leave(panel);
        else if (Scenes.Kind == SceneKind.Title)
            game.TryTap(GameDriver.PlayButton);
        else if (Scenes.Kind == SceneKind.City && !isOnWayToTitle)
            ChooseLevel();
        else if (!IsInNewLevel || HasGuest)
            PressBack();
    }

    private void PressBack()
    {
        game.Press(Key.Back);
        isOnWayToTitle &= !Global.IsJumpingScene;
    }

    private void Leave(WinBase panel)
    {
        if (panel.IsAnimationing)
            return;
        if (panel.Node.Name == Common.LevelSelectPanel)
        {
            Play();
        }
        else if (!IsInNewLevel && (panel is PauseBgPanel or EnterReturnMainPanel))
        {
            game.TryTap(leaveButtons.First(game.IsShown));
        }
        else if (panel != escaped)
        {
            escaped = panel;
            game.Press(Key.Back);
            game.Seconds(AnswerSeconds);
        }
        else
        {
            escaped = null;
            Answer(panel);
        }
    }

    /// <summary>
    /// A panel that the back key does not close asks for something, which may take several clicks. Whoever wants to play on agrees if he
    /// can.
    /// </summary>
    private void Answer(WinBase panel)
    {
        Node[] buttons = [.. Aim.Targets().Where(target => target != panel.Node && target.IsWithin(panel.Node))];
        random.Shuffle(buttons);
        game.Tap(Aim.FirstInReach(buttons.OrderByDescending(button => button.Name == AgreeButton)) ?? panel.Node);
    }

    private void Play()
    {
        if (PlayerRuntimeData.PlayerEnergy() <= 0)
            game.Minimise(nap);
        string? button = playButtons.FirstOrDefault(game.CanTap);
        if (button is not null)
            game.Tap(button);
    }

    /// <summary>The open level that is nearest to the middle of the screen.</summary>
    private void ChooseLevel()
    {
        if (game.IsShown(MapWays.Scissors))
        {
            game.SeekOnMap(MapWays.Scissors);
            return;
        }

        Vector2 middle = View.ScreenSize / 2;
        List<LevelBtn> open = Scenes.FindAll<LevelBtn>().FindAll(level => level.Node.Get<Button>()?.Interactable == true);
        LevelBtn? nearest = open.MinBy(level => Vector2.Distance(level.Node.ScreenPosition, middle));
        if (nearest is not null)
            game.SeekOnMap(nearest.Node.Name);
    }
}
