using Harborbite.ConfigureTable;
using Harborbite.Core.Features;

namespace Harborbite.Tests.Core.Features;

public sealed class FeatureListTests : EngineTest
{
    [Fact]
    public void A_faulty_feature_is_reported_and_the_next_still_hears()
    {
        var next = new ListeningFeature();
        FeatureList.Add(new Faulty(), next);

        TaskEvents.Report(EDailyTaskType.EDTT_GetTip, 7);

        Assert.Equal([(EDailyTaskType.EDTT_GetTip, 7)], next.Deeds);
        Assert.Contains(nameof(Faulty), Assert.Single(TakeErrors()));
    }

    private sealed class Faulty : Feature
    {
        public override void TaskProgressed(Enum task, int amount) => throw new InvalidOperationException();
    }
}
