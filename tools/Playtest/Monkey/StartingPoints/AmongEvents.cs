using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>On the map of the first city, while all events run at once and the player has met none of them.</summary>
public class AmongEvents : IStartingPoint
{
    private const int MinKeys = 11;
    private const int MaxKeys = 89;
    private const int Diamonds = 40;

    public virtual string Name => "events";

    public virtual bool Tutorial => false;

    public bool OutlastsRestart => false;

    public void Reach(GameDriver game)
    {
        game.WaitForLogin();
        game.SkipForcedTutorial();
        int keys = new Random(game.Options.Seed).Next(MinKeys, MaxKeys);
        game.EnterCity(keys: keys);
        PlayerRuntimeData.LastEnterMaxLevel(keys + 1);
        PlayerRuntimeData.PlayerLocalName("Ada");
        PlayerRuntimeData.PlayerDiamons(Diamonds);
        Announcing.BeginAll();
        if (!Tutorial)
            game.DismissOffers();
    }
}

/// <summary>The same with all the lessons that wait on such a map.</summary>
public sealed class AmongLessons : AmongEvents
{
    public override string Name => "lessons";

    public override bool Tutorial => true;
}
