using Harborbite.Playtest.Stored;
using Harborbite.Tests.Architecture;

namespace Harborbite.Tests.Save;

public class StoredFormTests
{
    [Fact]
    public void Whatever_was_ever_stored_is_still_read_and_written()
    {
        List<string> faults = [.. new SampleFolder(Path.Combine(Repository.Root, "tests", "Stored")).Faults()];
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
