using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every forced step, as a new player meets it.</summary>
public sealed class TutorialStop : IGalleryStop
{
    private const int LastLevelGroup = 6;

    public string Name => "tutorial";

    public DriverOptions Configure(DriverOptions usual) => usual with { Tutorial = true };

    public void Visit(GameDriver game, Album album)
    {
        var player = new FirstMinutes(game, step =>
        {
            album.Take($"{step}");
            return true;
        });
        player.PlayUntil(() => PlayerRuntimeData.IsForceTutorialsFinished(LastLevelGroup));
        game.EnterCity(keys: 9);
        game.ReturnFromWin(10);
        player.PlayUntil(() => BeginnerGuideManager.CurrentForceID == Steps.None);
    }
}
