using System.Globalization;
using Harborbite.Analytics;
using Harborbite.Online.Outside;

namespace Harborbite.Engagement;

/// <summary>A feature that campaigns announce. Nothing of it runs until one does.</summary>
public interface ICampaignListener
{
    void Announced(Announcement announcement);
}

/// <summary>A feature that comes with a picture.</summary>
public interface IImageMessageListener
{
    /// <summary>Answers whether the message was meant for this feature. One that is meant for none is a plain notice.</summary>
    bool TryTake(ImageMessage message);
}

/// <summary>The parameters that a campaign has sent, out of which everybody reads their own.</summary>
/// <param name="Handler">Who has received them, for the complaint about a bad value.</param>
public sealed record Announcement(IReadOnlyDictionary<string, object?> Parameters, string Handler)
{
    /// <summary>Hands a parameter on, if it is there, and answers whether it is. One that makes no sense is only reported.</summary>
    /// <param name="alias">Names the parameter in that report.</param>
    public bool Read(string key, Action<string> take, string? alias = null)
    {
        if (!Parameters.TryGetValue(key, out object? value))
            return false;
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        try
        {
            take(text);
        }
        catch (Exception error) when (CampaignJson.IsBadValue(error))
        {
            DataAnalysis.RecordBadInput($"{alias ?? key}  is not valid :  {text}  in DDNAManager   {Handler}()");
        }
        return true;
    }
}
