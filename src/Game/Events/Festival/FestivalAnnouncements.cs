using Harborbite.Engagement;

namespace Harborbite.Events.Festival;

/// <summary>The announcement of a festival's map. Its members have the names that the campaign gives them.</summary>
public sealed record FestivalMapInfo(int eventId, string starTime, string endTime)
{
    public DateTime Start { get; } = CampaignJson.ToDate(starTime);

    public DateTime End { get; } = CampaignJson.ToDate(endTime);

    /// <exception cref="FormatException">The game has no tokens for this festival.</exception>
    public static FestivalMapInfo Parse(string text)
    {
        var json = CampaignJson.Parse(text);
        int id = json.Number(nameof(eventId));
        if (id < 0 || id >= Common.ActivityCurrencyArray.Count)
            throw new FormatException($"There is no festival {id}.");
        return new FestivalMapInfo(id, json.Text(nameof(starTime)), json.Text(nameof(endTime)));
    }
}

/// <summary>The announcement of a festival's tasks.</summary>
public sealed record FestivalTaskInfo(string startDate, string endDate)
{
    public DateTime Start { get; } = CampaignJson.ToDate(startDate);

    public DateTime End { get; } = CampaignJson.ToDate(endDate);

    public static FestivalTaskInfo Parse(string text)
    {
        var json = CampaignJson.Parse(text);
        return new FestivalTaskInfo(json.Text(nameof(startDate)), json.Text(nameof(endDate)));
    }
}
