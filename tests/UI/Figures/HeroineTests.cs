/*
 * Checks that raising the skin event makes a RuzAnimCtrl replace its figure while clip and sorting
 * order carry over. The nested Heroine decides through a plain flag what isSpine returns, so the
 * flag has to be set before the event is raised. The puppet is looked up afresh afterwards,
 * because the first one has been replaced by then.
 */
using Harborbite.Engine.Animation;
using Harborbite.Items;
using Harborbite.UI.Figures;

namespace Harborbite.Tests.UI.Figures;

public sealed class HeroineTests : EngineTest
{
    [Theory]
    [InlineData("daiji_3", "Waiting", "daiji_2", RuzAnimCtrl.RuzAnimType.Nomal, false)]
    [InlineData("kuanglirenwu", "General", "kuanglirenwu1", RuzAnimCtrl.RuzAnimType.Graphic, true)]
    public void Gaining_the_skin_item_rebuilds_the_heroine_and_plays_her_clip_again(
        string clip, string armature, string armatureClip, RuzAnimCtrl.RuzAnimType type, bool skeletonMirrors)
    {
        Heroine ruz = new Node("Ruz").Add<Heroine>(made =>
        {
            made.AutoPlayAnimName = clip;
            made.Type = type;
            made.SortingOrder = 7;
        });
        ruz.SetFlipX(true);
        Puppet figure = Assert.Single(ruz.Node.AllBelow<Puppet>());
        Assert.Equal(armature, figure.Node.Name);
        Assert.Equal(armatureClip, figure.Current!.Name);
        Assert.True(figure.FlipX);
        Assert.Equal(7, figure.Node.EffectiveOrder);

        ruz.OwnsSkin = true;
        PropManager.IsUsingProp_RuzSkin.Raise();
        // With the skin on, the same call mirrors the Graphic figure but leaves the Nomal one
        // unflipped, hence the parameter for the expected value.
        ruz.SetFlipX(true);
        figure = Assert.Single(ruz.Node.AllBelow<Puppet>());
        Assert.Equal("people/ruz-captain", figure.Rig!.Name);
        Assert.Equal(clip, figure.Current!.Name);
        Assert.Equal(skeletonMirrors, figure.FlipX);
        Assert.Equal(7, figure.Node.EffectiveOrder);
    }

    private sealed class Heroine : RuzAnimCtrl
    {
        public bool OwnsSkin { get; set; }

        public override bool isSpine => OwnsSkin;
    }
}
