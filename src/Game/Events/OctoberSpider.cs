/*
 * Checks at the start of a level whether the activity table has a usable spider activity, and if
 * so hangs the spider template under the current kitchen. The spider receives its possible places,
 * which are worked out from the seats.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Level.Control;

namespace Harborbite.Events;

/// <summary>Lets the spider into every kitchen in the last days of October.</summary>
public sealed class OctoberSpider : Feature<OctoberSpider>
{
    private const string SpiderTemplate = Template.Folder + "Events/Spider";

    /// <summary>Between a customer's order and the next customer.</summary>
    private const float FromSeat = 3.3f;

    private const float Height = 3.2f;

    public override void LevelBegan(LevelInfo level)
    {
        bool isItsTime = CDManager.Table<ActivityInfoTable>().getCurrentUsableActivity((int)ELocalActType.ELAT_Spider) > 0;
        if (isItsTime && GameLogicManager.Current is { } kitchen)
            Assets.Load<Template>(SpiderTemplate)!.Instantiate(kitchen.Node).Require<HallowenSpiderCtrl>().Places = [.. PlacesIn(kitchen)];
    }

    private static IEnumerable<Vector2> PlacesIn(GameLogicManager kitchen)
    {
        // The seat at one end is left out, so five seats give four places. With orders on the
        // left, a seat at X 5 gives 1.7, otherwise 8.3.
        bool areOrdersLeft = kitchen.CusManager.CustomUIChangeSide;
        IEnumerable<Vector2> seats = areOrdersLeft ? kitchen.Seats.Skip(1) : kitchen.Seats.SkipLast(1);
        return seats.Select(seat => new Vector2(seat.X + (areOrdersLeft ? -FromSeat : FromSeat), Height));
    }
}
