using Harborbite.Engine.Storage;
using Harborbite.Items;

namespace Harborbite.City;

/// <summary>The news that the features have on one entry of a map. All are asked again each time: one thing may lead to another.</summary>
internal sealed class NewsRound
{
    /// <summary>The features that have wanted something of the player, the latest last.</summary>
    private const string TurnsSetting = "MapNewsTurns";

    private const float LookEvery = 1;

    /// <summary>What the player has closed without taking it keeps for the next entry. A day's gift is always taken.</summary>
    private readonly HashSet<(Feature Teller, NewsKind Kind)> shown = [];

    /// <summary>Shows what the player's days have brought as soon as he is free, on a map that has no other news left.</summary>
    public static void BringGifts(Component map, Func<bool> isPlayerFree) => map.Every(LookEvery, LookEvery, () =>
    {
        if (DayGifts.AreWaiting && isPlayerFree())
            Ask().Find(found => found.News.Kind == NewsKind.Gift)?.News.Show();
    });

    /// <summary>Shows the next thing that is the player's, and answers whether there was one.</summary>
    public bool ShowNextForPlayer()
    {
        List<Found> waiting = Ask().FindAll(found => found.News.IsForPlayer
            && (found.News.Kind == NewsKind.Gift || !shown.Contains((found.Teller, found.News.Kind))));
        if (waiting.MinBy(found => found.News.Kind) is not { } next)
            return false;
        shown.Add((next.Teller, next.News.Kind));
        next.News.Show();
        return true;
    }

    /// <summary>
    /// Shows one thing that wants something of the player, if there is any. The features take turns: what comes every day would hide what
    /// comes but once from whoever only looks in.
    /// </summary>
    public static bool ShowOneRequest()
    {
        List<string> turns = [.. StoredSettings.GetString(TurnsSetting).Split(',')];
        if (Ask().FindAll(found => !found.News.IsForPlayer).MinBy(found => (turns.IndexOf(found.Name), found.News.Kind)) is not { } next)
            return false;
        turns.Remove(next.Name);
        StoredSettings.SetString(TurnsSetting, string.Join(',', turns.Append(next.Name)));
        next.News.Show();
        return true;
    }

    private static List<Found> Ask()
    {
        List<Found> all = [];
        FeatureList.Tell(feature => all.AddRange(feature.GetNews() is { } news ? [new Found(feature, news)] : []));
        return all;
    }

    private sealed record Found(Feature Teller, MapNews News)
    {
        public string Name => Teller.GetType().Name;
    }
}
