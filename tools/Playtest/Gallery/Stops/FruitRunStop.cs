using Harborbite.Core.CommonDefine;
using Harborbite.Events.FruitRun;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A whole fruit run: the invitation, the choice, a win that carries the racer forward, the end, the podium and the claim.</summary>
public sealed class FruitRunStop : IGalleryStop
{
    private const string Entry = "FruitRunBtn";
    private const string Track = $"{Common.FruitRunPanel}/BG";

    public string Name => "fruit-run";

    /// <summary>A Tuesday.</summary>
    public DriverOptions Configure(DriverOptions usual) => usual with { StartUtc = new(2027, 3, 2, 9, 0, 0, DateTimeKind.Utc) };

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 60);
        PlayerRuntimeData.PlayerLocalName("Mara", needUp: false);
        game.WaitForQuietMap();
        Announcing.Resume("fruitrun");
        game.Seconds(1.5);
        album.Take("map");
        game.TapWhenReady(Entry);
        album.TakeAfter(3, "introduction");
        game.TapWhenReady($"{Common.FruitRunIntroductionPanel}/BG/ContinueBtn");
        game.WaitFor("Players/4");
        album.TakeAfter(1.5, "choice");
        game.Tap("Players/4");
        album.TakeAfter(0.6, "chosen");
        game.Tap("ComformButton");
        album.TakeAfter(1.2, "start");
        game.TapAndSettle($"{Track}/HelpButton");
        album.TakeAfter(1, "help");
        game.TapAndSettle($"{Track}/HelpPanel");
        game.TapAndSettle($"{Track}/CloseBtn");
    }
}
