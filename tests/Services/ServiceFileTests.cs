/*
 * Checks that ServiceFile keeps the sound entries of a list and falls back to the backup file when
 * the main one is damaged. Files are written straight into the service folder, and Names reads
 * them through a new ServiceFile.
 */
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Services;

namespace Harborbite.Tests.Services;

public sealed class ServiceFileTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { Begin = () => { } });

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_entry_that_is_null_or_nonsense_is_passed_over_and_a_damaged_file_gives_way_to_the_one_before()
    {
        // Only "a" and "b" have a usable name; the null among b's notes does not cost b its place.
        const string Good = """[{"Name":"a"},null,{"Name":null},{"Name":[]},7,{"Name":"b","Notes":["x",null]}]""";
        Write("guests.json", Good);
        Assert.Equal(["a", "b"], Names());

        game.Restart(whileClosed: () =>
        {
            Write("guests.json.backup", Good);
            // Lacks the closing bracket, and holds only "a", so a "b" in the result proves that
            // the backup was read.
            Write("guests.json", """[{"Name":"a"}""");
        });
        Assert.Equal(["a", "b"], Names());
    }

    private static IEnumerable<string> Names() => new ServiceFile<List<Guest>>("guests").State.Select(guest => guest.Name);

    private void Write(string name, string json) =>
        new Disk().Write(Path.Combine(game.DataFolder, ServiceFolder.Name, name), System.Text.Encoding.UTF8.GetBytes(json));

    private sealed class Guest
    {
        public string Name { get; init; } = "";

        public List<string> Notes { get; init; } = [];
    }
}
