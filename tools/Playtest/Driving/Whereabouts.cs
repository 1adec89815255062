using System.Diagnostics;
using System.Reflection;

namespace Harborbite.Playtest.Driving;

/// <summary>Tells in one line where the code is, for a run that does not end.</summary>
internal static class Whereabouts
{
    private const int MaxSteps = 8;

    private static readonly IReadOnlyList<Type> watchers = [typeof(Whereabouts), typeof(Watchdog), typeof(GameDriver)];

    /// <summary>The project's own code on this thread's stack, from the inside out.</summary>
    public static string Here() => string.Join(" < ", new StackTrace(fNeedFileInfo: true).GetFrames()
        .Where(frame => frame.GetMethod() is { } method && IsOwn(method))
        .Select(frame => $"{Path.GetFileName(frame.GetFileName())}:{frame.GetFileLineNumber()}")
        .Distinct().Take(MaxSteps));

    private static bool IsOwn(MethodBase method) =>
        method.DeclaringType is { } type && type.FullName!.StartsWith(nameof(Harborbite)) && !watchers.Contains(Outermost(type));

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;
}
