/*
 * Checks that KitchenStep refuses kitchens that could not be played and blames the right line. One
 * playable kitchen is kept as text, and each case spoils it by replacing a piece of that text.
 * Compile writes the result into a temporary project with the pictures it needs, runs the art and
 * kitchen steps and returns each fault as its line and message.
 */
using Harborbite.Content;
using Harborbite.Content.Art;
using Harborbite.Content.Kitchens;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Content;

public sealed class KitchenStepTests : IDisposable
{
    private const string Sound = """
        <Kitchen Restaurant="1" City="1" Controller="Diner" Art="diner" Back="dot" Front="dot">
          <Device Number="1" Icon="dot" From="4" Gold="1 2" Recommended="2 3" Portions="1 1 1" CookSeconds="3 2 1"/>
          <Ingredient Number="1" Icon="dot" Gold="1 2" Recommended="2 3"><Layer Picture="dot"/></Ingredient>
          <Ingredient Number="2" Icon="dot" Gold="1 2" Recommended="2 3"><Layer Picture="dot"/></Ingredient>
          <Group Number="31" Devices="1"><Dish Number="1" Of="1 2"/></Group>
          <Row Name="Pans" Device="1" At="0 0" Cooks="true" Onto="Plates" Needs="1" Tap="9 9"/>
          <Row Name="Plates" Device="1" At="20 0" Serves="true" Tap="9 9"/>
          <Station Name="Buns" Ingredient="1" At="40 0" Onto="Plates" Tap="9 9"/>
          <Station Name="Patties" Ingredient="2" At="60 0" Onto="Pans" Tap="9 9"/>
          <Device Number="2" Icon="dot" Portions="0"/>
        </Kitchen>
        """;

    private readonly string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;

    public void Dispose() => TempFolder.Delete(project);

    /// <summary>
    /// Needs="2" makes the Pans ask for the ingredient that only they can bring to the Plates. At
    /// 44 the tap area of Patties, 9 wide, covers the middle of Buns at 40. "1 1 2" gives the last
    /// level two portions but At only one place.
    /// </summary>
    [Theory]
    [InlineData("Needs=\"1\"", "Needs=\"2\"", "5 no order of taps")]
    [InlineData("Onto=\"Pans\" Tap=\"9 9\"", "Onto=\"Pans\"", "5 no order of taps")]
    [InlineData("Devices=\"1\"", "Devices=\"\"", "5 no order of taps puts this dish into a row that serves at level 0")]
    [InlineData("Cooks=\"true\"", "Cooks=\"true\" Finishes=\"ByTap\"", "6 only a row that KeepsRaw")]
    [InlineData("60 0", "44 0", "8 the middle of its tap area is covered by that of Patties")]
    [InlineData("<Row Name=\"Pans", "<Machine Name=\"Mill\" Device=\"2\" Row=\"Pans\" Makes=\"2\" Clock=\"0 0\"/><Row Name=\"Pans",
        "6 its device needs")]
    [InlineData("Serves=\"true\"", "Serves=\"true\" Throws=\"Never\"", "7 ingredients 1 can get stuck")]
    [InlineData("Number=\"31\"", "Number=\"1\"", "1 the drinks-only booster")]
    [InlineData("3 2 1", "3 2 0", "6 its device needs CookSeconds")]
    [InlineData("1 1 1", "1 1 2", "6 At needs a place")]
    [InlineData("Onto=\"Pans\"", "Onto=\"Pots\"", "9 there is no row \"Pots\"")]
    [InlineData("Number=\"2\" Icon=\"dot\" Gold=\"1 2\"", "Number=\"2\" Icon=\"dot\" RisesWith=\"3\"", "4 RisesWith needs an ingredient")]
    [InlineData("Needs=", "Sound=\"Sizle\" Needs=", "6 Sound=\"Sizle\": there is no sound")]
    public void A_kitchen_that_cannot_be_played_is_refused_at_the_line_to_blame(string right, string wrong, string fault)
    {
        // The unspoilt kitchen must pass, or the fault below might have nothing to do with the
        // change.
        Assert.Empty(Compile(Sound));
        // Only the first fault counts; others may follow. If the text to replace is not found,
        // there is no fault and First throws, so an outdated case cannot pass.
        Assert.StartsWith(fault, Compile(Sound.Replace(right, wrong)).First());
    }

    /// <summary>The last cities' restaurants have no name in the code, and the festival's number is far from the others.</summary>
    [Fact]
    public void Restaurants_of_every_city_are_admitted_and_the_festivals_if_it_sells_no_upgrades()
    {
        // These are the restaurants 22 to 30.
        Assert.All(Enumerable.Range(22, 9), number => Assert.Empty(Compile(Numbered(number))));
        Assert.StartsWith("2 Gold", Compile(Numbered(701)).First());
        // The order matters: the second text exists only once Gold is gone. It matches the
        // ingredients alone, so the device keeps its Recommended.
        Assert.Empty(Compile(Numbered(701).Replace(" Gold=\"1 2\"", "").Replace("Icon=\"dot\" Recommended=\"2 3\"><", "Icon=\"dot\"><")));

        static string Numbered(int number) => Sound.Replace("Restaurant=\"1\"", $"Restaurant=\"{number}\"");
    }

    private IEnumerable<string> Compile(string kitchen)
    {
        foreach (string picture in new[] { "diner/dot", "kitchen/cover-linen", "kitchen/cover-machine" })
            Write($"content/art/{picture}.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle r="1"/></svg>""");
        // Overwrites the kitchen of an earlier call, so each run sees only the latest one.
        Write("content/kitchens/diner.xml", kitchen);
        return new ContentCompiler(project, Path.Combine(project, "out")).Compile([new ArtStep(), new KitchenStep()])
            .Select(fault => $"{fault.Place.Line} {fault.Message}");
    }

    private void Write(string file, string text)
    {
        string path = Path.Combine(project, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
