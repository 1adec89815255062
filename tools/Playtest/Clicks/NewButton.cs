using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;

namespace Harborbite.Playtest.Clicks;

/// <summary>A button that a click brings, or brings back: that of a panel which opens, or of the menu beside one which closes.</summary>
public sealed record NewButton(Spot After, string Name, Vector2 Place)
{
    /// <summary>Nearer to the click, quick ones that follow are still for what that was for.</summary>
    private const float OtherCopies = 100;

    /// <summary>Whether it can be clicked by now.</summary>
    public bool IsThere => HitTest.PressedAt(Place) is { } node && Spot.NameOf(node) == Name
        && node.Get<Button>() is { IsRunning: true, Interactable: true };

    /// <summary>Those of the present frame.</summary>
    /// <param name="known">What was in reach before the click.</param>
    public static IEnumerable<NewButton> BroughtBy(Spot spot, IReadOnlySet<Button> known) => Spot.ButtonsInReach()
        .Where(each => !known.Contains(each.Button) && spot.Places.All(place => Vector2.Distance(place, each.Middle) > OtherCopies))
        .Select(each => new NewButton(spot, Spot.NameOf(each.Button.Node), each.Middle));
}
