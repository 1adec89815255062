/*
 * Checks that the samples under tests/Stored still pass, and that differences between a class and
 * its JSON are named by a path without list indexes, such as Guests.Friend.Tips.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Harborbite.Playtest.Stored;
using Harborbite.Tests.Architecture;

namespace Harborbite.Tests.Save;

public class StoredFormTests
{
    [Fact]
    public void Whatever_was_ever_stored_is_still_read_and_written()
    {
        List<string> faults = [.. new SampleFolder(Path.Combine(Repository.Root, "tests", "Stored")).Faults()];
        // Joins the faults into the message, so one run shows them all.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_member_that_is_new_renamed_or_not_taken_over_is_named_at_any_depth()
    {
        var form = new StoredForm("Guests", typeof(List<Guest>), JsonSerializerOptions.Default);
        var sample = new Sample(form, JsonNode.Parse("""[{ "Name": "Ruz", "Friend": { "Name": "Ada", "Nick": "A" }, "Hearts": 5 }]"""));

        Assert.Equal(["Guests.Friend.Tips", "Guests.Tips"], sample.New);
        Assert.Equal(["Guests.Friend.Nick"], sample.Unknown);
        // Hearts is a known member, but its setter drops the 5 and its getter gives 0, so it is a
        // loss without being unknown.
        Assert.Equal(["Guests.Friend.Nick", "Guests.Hearts"], form.FindLosses(sample.Content));
    }

    private sealed class Friend
    {
        public string? Name { get; set; }
        public int Tips { get; set; }
    }

    private sealed class Guest
    {
        public string? Name { get; set; }
        public Friend? Friend { get; set; }
        public int Hearts { get => 0; set => _ = value; }
        public List<int>? Tips { get; set; }
    }
}
