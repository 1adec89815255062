namespace Harborbite.Online.Outside;

/// <summary>The services that collect analytics events.</summary>
public enum AnalyticsSink { None, Engagement, Facebook, AppsFlyer, Kit, GameAnalytics }

/// <summary>Takes events to the services that only collect them and never answer.</summary>
public interface IAnalyticsSinks
{
    /// <summary>The parameters must not change afterwards: they may be read later, on another thread.</summary>
    void Send(AnalyticsSink sink, string eventName, IReadOnlyDictionary<string, object?> parameters);
}
