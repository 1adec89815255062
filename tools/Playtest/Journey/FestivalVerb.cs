/*
 * Plays the festival from its first level to the last gift and judges the run by the number of
 * plays. The game driver alternates between two callbacks: one cooks a level and records its
 * result, the other makes a single move between levels, by answering the top panel, choosing on
 * the map or tapping the entry button. Progress is read anew from the player's saved data at each
 * step, so the moves keep no state of their own.
 */
using Harborbite.City.Levels;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Journey;

/// <summary>
/// Lets a cook who has come as far as a city play his way over the festival's map, with all its branches and gift boxes.
/// </summary>
public sealed class FestivalVerb : IVerb
{
    private const string Entry = "ChristmasBtn";
    private const int Keys = 75;

    /// <summary>Three wins a day for as long as a festival lasts, and the losses between them.</summary>
    private const int MaxPlays = 60;

    /// <summary>Ten for each level. A slow cook walks some stretches many times.</summary>
    private const int MaxPlaysOfSlowCook = 260;

    private static readonly TimeSpan nap = TimeSpan.FromMinutes(10);

    public string Name => "festival";

    public string Usage => "[--city N] [--seed S] [--cook good|average|slow]";

    public string Summary => "A player's way over the festival's map, by taps alone; fails on a dead end, an error or too many plays.";

    private static IReadOnlyDictionary<int, int> States => PlayerRuntimeData.GetActivityMapLevels();

    /// <summary>
    /// Passing all levels is not enough, as a gift box may still wait to be opened. An empty set of
    /// levels would count as passed, so the festival has to be begun before this is asked.
    /// </summary>
    private static bool IsFinished =>
        States.Values.All(state => state == (int)ActivityMapLevelStatus.Passed) && !FestivalGifts.IsAnyWaiting;

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        CookSkill skill = arguments.OneOf("--cook", CookSkill.All, cook => cook.Name, CookSkill.Average);
        int city = arguments.Number<int>("--city", 1);
        using var game = new GameDriver(new DriverOptions { Seed = arguments.Number<int>("--seed", 1) });
        int maxPlays = skill == CookSkill.Slow ? MaxPlaysOfSlowCook : MaxPlays;
        // Seeded like the game itself, so that the cook's slips follow from the same --seed.
        var slips = new Random(game.Options.Seed);
        List<(int Level, bool IsWon)> plays = [];
        try
        {
            game.EnterCity(city, Keys);
            UsualPlayer.SetDifficulty(city, Keys);
            FestivalWays.BeginFestival();
            // The end also requires the map scene, so after the last win the player still has to
            // find his way back to the map.
            game.PlayUntil(() => IsFinished && ActivitySceneManager.instance is not null, Play, () => Act(game));
        }
        catch (Exception exception)
        {
            output.WriteLine(PlayFailure.Describe(exception));
            return new Verdict(false, $"stopped after {plays.Count} plays at {States.Count} levels");
        }

        foreach (var level in plays.GroupBy(play => play.Level).OrderBy(level => level.Key))
            output.WriteLine($"level {level.Key,2}: {level.Count(play => play.IsWon)} of {level.Count()} won");
        int tokens = PropManager.GetPropCount(FestivalWays.Tokens);
        // Finishing is not enough to pass: an average cook who finishes in 61 plays still fails,
        // since the limit is 60.
        return new Verdict(plays.Count <= maxPlays,
            $"{States.Count} levels in {plays.Count} plays, {plays.Count(play => !play.IsWon)} lost; {tokens} tokens; "
            + $"{game.SecondsPlayed / 60:0} minutes played");

        void Play()
        {
            // Going over the limit does not stop the run at once, so that the report can show how
            // far over it went. With a limit of 60, the attempt after 121 plays throws, and the
            // catch above turns that into a failed verdict.
            if (plays.Count > 2 * maxPlays)
                throw game.Failure($"The festival is not walked after {plays.Count} plays.");
            // Read before cooking, so that the result is filed under the level that was begun.
            int level = PlayerRuntimeData.LevelInfo!.lvl;
            game.BeginChapter($"Play {plays.Count + 1}, of level {level}");
            Shift shift = new Cook(game, skill, slips).Play();
            plays.Add((level, shift.Won));
        }
    }

    private static void Act(GameDriver game)
    {
        // An open panel comes first; the map or the entry button gets its turn only when there is
        // none.
        if (Aim.TopPanel is { } panel)
            Answer(game, panel);
        else if (ActivitySceneManager.instance is not null)
            ChooseOnMap(game);
        else
            game.TryTap(Entry);
    }

    private static void Answer(GameDriver game, WinBase panel)
    {
        string name = panel.Node.Name;
        if (panel.IsAnimationing)
            return;
        // Without energy no level can be begun, so the game is put in the background for ten
        // minutes. The panel is looked at again on the next move, and the nap repeats while the
        // energy is still 0.
        if (name == Common.LevelSelectPanel && PlayerRuntimeData.PlayerEnergy() == 0)
        {
            game.Minimise(nap);
            return;
        }
        // The order is the preference: playing comes before closing. If none of these can be
        // tapped, the panel itself is.
        string[] buttons =
        [
            $"{name}/BG/LevelSelectInfo/Btns/Activity/PlayBtn", $"{name}/BG/CloseBtn", "tocontinue/Button", "ActivityGameInfo/closebtn",
        ];
        string? button = buttons.FirstOrDefault(game.CanTap);
        if (button is not null)
            game.Tap(button);
        else
            game.Tap(panel.Node);
    }

    private static void ChooseOnMap(GameDriver game)
    {
        // Without a waiting gift this gives 0, which is why only numbers above 0 count as a level.
        // Gifts are fetched before the next level is chosen.
        int levelWithGift = States.Keys.FirstOrDefault(level => FestivalGifts.IsWaiting(FestivalWays.Map, level));
        if (levelWithGift > 0)
            game.SeekOnMap($"Box_{levelWithGift}/TouchPad");
        else
            game.SeekOnMap(LevelBtn.NameOf(FestivalWays.Map, PlayerRuntimeData.GetActPreSelectLevels(FestivalWays.Map)[^1]));
    }
}
