using System.Globalization;
using Harborbite.Core;
using Harborbite.Core.Language;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Save;

namespace Harborbite.Playtest.Driving;

// The short way into a level.
public sealed partial class GameDriver
{
    /// <summary>The controller of the level that is on screen.</summary>
    public GameLogicManager Level => GameLogicManager.Current ?? throw Failure("No level is being played.");

    /// <summary>Starts the game in the first frame of a level, without title or loading. A restart begins at the splash.</summary>
    public static GameDriver InLevel(LevelStart level, DriverOptions? options = null)
    {
        bool isFirstStart = true;
        var game = new GameDriver((options ?? new DriverOptions()) with { Begin = Begin });
        isFirstStart = false;
        game.EnterLevel(level);
        return game;

        void Begin()
        {
            if (isFirstStart)
                LoadPlayer(options?.Warm ?? new WarmContent());
            else
                HarborbiteGame.Start();
        }
    }

    /// <summary>Goes straight into a level from wherever the game is, once its save is loaded.</summary>
    public void EnterLevel(LevelStart level)
    {
        journal.Note($"enter level {level.City}-{level.Level}-{level.SubLevel}");
        var before = GameLogicManager.Current;
        Scenes.Load(level.Prepare());
        WaitUntil(() => GameLogicManager.Current is { } now && now != before && GameInstance.GetGameStatus() > EGameStatus.EGSPresent);
    }

    /// <summary>Taps fixtures and slots by their names, a gap apart, and waits where a number stands: "Batter 6 Trays1".</summary>
    public void PlayKitchen(string steps, double gap)
    {
        string[] words = steps.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (var (index, word) in words.Index())
        {
            if (double.TryParse(word, CultureInfo.InvariantCulture, out double seconds))
            {
                Seconds(seconds);
                continue;
            }

            // A slot such as "Trays1" lies in the row "Trays".
            string row = char.IsDigit(word[^1]) ? $"{word[..^1]}/" : "";
            Tap($"Kitchen/{row}{word}");
            if (index < words.Length - 1)
                Seconds(gap);
        }
    }

    private static void LoadPlayer(WarmContent content)
    {
        _ = Global.Instance;
        content.LoadTables();
        LanguageManager.Instance.LoadLanguageConfig();
        PlayerRuntimeData.Load();
        PlayerRuntimeData.DelayLoad(reloadConfigData: false, reloadBeginnerGuide: true);
        Global.GameInitialized = true;
    }
}
