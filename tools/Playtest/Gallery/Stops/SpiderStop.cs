/*
 * Enters a level on a fixed day late in October and pictures the spider in three moods. It doesn't
 * wait for the spider to appear by itself, but switches on the puppet's parent and moves it from
 * place to place.
 */
using Harborbite.Engine.Animation;
using Harborbite.Events;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The October spider, in each of its places.</summary>
public sealed class SpiderStop : IGalleryStop
{
    private static readonly IReadOnlyList<string> moods = ["idle1", "idle2", "kaixin_idle"];

    public string Name => "spider";

    public DriverOptions Configure(DriverOptions usual) =>
        usual with { StartUtc = new DateTime(2027, 10, 28, 9, 0, 0, DateTimeKind.Utc) };

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.EnterLevel(new LevelStart(22));
        game.Seconds(12);
        HallowenSpiderCtrl spider = game.Find<HallowenSpiderCtrl>("Spider");
        Puppet puppet = spider.Node.Child<Puppet>("Elements/ani");
        foreach ((int index, string mood) in moods.Index())
        {
            puppet.Node.Parent!.Active = true;
            // Mood and place share an index, so the spider needs at least as many places as there
            // are moods.
            puppet.Node.Parent.LocalPosition = spider.Places[index];
            puppet.Play(mood);
            album.TakeAfter(0.6, mood);
        }
    }
}
