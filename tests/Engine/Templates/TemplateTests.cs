using System.Xml;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Engine.Templates;

public class Meter : Component
{
    [Child("Needle")]
    public Node Needle { get; private set; } = null!;

    public int Limit { get; set; }

    public float[] Marks { get; set; } = [];

    public Signal Reached { get; } = new();

    public int LimitAtCreation { get; private set; }

    public void Raise(int by) => Limit += by;

    protected override void Created() => LimitAtCreation = Limit;
}

public sealed class FineGauge : Meter;

public class TemplateTests : EngineTest
{
    [Fact]
    public void A_tree_that_no_stack_would_bear_is_refused()
    {
        string deep = string.Concat(Enumerable.Repeat("<Node name=\"a\">", 200_000));
        Assert.Throws<XmlException>(() => Template.Parse(deep));
    }

    [Fact]
    public void A_template_that_includes_another_states_only_what_differs()
    {
        Assets.Put(Template.FullPath("Parts/Base"), Template.Parse("""
            <Meter name="Base" size="200 100" Limit="3" Marks="1 2" Reached="Raise(2)">
              <Node name="Needle" box="10 20 30 40" turn="5"/>
            </Meter>
            """));

        Node node = Template.Parse("""
            <FineGauge name="Mine" like="Parts/Base" Limit="9">
              <Node name="Needle" turn="45"/>
              <Node name="Glass" stretch="10 0"/>
            </FineGauge>
            """).Instantiate();
        var gauge = Assert.IsType<FineGauge>(Assert.Single(node.Components));
        gauge.Reached.Clear();
        gauge.Reached.Raise();

        Assert.Equal((9, 11), (gauge.LimitAtCreation, gauge.Limit));
        Assert.Equal([1, 2], gauge.Marks);
        Assert.Equal(new Vector2(-75, 10), gauge.Needle.LocalPosition);
        Assert.Equal(45, gauge.Needle.Rotation);
        Assert.Equal(new Vector2(180, 100), node.Child("Glass").Size);
    }
}
