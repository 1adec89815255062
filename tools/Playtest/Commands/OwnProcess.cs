using System.Diagnostics;

namespace Harborbite.Playtest.Commands;

/// <summary>Starts this tool once more, for what has to begin cold or be killed.</summary>
public static class OwnProcess
{
    /// <summary>The caller reads its output.</summary>
    public static Process Start(params string[] arguments)
    {
        string program = Environment.ProcessPath!;
        string[] assembly = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(OwnProcess).Assembly.Location] : [];
        return Process.Start(new ProcessStartInfo(program, [.. assembly, .. arguments]) { RedirectStandardOutput = true })!;
    }
}
