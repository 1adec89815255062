/*
 * Plays the forced opening steps through FirstMinutes with the tutorial switched on, and takes a
 * picture of each step from its callback.
 */
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Tutorial;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every forced step, as a new player meets it.</summary>
public sealed class TutorialStop : IGalleryStop
{
    public string Name => "tutorial";

    public DriverOptions Configure(DriverOptions usual) => usual with { Tutorial = true };

    public void Visit(GameDriver game, Album album) => new FirstMinutes(game, step =>
    {
        album.Take($"{step}");
        return true;
    }).Play();
}
