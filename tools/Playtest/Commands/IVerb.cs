namespace Harborbite.Playtest.Commands;

/// <summary>One check of the command. Every class that implements this is found by itself.</summary>
public interface IVerb
{
    string Name { get; }

    /// <summary>What follows the name on the command line; options that it does not mention are refused.</summary>
    string Usage { get; }

    string Summary { get; }

    Verdict Run(Arguments arguments, TextWriter output);
}

/// <summary>Whether everything held, and the figures for the last line of the output.</summary>
public sealed record Verdict(bool Held, string Figures);
