/*
 * Checks the text components on small canvases: typing out, hopping characters, the translation of
 * bracket tags, and links and pictures inside a text. Make builds each node from a snippet, and
 * tests of motion then let time pass and read the label's text or place.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Texts;

namespace Harborbite.Tests.UI.Texts;

public sealed class TextEffectTests : EngineTest
{
    [Fact]
    public void A_text_is_typed_out_once()
    {
        Node node = Make("""<Label name="L" Text="Hello"><TextDisplayEffectPerChar/></Label>""");
        Label label = node.Require<Label>();
        TextDisplayEffectPerChar typing = node.Require<TextDisplayEffectPerChar>();

        typing.PlayDisplayEffect(0.1f);
        Assert.Equal("H", label.Text);
        // The first character shows at once and the others follow every 0.1 seconds, so two are
        // out at 0.15 and all five at 0.45. Playing again then leaves the text whole.
        Seconds(0.15);
        Assert.Equal("He", label.Text);
        Seconds(0.3);
        typing.PlayDisplayEffect(0.1f);
        Assert.Equal("Hello", label.Text);
    }

    [Fact]
    public void Characters_hop_in_turn_from_their_own_places()
    {
        Node node = Make("""<Label name="L" Text="ABC"><TextJumpEffectsPerChar EachCharTime="1" JumpHeight="20"/></Label>""");
        Label plain = Make("""<Label name="L" Text="ABC"/>""").Require<Label>();
        Label hopper = node.Child<Label>("JumpTextChild");

        // Half of the one-second hop is its peak, where the character stands 20 above its place in
        // the plain label. Each later step reaches about the same moment of the next hop, and the
        // last index shows the return to the first character.
        Seconds(0.5);
        foreach (int index in new[] { 0, 1, 2, 0 })
        {
            Assert.Equal($"{"ABC"[index]}", hopper.Text);
            Assert.InRange(
                Vector2.Distance(plain.BoxesOf(index, index + 1)[0].Center + new Vector2(0, 20), hopper.Node.LocalPosition), 0, 1);
            Frames(61);
        }
    }

    /// <summary>
    /// A picture's width is given relative to its size, so 64 by 32 becomes 0.50, and without
    /// numbers the size of 30 passed below is used. An unknown picture name or a link without a
    /// target stays as written.
    /// </summary>
    [Theory]
    [InlineData("[0x01#5=Privacy]", "<u>Privacy</u>")]
    [InlineData("[0x01##ff0000#4=Terms]", "<color=#ff0000><u>Terms</u></color>")]
    [InlineData("[smile|40]", "<quad size=40 width=1.00 />")]
    [InlineData("[0x02|64|32=ui/res-key]", "<quad size=64 width=0.50 />")]
    [InlineData("[0x02=ui/res-key]", "<quad size=30 width=1.00 />")]
    [InlineData("[frown|40] [0x01=No target]", "[frown|40] [0x01=No target]")]
    [InlineData("<material=u#00ff00>a</material> <material=u>b</material>", "<u=#00ff00>a</u> <u>b</u>")]
    public void Bracket_tags_become_a_labels_tags(string source, string expected) =>
        Assert.Equal(expected, new BracketMarkup(source, 30, name => name == "smile").Text);

    [Fact]
    public void A_link_answers_on_all_its_lines_and_pictures_stand_in_their_room()
    {
        Node node = Make("""<GText name="L" Text="[diamond|40] Read [0x01#help=the whole story]" Align="TopLeft" size="260 200"/>""");
        GText text = node.Require<GText>();
        List<string> clicked = [];
        text.HrefClick.Add(clicked.Add);

        // Two of the four points lie on the link, one on each of its lines, so two clicks are
        // heard.
        foreach (Vector2 point in new Vector2[] { new(-50, 80), new(30, 80), new(-100, 40), new(0, -50) })
        {
            Input.Feed.Press(node.ScreenPosition + point);
            Input.Feed.Release(node.ScreenPosition + point);
            Frames(2);
        }

        Assert.Equal(["help", "help"], clicked);
        Image emoji = node.Child<Image>("emoji_0");
        Assert.Equal(new Vector2(40), emoji.Node.Size);
        // The box is 260 wide, so its left edge is at -130, and half the picture's 40 brings its
        // centre to -110.
        Assert.Equal(-110, emoji.Node.LocalPosition.X);
        Assert.NotNull(emoji.Sprite);

        // A text without tags has to remove the picture nodes of the one before.
        text.Text = "Nothing";
        Frames();
        Assert.Empty(node.Children);
    }

    private Node Make(string xml)
    {
        // The snippet's root must be named L, or it is not found here.
        Node node = Template.Parse($"<Canvas>{xml}</Canvas>").Instantiate().Child("L");
        Frames();
        return node;
    }
}
