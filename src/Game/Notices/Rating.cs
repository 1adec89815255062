using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks for a rating when the player has just had a success.</summary>
public sealed class Rating : Feature<Rating>
{
    private bool hasWon;

    /// <summary>Asks, if it is time to.</summary>
    /// <param name="afterWin">And not at a building that has opened.</param>
    public static void Offer(bool afterWin)
    {
        if (!Global.CheckIsCanAutoShowRateUs(afterWin))
            return;
        UIManager.OpenPanel(Common.RateDialog);
        UIManager.GetPanelByName<RateDialog>(Common.RateDialog)
            ?.SetRateFlag(afterWin ? Global.RateUsDeclinedAfterWin : Global.RateUsDeclinedAtBuilding);
    }

    public override void LevelEnded(LevelOutcome outcome) => hasWon = outcome.IsWon;

    public override MapNews? GetNews() => hasWon && Global.CheckIsCanAutoShowRateUs(isFromWinGame: true)
        ? new MapNews(NewsKind.Request, () => Offer(afterWin: true))
        : null;
}
