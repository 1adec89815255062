using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every voyage of every city, each as a strip of pictures.</summary>
public sealed class VoyagesStop : IGalleryStop
{
    private const double SecondsBetweenPictures = 2.5;

    public string Name => "voyages";

    public void Visit(GameDriver game, Album album)
    {
        // The first comes in from the sea, and each of the others begins at the end of a restaurant.
        game.WaitForTitle();
        var voyages = Places.Cities().SelectMany(city => LastLevelsOf(city).Prepend(0), (city, keys) => (city, keys)).ToList();
        foreach ((int city, int keys) in voyages)
        {
            game.BeginVoyage(city, keys);
            game.Seconds(SecondsBetweenPictures);
            int picture = 1;
            while (ShipMoveManager.Instance!.IsCanMove)
            {
                album.Take($"{city}-{keys:00}-{picture}");
                game.Seconds(SecondsBetweenPictures);
                picture++;
            }
        }
    }

    /// <summary>The journey ends at the last restaurant, which no ship leaves.</summary>
    private static IEnumerable<int> LastLevelsOf(int city) => CDManager.Table<LevelInfoTable>().Rows
        .Where(level => level.cityId == city && level.region < Common.CanUnlockMaxShopID)
        .GroupBy(level => level.region, (_, levels) => levels.Max(level => level.lvl));
}

/// <summary>What a level button shows beyond its key: a third star, a ticket's flight, friends, and a campaign's lock.</summary>
public sealed class LevelButtonsStop : IGalleryStop
{
    public string Name => "map-buttons";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 7);
        game.ReturnFromWin(4, subLevel: 2);
        album.TakeAfter(1.7, "ticket");
        album.TakeAfter(1.1, "ticket-flight");
        album.TakeAfter(0.5, "ticket-landed");
        game.ReturnFromWin(4, subLevel: 3);
        album.TakeAfter(0.5, "third-star");
        album.TakeAfter(1.7, "three-stars");

        game.WaitFor(Common.LevelSelectPanel);
        game.Seconds(1);
        UIManager.ClosePanel(Common.LevelSelectPanel);
        int[] levels = [5, 8, 8, 8, 12, 12];
        MainSceneManager.instance!.Friends.CheckCreatFriendPic(
            levels.Select((level, i) => new TmPlayerStatistics($"F{i}", "", 1 << 12 | level << 4, 0, i == 0 ? "" : $"{i}", 0)));
        game.LookAt("SelBtn-1-8");
        MainSceneManager.instance.Path.PlayHintBubbleAnim(game.Find("SelBtn-1-10"));
        album.TakeAfter(1, "friends-and-hint");

        game.HoldLevel(8, TimeSpan.FromDays(3));
        game.EnterCity();
        game.LookAt("SelBtn-1-8");
        album.TakeAfter(1, "held-by-campaign");
    }
}

/// <summary>What a map shows by itself after a level, each in its turn: star, key, an invitation and the next level.</summary>
public sealed class ReturnStop : IGalleryStop
{
    private const int Level = 48;

    private static readonly DateTime friday = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc);

    public string Name => "map-return";

    public DriverOptions Configure(DriverOptions usual) => usual with { StartUtc = friday };

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: Level - 1);
        game.Seconds(1);
        Announcing.Resume("goldenhat");
        game.WaitUntil(() => GoldenHatActivity.Instance.GetActivityStatus() == EventActivityStatus.isWaitRegister);

        game.ReturnFromWin(Level);
        album.TakeStrip("in-turn", new SKRectI(510, 60, 1410, 960), [0.4, 1, 1.8, 2.8, 3.3, 4.2], scale: 0.5f);
        game.TapAndSettle($"{Common.GoldenHatIntroducePanel}/BG/CloseBtn");
        album.TakeAfter(1.5, "next-level");
    }
}

/// <summary>A landmark from locked to open, and the two panels that announce an item and a building site.</summary>
public sealed class LandmarkStop : IGalleryStop
{
    public string Name => "map-landmark";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 19);
        game.LookAt("Building3");
        game.TapWhenReady("KeyTips/Pos_3");
        album.TakeAfter(0.6, "locked");

        game.ReturnFromWin(20);
        album.TakeAfter(5, "ready");
        game.TapWhenReady("Quset");
        album.TakeAfter(0.35, "present");
        album.TakeAfter(1.5, "rising");
        game.TapWhenReady(Common.BuildingRewardsPanel);
        game.WaitFor(Common.LevelSelectPanel);
        game.Seconds(1);
        UIManager.ClosePanel(Common.LevelSelectPanel);
        album.TakeAfter(1, "open");

        UIManager.OpenPanel(nameof(UnlockDialog));
        album.TakeAfter(0.6, "item");
        game.Tap("EnterBtn");
        album.TakeAfter(0.4, "item-flight");
        game.Seconds(1);
        UIManager.OpenPanel(Common.HomeBuildAnimationPanel);
        album.TakeAfter(1.5, "working");
    }
}
