/*
 * Starts the intro from the play button and waits for each scene's background, so that a picture
 * comes two seconds into its scene however long the one before it lasts.
 */
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The four scenes of the intro.</summary>
public sealed class IntroStop : IGalleryStop
{
    public string Name => "intro";

    public void Visit(GameDriver game, Album album)
    {
        game.TapWhenReady(GameDriver.PlayButton);
        for (int scene = 1; scene <= 4; scene++)
        {
            game.WaitFor($"GameStartAnims/Anim{scene}BG");
            album.TakeAfter(2, $"{scene}");
        }
    }
}
