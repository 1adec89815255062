/*
 * Supplies the table of commands for trying out lanes of the fruit run. OfLane splits a row's text
 * into a lane number and a value, finds the lane in the open panel and applies the change to it.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Events.FruitRun;
using Harborbite.UI;

namespace Harborbite.Developer;

/// <summary>The developers' commands for the fruit run, whose panel has to be open. Most try out another look of one lane.</summary>
internal static class RaceCommands
{
    /// <summary>
    /// For the two on/off rows, any value other than exactly "on" turns the feature off.
    /// </summary>
    public static IReadOnlyList<DeveloperCommand> All =>
    [
        OfLane("Lane colour", "lane #RRGGBB", (lane, value) => lane.SetMainColor(Color.Parse(value))),
        OfLane("Lane overlay", "lane sprite", SetOverlay),
        OfLane("Overlay colour", "lane #RRGGBB", (lane, value) => lane.SetSecondColor(Color.Parse(value))),
        OfLane("Overlay shown", "lane on/off", (lane, value) => lane.EnableSecondTextureUse(value == DeveloperCommand.On)),
        OfLane("Overlay rolls", "lane on/off", (lane, value) => lane.EnableSecondRollingUse(value == DeveloperCommand.On)),
        DeveloperCommand.Switch("Show the race", () => Panel?.ShowCompetitionPanelTest()) with { IsLast = true },
    ];

    private static FruitRunViewMgr? Panel => UIManager.GetExistencePanelByName<FruitRunViewMgr>(Common.FruitRunPanel);

    /// <summary>
    /// Lanes count from 1 in the text: "2 on" changes index 1. A text without a space throws the
    /// FormatException that DeveloperPanel reports in its status line; a closed panel or a lane
    /// that does not exist is passed over silently.
    /// </summary>
    private static DeveloperCommand OfLane(string caption, string hint, Action<TrackCtr, string> change) => new(caption, hint, text =>
    {
        if (text.Split(' ', 2) is not [var number, var value])
            throw new FormatException();
        int index = int.Parse(number) - 1;
        if (Panel?.Lanes.ElementAtOrDefault(index) is { } lane)
            change(lane, value);
    });

    private static void SetOverlay(TrackCtr lane, string sprite)
    {
        lane.SetSecondTexture(Assets.TryLoad<Sprite>(sprite));
        lane.EnableSecondTextureUse(true);
    }
}
