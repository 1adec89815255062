using Harborbite.Core;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Seeing;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Clicks;

/// <summary>Goes to a spot in a game of its own, and clicks there as some player would.</summary>
public sealed class ClickTrial
{
    private const double RestSeconds = 0.6;
    private const double OutcomeSeconds = 2.5;
    private const double LockTimeoutSeconds = 30;

    /// <summary>How far beside the button the hand comes down, and how far within it once it has corrected itself.</summary>
    private const float MissDistance = 6, CorrectionDistance = 8;

    private const double CorrectionSeconds = 0.3;
    private const int MaxTries = 8;
    private const int FramesBetweenLooks = 10;
    private const int FullBalance = 100_000;

    private static readonly IReadOnlyList<Vector2> sides = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private readonly Spot spot;
    private readonly string manner;
    private GameDriver game = null!;
    private Node? aim;
    private Consequences? consequences;
    private ArrivalWatch? arrivals;

    private ClickTrial(Spot spot, string manner)
    {
        this.spot = spot;
        this.manner = manner;
    }

    /// <summary>For how long the button did not hear who had missed it by a little and clicked again at once.</summary>
    public double DeafAfterMiss { get; private set; }

    /// <summary>The buttons that a panel brought then and that heard no click for too long, with the seconds.</summary>
    public IReadOnlyDictionary<string, double> DeafOnArrival => arrivals?.Deaf ?? [];

    /// <summary>What can be clicked afterwards and could not before.</summary>
    public IReadOnlyList<NewButton> NewButtons { get; private set; } = [];

    /// <summary>For how long a new button did not hear clicks that had begun before it was there; 0 if not for longer than usual.</summary>
    public double DeafToEager { get; private set; }

    /// <summary>Something else came to where the button was.</summary>
    public bool IsFollowed { get; private set; }

    /// <summary>What went wrong in the game itself.</summary>
    public string? Fault { get; private set; }

    /// <summary>Some buttons are gone by the time at which the hand has rested.</summary>
    private bool IsThere => spot.IsBackKey || (aim is not null && Spot.NameOf(aim) == spot.Name);

    /// <summary>Misses the button by a little, clicks on it until it answers, and looks what comes.</summary>
    public static ClickTrial ClickOnce(Spot spot, WarmContent warm)
    {
        var trial = new ClickTrial(spot, "one click");
        trial.Play(warm, () =>
        {
            HashSet<Button> known = [.. Spot.ButtonsInReach().Select(each => each.Button)];
            if (spot.IsBackKey)
                trial.game.Press(Key.Back);
            else
                trial.ClickAfterMiss(spot.Places[0]);
            trial.game.Seconds(OutcomeSeconds);
            trial.NewButtons = [.. NewButton.BroughtBy(spot, known)];
        });
        return trial;
    }

    /// <summary>Clicks on the new button's place before it is there, as who knows that does, and on until something answers.</summary>
    public static ClickTrial ClickEarly(NewButton newButton, double delay, WarmContent warm)
    {
        var trial = new ClickTrial(newButton.After, $"a click, {delay} s later some on {newButton.Name},");
        trial.Play(warm, () =>
        {
            if (newButton.After.IsBackKey)
                trial.game.Press(Key.Back);
            else
                trial.game.TapAt(newButton.After.Places[0]);
            trial.game.Seconds(delay);
            trial.ClickUntilAnswered(newButton);
        });
        return trial;
    }

    /// <summary>Clicks on and on in one place.</summary>
    public static ClickTrial ClickQuickly(Spot spot, Vector2 place, int clicks, double gap, WarmContent warm)
    {
        var trial = new ClickTrial(spot, $"{clicks} clicks at {place:0}, {gap} s apart,");
        trial.Play(warm, () =>
        {
            for (int click = 0; click < clicks; click++)
            {
                trial.game.TapAt(place);
                trial.game.Seconds(gap - 2 * GameDriver.FrameSeconds);
            }
            trial.game.Seconds(1);
        });
        return trial;
    }

    /// <summary>Whether these clicks did something that was not meant, and to which one click does not lead either.</summary>
    public bool HasStrayed(ClickTrial once) => consequences?.Unmeant.Except(once.consequences?.All ?? []).Any() == true;

    public override string ToString() => $"{manner} on {spot}: {consequences}";

    /// <summary>Where a hand comes down that misses the object on a side on which no other button lies.</summary>
    private static (Vector2 Missed, Vector2 Corrected)? PlaceBeside(Node node, Vector2 middle)
    {
        Vector2 half = Aim.SizeOnScreen(node) / 2;
        foreach (Vector2 side in sides)
        {
            Vector2 missed = middle + side * (half + new Vector2(MissDistance));
            Vector2 corrected = middle + side * (half - new Vector2(CorrectionDistance));
            Node? met = HitTest.PressedAt(missed);
            if (met?.Get<Button>() is null || Spot.FillsScreen(met))
                return (missed, corrected);
        }
        return null;
    }

    private void Play(WarmContent warm, Action click)
    {
        int pictures = 0;
        try
        {
            using (game = new GameDriver(spot.Stop.Configure(new DriverOptions()) with { Warm = warm }))
                spot.Stop.Visit(game, new Album(game, null, spot.Stop.Name, new Lookout()) { PictureTaken = ClickAtPicture });
        }
        catch (SeenEnough)
        {
            // The rest of the stop is not needed.
        }
        catch (PlayFailure failure)
        {
            Fault = failure.Message;
        }

        void ClickAtPicture()
        {
            pictures++;
            if (pictures <= spot.Picture)
                return;
            Rest();
            if (IsThere)
            {
                consequences = new Consequences(game, aim);
                arrivals = new ArrivalWatch(game);
                game.FramePlayed += LookAtPlaces;
                click();
            }
            throw new SeenEnough();
        }
    }

    /// <summary>The hand rests first, also while the way to some place is shown, and can then pay for whatever it meets.</summary>
    private void Rest()
    {
        double latest = game.SecondsPlayed + LockTimeoutSeconds;
        do
            game.Seconds(RestSeconds);
        while (Input.IsLocked && game.SecondsPlayed < latest);
        PlayerRuntimeData.PlayerDiamons(FullBalance);
        PlayerRuntimeData.PlayerGolds(FullBalance);
        aim = spot.IsBackKey ? null : HitTest.PressedAt(spot.Places[0]);
    }

    private void ClickAfterMiss(Vector2 middle)
    {
        Vector2 place = middle;
        if (PlaceBeside(aim!, middle) is { } beside)
        {
            Input.Feed.Press(beside.Missed);
            game.Frames();
            Input.Feed.ForgetPress();
            game.Seconds(CorrectionSeconds);
            place = HitTest.PressedAt(beside.Corrected) == aim ? beside.Corrected : middle;
        }
        for (int tries = 0; tries < MaxTries; tries++)
        {
            if (consequences!.IsAnswered || HitTest.PressedAt(place) != aim)
                return;

            // What locks input is ended by the click, or keeps it.
            bool wasLocked = Input.IsLocked;
            game.TapAt(place);
            game.Seconds(CorrectionSeconds);
            if (!consequences.IsAnswered && !wasLocked && !Input.IsLocked)
                DeafAfterMiss += CorrectionSeconds;
        }
    }

    private void ClickUntilAnswered(NewButton newButton)
    {
        bool isAnswered = false;
        PointerDispatcher.Clicking.Add(_ => isAnswered = true);
        double? metAt = null;
        double deaf = 0;
        int tries = 0;
        while (!isAnswered && tries < MaxTries)
        {
            bool isMet = !Input.IsLocked && !Global.IsJumpingScene && newButton.IsThere;
            game.TapAt(newButton.Place);
            if (isMet && !isAnswered)
            {
                metAt ??= game.SecondsPlayed;
                deaf = game.SecondsPlayed - metAt.Value;
            }
            game.Seconds(CorrectionSeconds);
            tries++;
        }
        DeafToEager = deaf > ArrivalWatch.MaxDeafSeconds ? deaf : 0;
    }

    /// <summary>Looks at all places: what moves out of the pointer's way would have come there if that had been elsewhere.</summary>
    private void LookAtPlaces()
    {
        if (Time.Frame % FramesBetweenLooks == 0)
            IsFollowed |= HitTest.WithSnapshot(() => spot.Places.Any(IsAnotherAt));
    }

    /// <summary>The dim layer beside a panel only closes that.</summary>
    private bool IsAnotherAt(Vector2 place) => HitTest.PressedAt(place) is { } met && met != aim && met.Get<WinBase>() is null;

    private sealed class SeenEnough : Exception;
}
