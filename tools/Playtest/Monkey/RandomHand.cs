using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>What a player can do anywhere in the game, done at random.</summary>
public sealed class RandomHand(GameDriver game, Random random)
{
    private const double ButtonWeight = 3;

    private static readonly IReadOnlyList<string> phrases = ["Ruz", " ", "0", "-12", "小厨师", "Ёлка", "<b>{0}", "🙂", new string('W', 40)];

    private static readonly IReadOnlyList<TimeSpan> absences =
        [TimeSpan.FromSeconds(2), TimeSpan.FromMinutes(31), TimeSpan.FromHours(25), TimeSpan.FromDays(8)];

    private static readonly PerStart<bool> hasDisturbedServices = new();

    /// <summary>The paths of all that it has aimed at and reached.</summary>
    public HashSet<string> Tapped { get; } = [];

    /// <summary>Some outside service has misbehaved since the game was started last.</summary>
    public bool HasDisturbedServices => hasDisturbedServices.Value;

    public void TapTarget(int times = 1)
    {
        Node[] targets = [.. Aim.Targets()];
        random.Shuffle(targets);
        Tap(targets, times);
    }

    /// <summary>
    /// Taps one kind of thing as often as another: the many levels, guests or pans count as one each. Buttons come first more often, as
    /// they open what the rest only decorates.
    /// </summary>
    public void TapKind() => Tap(ShuffleKinds(Aim.Targets()), times: 1);

    public void TapAnywhere() => game.TapAt(RandomPoint());

    public void Drag() => game.Drag(RandomPoint(), RandomPoint(), random.Between(0.05f, 0.6f));

    public void PressBack() => game.Press(Key.Back);

    public void TurnWheel() => game.Wheel(random.Next(-5, 6));

    public void Type()
    {
        game.Type(random.Pick(phrases));
        game.Press(random.Pick([Key.Enter, Key.Backspace, Key.Left, Key.Home]));
    }

    public void Minimise() => game.Minimise(RandomAbsence());

    /// <summary>Lets one outside service misbehave from now on or, half of the time, all recover.</summary>
    public void DisturbService()
    {
        if (random.Next(2) == 0)
        {
            ServiceSwitches.SetAll(ServiceCondition.Normal);
            return;
        }
        ServiceSwitches.Set(random.Pick(Enum.GetValues<OutsideService>()), random.Pick(Enum.GetValues<ServiceCondition>()));
        hasDisturbedServices.Value = true;
    }

    public TimeSpan RandomAbsence() => random.Pick(absences);

    private static string KindOf(Node node) =>
        string.Concat((node.Get<IPointerHandler>() is null ? node.Root : node).Path.Where(letter => !char.IsAsciiDigit(letter)));

    private IEnumerable<Node> ShuffleKinds(List<Node> targets)
    {
        foreach (IGrouping<string, Node> kind in targets.GroupBy(KindOf).OrderBy(RandomPosition))
        {
            foreach (Node node in kind.OrderBy(_ => random.Next()))
                yield return node;
        }

        double RandomPosition(IGrouping<string, Node> kind)
        {
            bool isButton = kind.First().Get<Button>() is not null;
            return random.NextDouble() / (isButton ? ButtonWeight : 1);
        }
    }

    private void Tap(IEnumerable<Node> targets, int times)
    {
        if (Aim.FirstInReach(targets) is not { } chosen)
        {
            TapAnywhere();
            return;
        }

        Tapped.Add(chosen.Path);
        Vector2 point = Aim.At(chosen);
        for (int i = 0; i < times; i++)
            game.TapAt(point);
    }

    private Vector2 RandomPoint() => new Vector2(random.NextSingle(), random.NextSingle()) * View.ScreenSize;
}
