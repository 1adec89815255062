namespace Harborbite.Engagement;

/// <summary>A download channel of the remote configuration. An empty address means the one of the settings.</summary>
public sealed record Channel(string channelName = "", string resourceUrl = "", string minVersion = "");
