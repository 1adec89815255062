using Harborbite.Core;
using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using static Harborbite.Core.Gating.TouchEventsManager;
using static Harborbite.Core.Gating.TouchEventsType;

namespace Harborbite.Tests.Core;

public class InputLockTests : EngineTest
{
    /// <summary>Each step takes (+) or releases (-) a lock, written as reason:owner.</summary>
    [Theory]
    [InlineData("+OpenPanel:a +OpenPanel:b -OpenPanel:a", true)]
    [InlineData("+OpenPanel:a +Map:b -OpenPanel:a -Map:b", false)]
    [InlineData("+OpenPanel:a -OpenPanel:stranger", true)]
    [InlineData("+OpenTutorial:1 +OpenPanel:a -OpenPanel:a", true)]
    [InlineData("+OpenTutorial:1 +OpenTutorial:2 -OpenTutorial:2 +OpenPanel:a", false)]
    [InlineData("+Map:a +WarnningDialog:b -WarnningDialog:b", false)]
    public void Input_comes_back_with_the_last_owner_unless_a_tutorial_or_warning_overrides(string steps, bool locked)
    {
        foreach (string[] step in steps.Split(' ').Select(step => step.Split(':')))
            SetEventsEnable(Enum.Parse<TouchEventsType>(step[0][1..]), Owner(step[1]), enable: step[0][0] == '-', autoReset: false);

        Assert.Equal(locked, Input.IsLocked);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_forgotten_lock_that_counted_on_its_reset_never_keeps_input_off_for_good(bool autoReset, bool lockedInTheEnd)
    {
        SetEventsEnable(OpenPanel, Owner("Hung"), enable: false, autoReset);
        Seconds(10.1);
        Assert.Equal(lockedInTheEnd, Input.IsLocked);

        CheckEventsAfterTutorialEnd();
        Assert.Equal(lockedInTheEnd, Input.IsLocked);
    }

    [Theory]
    [InlineData(10.1)]
    [InlineData(1)]
    public void A_drag_over_a_forgotten_lock_does_not_switch_clicks_off_for_good(double dragsAfter)
    {
        SetEventsEnable(OpenPanel, Owner("Hung"), enable: false);
        Seconds(dragsAfter);
        SetEventsEnable(TouchMove, Owner("Move"), enable: false, autoReset: false);
        Seconds(1);
        SetEventsEnable(TouchMove, Owner("Move"), enable: true, autoReset: false);
        Seconds(10.1);

        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void What_an_owner_holds_ends_with_him()
    {
        Component owner = Owner("Swept away");
        SetEventsEnable(OpenPanel, owner, enable: false, autoReset: false);
        SetMoveable(OpenPanel, owner, enable: false);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, owner);
        Global.CameraMove.Hold(owner);
        Frames();
        Assert.True(Input.IsLocked);
        Assert.Equal(EPlayerGameStatus.EPGS_Busyness, PlayerStatus.PlayerGS);
        Assert.True(Global.IsCityCameraMoving);

        owner.Node.Destroy();
        Frames();

        Assert.False(Input.IsLocked);
        Assert.Equal(EPlayerGameStatus.EPGS_Idle, PlayerStatus.PlayerGS);
        Assert.False(Global.IsCityCameraMoving);
        Assert.True(MoveableDict.IsEmpty);
    }

    [Fact]
    public void Nothing_switches_input_while_two_saves_are_compared()
    {
        Global.SaveChoice.Hold(Owner("Choice"));
        SetEventsEnable(WarnningDialog, Owner("a"), enable: false);

        Assert.False(Input.IsLocked);
    }

    private static Component Owner(string name) =>
        Scenes.Active.Roots.FirstOrDefault(node => node.Name == name)?.Get<LockOwner>() ?? new Node(name).Add<LockOwner>();

    private sealed class LockOwner : Component;
}
