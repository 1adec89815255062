using System.Xml.Linq;
using Harborbite.Content.Audio.Music;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Audio;

/// <summary>A mistake in a score or a recipe.</summary>
internal sealed class AudioMistake(SourcePlace place, string message) : Exception(message)
{
    public SourcePlace Place { get; } = place;
}

/// <summary>An element of a score or a recipe. It notes which attributes are asked for, and takes any other for a mistake.</summary>
internal sealed class StrictElement(string file, XElement element)
{
    private readonly List<string> asked = [];

    public string Kind => element.Name.LocalName;

    public string Content => element.Value;

    /// <summary>The element as it is written.</summary>
    public string Source => element.ToString();

    public SourcePlace Place => SourcePlace.Of(file, element);

    public IEnumerable<StrictElement> Children => element.Elements().Select(child => new StrictElement(file, child));

    /// <summary>Reads the element, then refuses attributes that the reading did not ask for.</summary>
    public T Read<T>(Func<StrictElement, T> read)
    {
        T result;
        try
        {
            result = read(this);
        }
        catch (FormatException mistake)
        {
            throw Mistake(mistake.Message);
        }
        if (element.Attributes().FirstOrDefault(attribute => !asked.Contains(attribute.Name.LocalName)) is { } unknown)
            throw Mistake($"<{Kind}> has no \"{unknown.Name}\": expected one of {string.Join(", ", asked.Distinct())}");
        return result;
    }

    public AudioMistake Mistake(string message) => new(Place, message);

    public AudioMistake Unexpected(string expected) => Mistake($"<{Kind}> does not belong here: expected {expected}");

    public string? Text(string name)
    {
        asked.Add(name);
        return element.Attribute(name)?.Value;
    }

    public string Required(string name) => Text(name) ?? throw Missing(name);

    public AudioMistake Missing(string name) => Mistake($"<{Kind}> needs \"{name}\"");

    public double? Number(string name, double min, double max) => Text(name) is { } text ? Parse(name, text, min, max) : null;

    public double RequiredNumber(string name, double min, double max) => Number(name, min, max) ?? throw Missing(name);

    /// <summary>Lets an attribute be written that nothing here uses, if it is such a number.</summary>
    public void AllowNumber(string name, double min, double max) => Number(name, min, max);

    public double[]? Numbers(string name, double min, double max) => Text(name) is { } text ? ParseAll(name, text, min, max) : null;

    public double[] ParseAll(string name, string text, double min, double max) => Notation.Words(text) is [_, ..] words
        ? [.. words.Select(word => Parse(name, word, min, max))]
        : throw Mistake($"\"{name}\" is empty");

    private double Parse(string name, string text, double min, double max) =>
        double.TryParse(text, out double number) && number >= min && number <= max
            ? number
            : throw Mistake($"\"{name}\" is \"{text}\": expected a number from {min} to {max}");
}
