namespace Harborbite.Analytics;

/// <summary>The parameters of an event, in the order in which they were added: numbers, booleans, texts or null.</summary>
public sealed class EventParams : OrderedDictionary<string, object?>;

/// <summary>One analytics event. Its first parameter is always the game's version.</summary>
public sealed class DAEventData(string eventName)
{
    public string EventName { get; } = eventName;

    public EventParams Params { get; } = new() { ["clientVersion"] = HarborbiteGame.Version };

    public DAEventData Add(string key, object? value)
    {
        Params.Add(key, value);
        return this;
    }
}
