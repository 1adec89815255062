using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Tests.Engine.Controls;
using Harborbite.UI;

namespace Harborbite.Tests.UI;

/// <summary>Base of the tests of panels: an empty city with its canvas and its stack.</summary>
public abstract class PanelTest : PointerTest
{
    protected const string City = "CityOfTests";

    protected PanelTest()
    {
        Assets.Put(Scenes.AssetPath(City), Template.Parse("""<Scene><MultiPanelCtrl name="UI" like="Parts/UICanvas"/></Scene>"""));
        Provide("PlayerInfoPanel", "Stacking='Beside'");
        EnterCity();
    }

    protected static MultiPanelCtrl Stack => MultiPanelCtrl.Instance!;

    protected static string[] Shown => [.. Scenes.FindAll<WinBase>().Select(panel => panel.Node.Name)];

    /// <summary>Puts a plain panel under any name, with these attributes on its root.</summary>
    protected static void Provide(string name, string declaration = "") =>
        Assets.Put(Template.FullPath($"Main/{name}"), Template.Parse($"""<PlainPanel like="Parts/Panel" {declaration}/>"""));

    protected static WinBase? Open(string name, string declaration = "")
    {
        Provide(name, declaration);
        return UIManager.OpenPanel(name);
    }

    /// <summary>A plain panel that declares what the game's own panel of this name does.</summary>
    protected static void ProvideLike(string name)
    {
        WinBase real = UIManager.GetPanelByName(name)!;
        Provide(name, $"Stacking='{real.Stacking}'" + (real.QueuePlace is { } place ? $" QueuePlace='{place}'" : ""));
        real.Node.Destroy();
    }

    protected static void AssertNothingIsLocked()
    {
        Assert.False(Input.IsLocked);
        Assert.Equal("", $"{TouchEventsManager.TouchEventsDict}{TouchEventsManager.MoveableDict}");
    }

    protected void EnterCity()
    {
        Scenes.Load(City);
        Seconds(0.5);
    }

    protected void Close(string name)
    {
        UIManager.ClosePanel(name);
        Seconds(1);
    }

    private sealed class PlainPanel : StandardPanel;
}
