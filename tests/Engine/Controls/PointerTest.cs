using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Engine.Controls;

/// <summary>Base of the tests that work controls with the pointer. Points are measured from the middle of the screen.</summary>
public abstract class PointerTest : EngineTest
{
    private static readonly Vector2 middle = new(960, 540);

    protected static Node OnCanvas(string xml) => Template.Parse($"<Canvas>{xml}</Canvas>").Instantiate();

    protected void Press(float x, float y) => Feed(Input.Feed.Press, x, y);

    protected void Move(float x, float y) => Feed(Input.Feed.Move, x, y);

    protected void Release(float x, float y) => Feed(Input.Feed.Release, x, y);

    protected void Click(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }

    protected void Click(Node node) => Click(node.ScreenPosition.X - middle.X, node.ScreenPosition.Y - middle.Y);

    private void Feed(Action<Vector2> deed, float x, float y)
    {
        deed(middle + new Vector2(x, y));
        Frames();
    }
}
