/*
 * Pictures two developer panels over the title screen, in English and with level 1 selected, each
 * a second after it opens.
 */
using Harborbite.Developer;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The two panels that only developers reach.</summary>
public sealed class DeveloperStop : IGalleryStop
{
    public string Name => "developer";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        album.IsInEnglish = true;
        PlayerRuntimeData.PlayerSelectedLevel = 1;
        UIManager.OpenPanel(nameof(DebugDlalog));
        album.TakeAfter(1, "commands");
        // Without the close and the second's pause, the first panel could still show in the second
        // picture.
        UIManager.ClosePanel(nameof(DebugDlalog));
        game.Seconds(1);
        UIManager.OpenPanel(nameof(LevelDebugDialog));
        album.TakeAfter(1, "level-tuning");
    }
}
