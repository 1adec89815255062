using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Playtest.Driving;
using Harborbite.Services.Engagement;

namespace Harborbite.Tests.Architecture;

/// <summary>What is written but nowhere entered would never be heard of, and nothing else would say so.</summary>
public class RegistrationTests
{
    [Fact]
    public void Every_feature_is_in_the_game()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => { } });
        HashSet<Type> entered = [.. FeatureList.Of<Feature>().Select(feature => feature.GetType())];

        AssertNone(
            "Enter them in src/Game/GameFeatures.cs",
            typeof(HarborbiteGame).Assembly.GetTypes()
                .Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract && !entered.Contains(type))
                .Select(type => type.FullName!));
    }

    /// <summary>One that chooses its runs itself, as the welcome offer does, needs no days.</summary>
    [Fact]
    public void Every_campaign_is_in_the_calendar()
    {
        using var game = new GameDriver();
        game.WaitForTitle();

        AssertNone(
            "Give them a row in content/tables/LiveRunInfo.csv",
            Session.Find<LocalEngagement>()!.Campaigns
                .Where(campaign => CDManager.Table<LiveRunInfoTable>().Get(campaign.Kind) is null && campaign.Choose() is null)
                .Select(campaign => $"{campaign.GetType().Name}: \"{campaign.Kind}\""));
    }

    private static void AssertNone(string advice, IEnumerable<string> forgotten) =>
        Assert.True(!forgotten.Any(), $"{advice}:\n{string.Join('\n', forgotten)}");
}
