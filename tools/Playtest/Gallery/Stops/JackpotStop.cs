/*
 * Shows the jackpot from its sign on the map to the wheel that follows a prize. The event is begun
 * once the map is quiet, and a win then brings the hint that opens the wheel. From there a single
 * button drives the spin, and Visit waits for the wheel's state to change after each tap.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Jackpot;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The jackpot: its introduction, its sign beside a win, and a whole spin.</summary>
public sealed class JackpotStop : IGalleryStop
{
    /// <summary>
    /// One button starts the wheel, stops it and takes the prize, depending on the state. A tap
    /// that comes before the state has changed would mean something else.
    /// </summary>
    private const string Button = $"{Common.LuckyWheelPanel}/BG/PlayBtn";

    public string Name => "jackpot";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Announcing.Begin("jackpot");
        album.TakeAfter(1.5, "map");
        game.TapAndSettle("JackpotBtn");
        album.Take("introduction");
        UIManager.ClosePanel(Common.LuckyWheelIntroducePanel);
        game.Seconds(1);

        // Two wins are recorded beforehand, so that the one played next continues a row.
        PlayerRuntimeData.SetJackpotDataSequenWinTimes(true);
        PlayerRuntimeData.SetJackpotDataSequenWinTimes(true);
        new EventLevel(LevelType.LT_Normal).Win(game);
        album.TakeAfter(3, "win");
        game.Tap("LuckyWheelHint");
        album.TakeAfter(2, "wheel");
        game.Tap(Button);
        game.WaitUntil(() => Wheel.State == LuckyWheelState.IsRolling);
        album.TakeAfter(1, "turning");
        game.Tap(Button);
        game.WaitUntil(() => Wheel.State == LuckyWheelState.IsWaitGetReward);
        album.TakeAfter(0.8, "prize");
        game.Tap(Button);
        game.WaitUntil(() => Wheel.State == LuckyWheelState.IsAllDone);
        album.TakeAfter(4, "next-wheel");
    }

    /// <summary>
    /// Looked up anew on each read. The panel must be open, or reading its state fails.
    /// </summary>
    private static LuckyWheelCtrl Wheel => UIManager.GetExistencePanelByName<LuckyWheelCtrl>(Common.LuckyWheelPanel)!;
}
