using System.Globalization;
using System.Text.Json;
using Harborbite.Core.CommonDefine;
using Harborbite.Online.Outside;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement;

/// <summary>
/// Announces one kind of event in the form that its feature reads. Every class of this kind is found by itself; when it runs stands in the
/// table "LiveRunInfo".
/// </summary>
public abstract class Campaign(string kind)
{
    /// <summary>The kinds of all campaigns.</summary>
    public static IReadOnlyList<string> Kinds { get; } = Parts.All<Campaign>().ConvertAll(campaign => campaign.Kind);

    public string Kind => kind;

    /// <summary>The run to announce: the calendar's, unless an older one still owes the player something.</summary>
    public virtual Run? Choose() => LocalCalendar.Current(Kind);

    public abstract void Announce(Run run, CampaignMail mail);
}

/// <summary>What goes to the game when a scene is entered.</summary>
public sealed class CampaignMail
{
    public Dictionary<string, object?> Parameters { get; } = [];

    /// <summary>By the mark of their run. The game gets each once in a start, and keeps it for as long.</summary>
    public Dictionary<string, ImageMessage> Messages { get; } = [];

    public static string Date(DateTime time) => time.ToString(Common.DateTimeFormat, CultureInfo.InvariantCulture);

    /// <summary>Adds a game parameter, whose value is the JSON text of an object. Dates in it are written by <see cref="Date"/>.</summary>
    public void Add(string parameter, object value) => Parameters[parameter] = JsonSerializer.Serialize(value);
}
