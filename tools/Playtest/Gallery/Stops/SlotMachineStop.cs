/*
 * Pictures the mini games' menu early on, restarts with more tasks done, and then plays the slot
 * machine. TakePulls goes through a first prize, a forced one and free pulls until one ends in
 * coins. TakePrices then shows the button under four different purses. The order matters, as the
 * save data and the machine's odds carry over from one step to the next.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The yacht's games: their menu before and after level 9, and a pull from its lever to its prize.</summary>
public sealed class SlotMachineStop : IGalleryStop
{
    private const int GoldSymbol = 5;
    private const string Pull = "slot_machine_dashboard_bg/tapBtn";

    public string Name => "slot-machine";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 3);
        game.ReturnToYacht();
        UIManager.OpenPanel(Common.MiniGameDialog);
        game.Seconds(1);
        game.Tap("machineslot");
        album.TakeAfter(0.6, "games-locked");
        game.Tap("dollmachine");
        album.TakeAfter(0.6, "games-dolls");

        game.Restart();
        game.EnterYacht(tasksDone: 8);
        PlayerRuntimeData.UnlockMiniGame(EMiniGameType.EMGT_SlotMachine);
        PlayerRuntimeData.YachtGolds(250);
        game.ReturnToYacht();
        album.TakeAfter(1, "menu");
        game.TapAndSettle("MiniGameBtn");
        album.Take("games");
        game.TapAndSettle("machineslot");
        album.Take("free-pull");
        game.TapAndSettle("Ques_btn");
        album.Take("rules");
        game.TapAndSettle("QuesMarkPanel");
        TakePulls(game, album);
        TakePrices(game, album);
    }

    private static void TakePulls(GameDriver game, Album album)
    {
        game.Tap("pullrod");
        album.TakeAfter(0.3, "lever");
        album.TakeAfter(0.7, "reels");
        TakePrize(game, album, "first-prize");
        // The question about notifications comes up after the first prize and must be declined
        // before the machine can be pulled again.
        game.TapWhenReady($"{Common.NotificationsSetPanel}/BG/CanleBtn");

        SlotMachine.Instance.Odds.ForcedSymbols = GoldSymbol;
        game.TapWhenReady(Pull);
        TakePrize(game, album, "city-gold");

        // Zero lifts the forced symbol, so the pulls below are left to the odds.
        SlotMachine.Instance.Odds.ForcedSymbols = 0;
        bool endsInCoins;
        // Repeated until a pull ends in coins. Prizes met on the way are collected by
        // WaitForCoinsOrPrize, so that their panel doesn't cover the button in the next round.
        do
        {
            game.TapWhenReady(Pull);
            endsInCoins = WaitForCoinsOrPrize(game);
        }
        while (!endsInCoins);
        album.TakeAfter(1.2, "coins");
        game.Seconds(3);
    }

    /// <summary>What the button asks for, when it is no longer free.</summary>
    private static void TakePrices(GameDriver game, Album album)
    {
        (string, int, int)[] purses = [("yacht-gold", 100, 0), ("video", 0, 0), ("diamonds", 0, 10), ("nothing", 0, 0)];
        // The order of the purses matters. "video" and "nothing" are both empty, and differ only
        // because the round between them has used up the video.
        foreach ((string name, int yachtGold, int diamonds) in purses)
        {
            PlayerRuntimeData.SaveDataRef!.SlotMachineFreeTimes = 0;
            PlayerRuntimeData.YachtGolds(yachtGold, IsInc: false);
            PlayerRuntimeData.PlayerDiamons(diamonds, IsInc: false);
            // Counts a video as watched, so that the button asks for the 10 diamonds instead.
            if (name == "diamonds")
                PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: false);
            // The dialog is left and opened again, so that it shows the price for the changed
            // purse. It is opened only if Back has really closed it.
            game.Press(Key.Back);
            game.Seconds(1);
            if (!UIManager.CheckPanelOpeningByName(Common.SlotMachineDialog))
                UIManager.OpenPanel(Common.SlotMachineDialog);
            album.TakeAfter(2, $"price-{name}");
        }
    }

    private static void TakePrize(GameDriver game, Album album, string name)
    {
        // The panel is pictured before the tap that sends the prize flying, and the last wait lets
        // the flight end before the next pull.
        game.WaitFor("RewardPanel");
        album.TakeAfter(2, name);
        game.Tap("RewardPanel");
        album.TakeAfter(0.8, $"{name}-flies");
        game.Seconds(2);
    }

    /// <summary>Waits for the end of a pull, and takes its prize. True if it ends in coins, which need no click.</summary>
    private static bool WaitForCoinsOrPrize(GameDriver game)
    {
        // Gives the pull time to begin before its end is looked for.
        game.Seconds(1);
        game.WaitUntil(() => Scenes.Find<SlotMachineDialog>() is { IsShowering: true } || game.IsShown("RewardPanel"));
        // The panel is asked for again, as the wait ends on either sign. If both are there, the
        // pull counts as a prize and is collected.
        if (!game.IsShown("RewardPanel"))
            return true;
        game.Seconds(1);
        game.TapAndSettle("RewardPanel");
        game.Seconds(1);
        return false;
    }
}
