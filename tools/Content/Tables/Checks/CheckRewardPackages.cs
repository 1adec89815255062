/*
 * Refers to the packages with fixed ids, looks for one for each calendar day, and then checks the
 * contents of every package. Faults that belong to no single package are reported on the first
 * row.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The packages that the game asks for by number exist in the shape that their panels show.</summary>
public sealed class CheckRewardPackages : TableCheck
{
    private const int CityDone = 8100225;
    private const int SocialLogin = 8100245;
    private const int Diamonds = (int)EProp.EP_PropDiamonds;

    private static readonly IReadOnlyList<int> namedInCode = [CityDone, 8100226, 8100235, SocialLogin, 8100291, 8100297];

    protected override void Check()
    {
        var packages = Rows<DailyBonusInfo>().ToList();
        // An empty table ends the check here, as there is no row to report on.
        if (packages is not [var first, ..])
            return;
        foreach (var id in namedInCode)
            Refer(Referent.Package, id, first);
        // Several packages may share a day; one with a weight above 0 is enough.
        foreach (var day in Enumerable.Range(1, 7))
            Require(packages.Exists(package => package.days == day && package.weight > 0), first, $"calendar day {day} has no package");

        foreach (var package in packages)
        {
            var items = package.items.ConvertAll(item => item.itemId);
            Require(package is { id: > 0, items: [_, ..] }
                && package.items.TrueForAll(item => item is { itemId: > 0, param: > 0 }), package,
                "a package needs an id, and items with an amount");
            // The list must hold exactly these two items in this order. Other packages pass by the
            // first condition.
            Require(package.id != CityDone || items is [Diamonds, (int)EProp.EP_PropHeart15], package,
                "a finished city pays diamonds and the shortest endless heart");
            // Only the last item matters here, whatever comes before it.
            Require(package.id != SocialLogin || items is [.., Diamonds or (int)EProp.EP_PropGolds], package,
                "the login gift ends with diamonds or gold");
        }
    }
}
