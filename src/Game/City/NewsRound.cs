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
    private readonly HashSet<(Feature Feature, NewsKind Kind)> shown = [];

    /// <summary>Shows what the player's days have brought as soon as he is free, on a map that has no other news left.</summary>
    public static void ShowGiftsWhenFree(Component map, Func<bool> isPlayerFree) => map.Every(LookEvery, LookEvery, () =>
    {
        if (DayGifts.AreWaiting && isPlayerFree())
            CollectNews().Find(entry => entry.News.Kind == NewsKind.Gift)?.News.Show();
    });

    /// <summary>Shows the next thing that is the player's; false if there is none.</summary>
    public bool TryShowNextForPlayer()
    {
        List<FeatureNews> waiting = CollectNews().FindAll(IsDueForPlayer);
        if (waiting.MinBy(entry => entry.News.Kind) is not { } next)
            return false;
        shown.Add((next.Feature, next.News.Kind));
        next.News.Show();
        return true;
    }

    /// <summary>
    /// Shows one thing that wants something of the player, if there is any. The features take turns: what comes every day would hide what
    /// comes but once from whoever only looks in.
    /// </summary>
    public static bool TryShowRequest()
    {
        List<string> turns = [.. StoredSettings.GetString(TurnsSetting).Split(',')];
        List<FeatureNews> requests = CollectNews().FindAll(entry => !entry.News.IsForPlayer);
        if (requests.MinBy(entry => (turns.IndexOf(entry.FeatureName), entry.News.Kind)) is not { } next)
            return false;
        turns.Remove(next.FeatureName);
        StoredSettings.SetString(TurnsSetting, string.Join(',', turns.Append(next.FeatureName)));
        next.News.Show();
        return true;
    }

    private static List<FeatureNews> CollectNews()
    {
        List<FeatureNews> all = [];
        FeatureList.Tell(feature =>
        {
            if (feature.GetNews() is { } news)
                all.Add(new FeatureNews(feature, news));
        });
        return all;
    }

    private bool IsDueForPlayer(FeatureNews entry)
    {
        MapNews news = entry.News;
        return news.IsForPlayer && (news.Kind == NewsKind.Gift || !shown.Contains((entry.Feature, news.Kind)));
    }

    private sealed record FeatureNews(Feature Feature, MapNews News)
    {
        public string FeatureName => Feature.GetType().Name;
    }
}
