#if !DEBUG
using Harborbite.Desktop;
using Harborbite.Tests.Architecture;

namespace Harborbite.Tests.Desktop;

public class StackTraceTests
{
    [Fact]
    public void A_players_log_names_the_line_of_an_error_but_not_where_the_game_was_built()
    {
        string trace = Record.Exception(() => LaunchOptions.Parse(["--data"]))!.StackTrace!;
        Assert.Contains("/src/Desktop/LaunchOptions.cs:line ", trace);
        Assert.DoesNotContain(Repository.Root + Path.DirectorySeparatorChar + "src", trace);
    }
}
#endif
