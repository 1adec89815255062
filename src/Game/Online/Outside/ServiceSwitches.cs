using Harborbite.Core.TmNetwork;

namespace Harborbite.Online.Outside;

/// <summary>The services outside the game.</summary>
public enum OutsideService
{
    Backend,
    Social,
    GameServer,
    Engagement,
    AppServices,
    Store,
    Ads,
}

/// <summary>How a local stand-in behaves.</summary>
public enum ServiceCondition
{
    Normal,

    /// <summary>No call gets through.</summary>
    Offline,

    /// <summary>Answers take longer than start-up waits for them.</summary>
    Slow,

    /// <summary>Every call is refused with an error.</summary>
    Failing,

    /// <summary>Calls succeed with answers that make no sense.</summary>
    Nonsense,
}

/// <summary>One switch for each stand-in, for tests, the monkey and the developer panel. Every start begins with all normal.</summary>
public static class ServiceSwitches
{
    private static readonly PerStart<Dictionary<OutsideService, ServiceCondition>> conditions = new(() => []);

    public static ServiceCondition Of(OutsideService service) =>
        CheckNetwork.Check() ? conditions.Value.GetValueOrDefault(service) : ServiceCondition.Offline;

    public static void Set(OutsideService service, ServiceCondition condition) => conditions.Value[service] = condition;

    public static void SetAll(ServiceCondition condition)
    {
        foreach (OutsideService service in Enum.GetValues<OutsideService>())
            Set(service, condition);
    }
}
