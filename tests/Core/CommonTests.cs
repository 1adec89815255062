using Harborbite.Core.Messages;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Core;

public class CommonTests : EngineTest
{
    [Theory]
    [InlineData("1.2.10", "1.2.9", true)]
    [InlineData("1.2", "1.1.5", true)]
    [InlineData("1.2", "1.2.5", false)]
    [InlineData("1.3.0+45", "1.3.0", false)]
    [InlineData("one", "1.3.0", false)]
    public void A_version_is_newer_by_its_first_three_numbers(string remote, string local, bool newer) =>
        Assert.Equal(newer, Utility.CompareVersion(remote, local));

    [Fact]
    public void The_bus_calls_each_listener_once_in_the_order_of_registration()
    {
        MessageManager bus = MessageManager.Instance;
        string heard = "";
        Action<int> first = number => heard += $"a{number}";
        bus.RegisterMessage("UI", "Key", first);
        bus.RegisterMessage("UI", "Key", (int number) => heard += $"b{number}");
        bus.RegisterMessage("UI", "Key", first);

        bus.DispatchMessage("UI", "Key", 1);
        bus.RemoveMessage("UI", "Key", first);
        bus.DispatchMessage("UI", "Key", 2);
        bus.DispatchMessage("UI", "Other", 3);

        Assert.Equal("a1b1b2", heard);
    }

    [Fact]
    public void The_pool_reuses_what_waits_and_passes_over_what_died_with_its_scene()
    {
        PoolTools pool = PoolTools.GetInstance();
        Template coin = Template.Parse("""<Node name="Coin"/>""");
        pool.CachePools(coin, 1);
        Node waiting = pool.GetObj(coin, take: false);
        Assert.False(waiting.Active);
        Assert.Same(waiting, pool.GetObj(coin));

        pool.RecycleObj(waiting);
        Scenes.Unload(Scenes.Active.Name);

        Assert.True(pool.GetObj(coin).IsActiveInTree);
    }
}
