/*
 * Draws a white square at 320 by 180 before and after a shift, then reads Renderer.IsCalm, which
 * the second drawing has settled.
 */
using Harborbite.Engine.Drawing;

namespace Harborbite.Tests.Engine.Drawing;

public sealed class CalmTests : DrawingTest
{
    /// <summary>
    /// Ten units break the calm, but not at opacity 0.05, and a jump of 700 does not count.
    /// </summary>
    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(2, 1, true)]
    [InlineData(10, 1, false)]
    [InlineData(10, 0.05f, true)]
    [InlineData(700, 1, true)]
    public void A_picture_is_calm_until_something_plain_to_see_moves_quickly(float wayInFrame, float opacity, bool isCalm)
    {
        Node node = Show(Plain(100, 100)).Node;
        node.Opacity = opacity;
        Shot(320, 180).Dispose();
        node.LocalPosition += new Vector2(wayInFrame, 0);
        Frames();
        Shot(320, 180).Dispose();
        Assert.Equal(isCalm, Renderer.IsCalm);
    }
}
