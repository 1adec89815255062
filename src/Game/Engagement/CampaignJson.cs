using System.Globalization;
using System.Text.Json;
using Harborbite.Save;

namespace Harborbite.Engagement;

/// <summary>
/// A JSON object of a campaign. People type these by hand, so a number may stand in quotes.
/// A member that is missing or makes no sense throws an exception that <see cref="IsBadValue"/> knows.
/// </summary>
public readonly struct CampaignJson(JsonElement json)
{
    public static CampaignJson Parse(string text) => new(JsonElement.Parse(text));

    public static bool IsBadValue(Exception error) =>
        error is JsonException or FormatException or OverflowException or KeyNotFoundException or InvalidOperationException;

    /// <summary>A date and time in UTC.</summary>
    public static DateTime ToDate(string? text) => SaveDates.Parse(text) ?? throw new FormatException($"\"{text}\" is no date.");

    public bool Has(string member) => json.TryGetProperty(member, out _);

    public string Text(string member) => json.GetProperty(member).ToString();

    public int Number(string member) => int.Parse(Text(member), CultureInfo.InvariantCulture);

    public DateTime Date(string member) => ToDate(Text(member));

    /// <summary>The first object of a list.</summary>
    public CampaignJson First(string member) => All(member).First();

    /// <summary>The objects of a list.</summary>
    public IEnumerable<CampaignJson> All(string member) => json.GetProperty(member).EnumerateArray().Select(item => new CampaignJson(item));

    public Dictionary<string, string> Map(string member)
    {
        Dictionary<string, string> map = [];
        foreach (JsonProperty entry in json.GetProperty(member).EnumerateObject())
            map[entry.Name] = entry.Value.ToString();
        return map;
    }
}
