using System.Diagnostics;
using System.Reflection;

namespace Harborbite.Playtest.Commands;

/// <summary>Starts this tool once more, for what has to begin cold or be killed, or another program that lies beside it.</summary>
public static class OwnProcess
{
    /// <summary>The caller reads its output.</summary>
    public static Process Start(params string[] arguments) => Start(typeof(OwnProcess).Assembly, redirects: true, arguments);

    /// <summary>It writes where this process does.</summary>
    public static Process Start(Assembly program, params string[] arguments) => Start(program, redirects: false, arguments);

    private static Process Start(Assembly program, bool redirects, string[] arguments)
    {
        string host = Environment.ProcessPath!;
        ProcessStartInfo start = Path.GetFileNameWithoutExtension(host) == "dotnet"
            ? new(host, [program.Location, .. arguments])
            : new(Path.Combine(AppContext.BaseDirectory, program.GetName().Name + Path.GetExtension(host)), arguments);
        start.RedirectStandardOutput = redirects;
        return Process.Start(start)!;
    }
}
