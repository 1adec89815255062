namespace Harborbite.Playtest.Commands;

/// <summary>What follows a verb: plain words, and options written as "--name value", or "--name" for a mere switch.</summary>
public sealed class Arguments
{
    private const string OptionPrefix = "--";

    private readonly List<string> words = [];
    private readonly Dictionary<string, string> options = [];

    public Arguments(IReadOnlyList<string> arguments)
    {
        string? openOption = null;
        foreach (string argument in arguments)
        {
            if (argument.StartsWith(OptionPrefix))
            {
                options[argument] = "";
                openOption = argument;
            }
            else if (openOption is not null)
            {
                options[openOption] = argument;
                openOption = null;
            }
            else
            {
                words.Add(argument);
            }
        }
    }

    public IEnumerable<string> OptionNames => options.Keys;

    /// <summary>The plain word at this place; <paramref name="meaning"/> names it when it is missing.</summary>
    public string Word(int index, string meaning) =>
        index < words.Count ? words[index] : throw new UsageException($"{meaning} is missing.");

    /// <summary>Whether a switch is there.</summary>
    public bool Has(string option) => options.ContainsKey(option);

    public string? Text(string option) => options.GetValueOrDefault(option) switch
    {
        "" => throw new UsageException($"{option} needs a value."),
        var text => text,
    };

    /// <summary>The option's value; without a fallback the option is required.</summary>
    public T Number<T>(string option, T? fallback = null)
        where T : struct, INumber<T>
    {
        if (Text(option) is not { } text)
            return fallback ?? throw new UsageException($"{option} is missing.");
        return T.TryParse(text, null, out T number) && number >= T.Zero
            ? number
            : throw new UsageException($"{option} needs a number that is not negative, not \"{text}\".");
    }

    /// <summary>The one that the option names, or the fallback.</summary>
    public T OneOf<T>(string option, IReadOnlyList<T> all, Func<T, string> nameOf, T fallback)
        where T : class
    {
        if (Text(option) is not { } wanted)
            return fallback;
        return all.FirstOrDefault(one => nameOf(one) == wanted)
            ?? throw new UsageException($"{option} has no \"{wanted}\". There are: {string.Join(", ", all.Select(nameOf))}.");
    }

    /// <summary>What "--only" names or, failing that, all whose names begin so; everything without that option.</summary>
    public IReadOnlyList<T> Only<T>(IReadOnlyList<T> all, Func<T, string> nameOf)
    {
        if (Text("--only") is not { } wanted)
            return all;
        var chosen = all.Where(one => nameOf(one).StartsWith(wanted)).ToList();
        if (chosen.Exists(one => nameOf(one) == wanted))
            chosen.RemoveAll(one => nameOf(one) != wanted);
        return chosen.Count > 0
            ? chosen
            : throw new UsageException($"Nothing is called \"{wanted}\". There are: {string.Join(", ", all.Select(nameOf))}.");
    }
}

/// <summary>The command line makes no sense; the message says why.</summary>
public sealed class UsageException(string message) : Exception(message);
