using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>What a player who keeps losing a level turns to: first an old level for its gold, then boosters, at last diamonds.</summary>
public sealed class Rescues(GameDriver game, Diary diary)
{
    private const int TriesBeforeReplay = 2;
    private const int TriesBeforeBoosters = 3;
    private const int TriesBeforeContinuing = 4;
    private const int ReplaysPerTry = 8;

    /// <summary>A booster takes a moment to work; nobody throws a second one after it.</summary>
    private const double SecondsBetweenBoosters = 12;

    private const string ContinueButton = $"{Common.WaitFinishPanel}/BG/RescuedBtns/BuyItemBtn";

    private readonly Dictionary<int, int> replays = [];
    private (int Stage, int Try, int Replays) replaysInTry;
    private double lastBoosterAt;
    private (int Stage, int Try) continued;

    private (int Stage, int Try) CurrentTry => (diary.Stages.Count, diary.Tries);

    /// <summary>An earlier level of the restaurant to play for gold before the next try, if upgrades are lacking; else null.</summary>
    public int? LevelToReplay(LevelInfo stuckAt)
    {
        bool hasDoneEnough = (replaysInTry.Stage, replaysInTry.Try) == CurrentTry && replaysInTry.Replays >= ReplaysPerTry;
        if (diary.Tries < TriesBeforeReplay || hasDoneEnough || !Shopper.LacksGold(stuckAt))
            return null;
        List<LevelInfo> earlier = CDManager.Table<LevelInfoTable>().Rows.FindAll(row =>
            row.region == stuckAt.region && row.lvl < stuckAt.lvl && row.subLvl == PlayerRuntimeData.GetCityLevelStatus(row.lvl));
        return earlier.OrderBy(row => replays.GetValueOrDefault(row.id)).ThenBy(row => row.failureRate).FirstOrDefault()?.lvl;
    }

    public void NoteReplay(LevelInfo level)
    {
        replays[level.id] = replays.GetValueOrDefault(level.id) + 1;
        bool isSameTry = (replaysInTry.Stage, replaysInTry.Try) == CurrentTry;
        replaysInTry = (CurrentTry.Stage, CurrentTry.Try, isSameTry ? replaysInTry.Replays + 1 : 1);
    }

    /// <summary>
    /// On the level's panel: chooses a booster that he owns and that suits the level, and answers whether there was one left.
    /// </summary>
    public bool TryChooseBooster(LevelInfo level)
    {
        if (diary.Tries < TriesBeforeBoosters)
            return false;
        SelectPanelItem? slot = Scenes.FindAll<SelectPanelItem>().Find(slot =>
            !slot.IsUsed && Owns(slot.itemID) && BoosterSense.Suits((EProp)slot.itemID, level) && Aim.Reaching(slot.Node) is not null);
        if (slot is null)
            return false;
        Use(slot.Node, "booster");
        return slot.IsUsed;
    }

    /// <summary>Between two moves: soothes a customer who is about to cost the level.</summary>
    public void UseBoosterInNeed()
    {
        if (diary.Tries <= TriesBeforeBoosters || game.SecondsPlayed < lastBoosterAt + SecondsBetweenBoosters || !BoosterSense.IsInNeed)
            return;
        lastBoosterAt = game.SecondsPlayed;
        if (Scenes.FindAll<PropItem>().Find(item => Owns(item.PropID) && Aim.Reaching(item.Node) is not null) is { } button)
            Use(button.Node, "booster");
    }

    /// <summary>On the offer after a loss: goes on once in a try, if he has the booster or the diamonds for it.</summary>
    public bool TryContinue()
    {
        if (diary.Tries < TriesBeforeContinuing || continued == CurrentTry || !game.CanTap(ContinueButton) || !CanAffordToContinue())
            return false;
        continued = CurrentTry;
        Use(game.Find(ContinueButton), "continue");
        game.WaitUntil(() => GameInstance.IsRunning);
        return true;
    }

    /// <summary>A player who owns the booster sees no price.</summary>
    private bool CanAffordToContinue()
    {
        const string Price = $"{ContinueButton}/Buy/Price/Text";
        if (!game.IsShown(Price))
            return true;
        return int.TryParse(game.Text(Price), out int diamonds) && diamonds <= PlayerRuntimeData.PlayerDiamons();
    }

    private static bool Owns(int booster) => PropManager.HaveProp(booster) && Booster.IsUnlocked(booster);

    private void Use(Node button, string help)
    {
        game.Tap(button);
        diary.NoteHelp(help);
    }
}
