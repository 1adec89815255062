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
public sealed class Lifelines(GameDriver game, Diary diary)
{
    private const int TriesBeforeReplay = 2;
    private const int TriesBeforeBoosters = 3;
    private const int TriesBeforeContinuing = 4;
    private const int ReplaysPerTry = 8;

    /// <summary>A booster takes a moment to work; nobody throws a second one after it.</summary>
    private const double SecondsBetweenBoosters = 12;

    private const string ContinueButton = $"{Common.WaitFinishPanel}/BG/RescuedBtns/BuyItemBtn";

    private readonly Dictionary<int, int> replays = [];
    private (int Stage, int Try, int Replays) errands;
    private double lastBoosterAt;
    private (int Stage, int Try) continued;

    private (int Stage, int Try) Now => (diary.Stages.Count, diary.Tries);

    /// <summary>An earlier level of the restaurant to play for gold before the next try, if upgrades are lacking; else null.</summary>
    public int? LevelToReplay(LevelInfo stuckAt)
    {
        bool hasDoneEnough = (errands.Stage, errands.Try) == Now && errands.Replays >= ReplaysPerTry;
        if (diary.Tries < TriesBeforeReplay || hasDoneEnough || !Shopper.LacksGold(stuckAt))
            return null;
        return CDManager.Table<LevelInfoTable>().Rows
            .Where(row =>
                row.region == stuckAt.region && row.lvl < stuckAt.lvl && row.subLvl == PlayerRuntimeData.GetCityLevelStatus(row.lvl))
            .OrderBy(row => replays.GetValueOrDefault(row.id)).ThenBy(row => row.failureRate).FirstOrDefault()?.lvl;
    }

    public void NoteReplay(LevelInfo level)
    {
        replays[level.id] = replays.GetValueOrDefault(level.id) + 1;
        errands = (Now.Stage, Now.Try, (errands.Stage, errands.Try) == Now ? errands.Replays + 1 : 1);
    }

    /// <summary>
    /// On the level's panel: chooses a booster that he owns and that suits the level, and answers whether there was one left.
    /// </summary>
    public bool ChooseBooster(LevelInfo level)
    {
        var slot = diary.Tries < TriesBeforeBoosters ? null : Scenes.FindAll<SelectPanelItem>().Find(slot =>
            !slot.IsUsed && Owns(slot.itemID) && BoosterSense.Suits((EProp)slot.itemID, level) && Aim.Reaching(slot.Node) is not null);
        if (slot is not null)
            Use(slot.Node, "booster");
        return slot is { IsUsed: true };
    }

    /// <summary>Between two moves: soothes a customer who is about to cost the level.</summary>
    public void SootheInNeed()
    {
        if (diary.Tries <= TriesBeforeBoosters || game.SecondsPlayed < lastBoosterAt + SecondsBetweenBoosters || !BoosterSense.IsInNeed)
            return;
        lastBoosterAt = game.SecondsPlayed;
        if (Scenes.FindAll<PropItem>().Find(item => Owns(item.PropID) && Aim.Reaching(item.Node) is not null) is { } button)
            Use(button.Node, "booster");
    }

    /// <summary>On the offer after a loss: goes on once in a try, if he has the booster or the diamonds for it.</summary>
    public bool Continue()
    {
        string price = $"{ContinueButton}/Buy/Price/Text";
        if (diary.Tries < TriesBeforeContinuing || continued == Now || !game.CanTap(ContinueButton)
            || (game.IsShown(price)
                && !(int.TryParse(game.Text(price), out int diamonds) && diamonds <= PlayerRuntimeData.PlayerDiamons())))
            return false;
        continued = Now;
        Use(game.Find(ContinueButton), "continue");
        game.WaitUntil(() => GameInstance.IsRunning);
        return true;
    }

    private static bool Owns(int booster) => PropManager.HaveProp(booster) && Booster.IsUnlocked(booster);

    private void Use(Node button, string help)
    {
        game.Tap(button);
        diary.NoteHelp(help);
    }
}
