/*
 * Opens one panel after another, each in a game of its own, and takes two figures from its button.
 * The first is the game time from the opener's tap until the button can be tapped. For the second
 * the panel is closed and opened again and again, with a click a little later each time, until one
 * is heard.
 */
using Harborbite.Engine.Controls;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>
/// How soon after the click that opens a panel its main button answers, and how early it takes a click: in game seconds, which are the
/// same on every machine.
/// </summary>
public sealed class AnswerMeasurement : IMeasurement
{
    private const string Unit = "game seconds";
    private const double Step = 0.05;
    private const double Timeout = 1.5;

    public string Name => "answers";

    public IEnumerable<Figure> Measure() =>
    [
        .. MeasureOnMap("SelBtn-1-50", "Btns/Normal/PlayBtn"),
        .. MeasureOnMap("ShopBtn", "ShopPanel/BG/CloseBtn"),
        .. MeasureOnMap("DailyTaskBtn", "DailyTaskDialog/BG/CloseBtn"),
        .. MeasureOnMap("LeaderboardBtn", "LeaderBoardDialog/BG/CloseBtn"),
        .. MeasureOnMap("StarBGImg", "DianosMesDialog/BG/CloseBtn"),
        .. Measure(GameDriver.InLevel(new LevelStart(10)), "PauseBtn", "PauseReturnGameBtn"),
    ];

    private static Figure[] MeasureOnMap(string opener, string button)
    {
        var game = new GameDriver();
        game.EnterCity(keys: 49);
        game.WaitForQuietMap();
        game.DismissOffers();
        return Measure(game, opener, button);
    }

    /// <summary>
    /// Takes over the game it is given and disposes it at the end.
    /// </summary>
    private static Figure[] Measure(GameDriver game, string opener, string path)
    {
        using GameDriver player = game;
        game.TapWhenReady(opener);
        double opened = game.SecondsPlayed;
        game.WaitUntil(() => game.CanTap(path));
        double answers = game.SecondsPlayed - opened;
        game.Seconds(Timeout);
        // Looked up only after the timeout, when the button has had time to come to rest, because
        // the loop below clicks at this fixed place without asking whether the button is ready.
        Button button = game.Find<Button>(path);
        Vector2 place = Aim.At(button.Node);

        bool isHeard = false;
        // Attached once, so the loop relies on the same button coming back with each reopened
        // panel.
        button.Clicking += () => isHeard = true;
        double wait = 0;
        while (!isHeard)
        {
            button.Node.GetAbove<WinBase>()!.Close();
            game.DismissOffers();
            game.TapWhenReady(opener);
            // The wait grows with each round: the third click comes 0.15 seconds after the
            // opener's tap has returned.
            wait += Step;
            game.Seconds(wait);
            game.TapAt(place);
            double end = game.SecondsPlayed + Timeout;
            while (!isHeard && game.SecondsPlayed < end)
                game.Frames();
        }
        return [Figure.AtMost($"{path} answers after", answers, 0.7, Unit), Figure.AtMost($"{path} takes clicks from", wait, 0.5, Unit)];
    }
}
