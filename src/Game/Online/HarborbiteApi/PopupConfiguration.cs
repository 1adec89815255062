namespace Harborbite.Online.HarborbiteApi;

/// <summary>What the engagement service says that the parts of an announcement do.</summary>
public sealed record PopupConfiguration(
    PopupBackground? background = null, PopupButton? actionButton = null, PopupButton? helpButton = null);

/// <summary>With the action "none", a click beside the announcement does not close it.</summary>
public sealed record PopupBackground(string? action);

/// <summary>A button of an announcement; its action is "openurl" or "mail", and the value the address.</summary>
public sealed record PopupButton(
    string? name = null, string? action = null, string? actionValue = null, bool enable = false, int textId = 0);
