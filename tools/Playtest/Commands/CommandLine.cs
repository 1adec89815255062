using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Commands;

/// <summary>Runs the verb that a command line names and turns its verdict into the last line and the exit code.</summary>
public static class CommandLine
{
    private const int Held = 0;
    private const int Failed = 1;
    private const int Misused = 2;

    public static int Run(string[] commandLine, TextWriter output)
    {
        IReadOnlyList<IVerb> verbs = Discovery.All<IVerb>();
        if (verbs.FirstOrDefault(verb => verb.Name == commandLine.FirstOrDefault()) is not { } chosen)
        {
            output.WriteLine("Usage: dotnet run --project tools/Playtest -c Release -- VERB");
            foreach (IVerb verb in verbs)
                output.WriteLine($"  {verb.Name} {verb.Usage}\n      {verb.Summary}");
            return Misused;
        }

        Watchdog.ReportHang = (message, isLast) =>
        {
            output.WriteLine($"{message}\n{chosen.Name} FAILED: it hangs");
            output.Flush();
            if (isLast)
                Environment.Exit(Failed);
        };
        try
        {
            Verdict verdict = Watchdog.Guard(() => chosen.Run(ArgumentsFor(chosen, commandLine[1..]), TextWriter.Synchronized(output)));
            output.WriteLine($"{chosen.Name} {(verdict.Held ? "held" : "FAILED")}: {verdict.Figures}");
            return verdict.Held ? Held : Failed;
        }
        catch (UsageException misuse)
        {
            output.WriteLine($"{misuse.Message}\nUsage: {chosen.Name} {chosen.Usage}");
            return Misused;
        }
        catch (PlayFailure failure)
        {
            output.WriteLine($"{failure.Message}\n{chosen.Name} FAILED: {failure.Reason.Split('\n')[0]}");
            return Failed;
        }
    }

    private static Arguments ArgumentsFor(IVerb verb, string[] rest)
    {
        var arguments = new Arguments(rest);
        string[] known = verb.Usage.Split([' ', '[', ']']);
        string? unknown = arguments.OptionNames.FirstOrDefault(option => !known.Contains(option));
        if (unknown is not null)
            throw new UsageException($"{verb.Name} has no option {unknown}.");
        return arguments;
    }
}
