/*
 * Tests the shared pop-ups: confirmations, small messages, floating texts and the covers shown
 * while the game is busy. The main concern is the time during which a dialog closes, when further
 * clicks or a new message can still reach it. Callbacks are counted in calls, and Shown lists the
 * panels still open.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Tests.UI;

public sealed class CommonDialogTests : PanelTest
{
    private int calls;

    /// <summary>
    /// With normalClose the close button only closes; without it, closing also runs the callback.
    /// </summary>
    [Theory]
    [InlineData("EnterBtn", true, 1)]
    [InlineData("CloseBtn", true, 0)]
    [InlineData("CloseBtn", false, 1)]
    public void A_confirmation_answers_once_however_often_it_is_clicked(string button, bool normalClose, int expected)
    {
        Common.OpenNormalPopUpDialog("Title", "Sure?", () => calls++, normalClose);
        Seconds(1);

        Node node = Scenes.Find($"GeneralPopUpDialog/BG/{button}")!;
        for (int i = 0; i < 12; i++)
            Click(node);

        Assert.Equal(expected, calls);
        Assert.Empty(Shown);
        AssertNothingIsLocked();
    }

    [Fact]
    public void What_one_message_was_given_ends_with_it_even_if_the_next_comes_while_it_closes()
    {
        int closings = 0;
        CommonSmallDialog dialog = Message(new("", "First") { Gone = () => closings++ });
        dialog.EnterBtn.Clicked.Add(() => calls++);

        Click(dialog.EnterBtn.Node);
        // This click falls into the closing and must not answer a second time.
        Click(dialog.EnterBtn.Node);
        Message(new("", "Next"));
        // The same dialog now carries the next message. Message has waited a second, so the
        // closing of the first would have hidden it by now if it were not called off.
        Assert.True(dialog.Node.Active);
        Assert.Equal("Next", dialog.mInfo.Text);
        Assert.Equal(1, closings);
        // The listener added for the first message is gone, so calls stays at 1.
        Click(dialog.EnterBtn.Node);
        Seconds(1);

        Assert.Equal((1, 1), (calls, closings));
        Assert.Empty(Shown);
    }

    [Fact]
    public void A_message_that_the_answer_to_another_opens_stays()
    {
        // The answer opens another panel while this one closes, and the closing must take away
        // only its own.
        CommonSmallDialog dialog = Message(new("", "First") { Confirmed = () => UIManager.OpenPanel(Common.CSDialog) });

        Click(dialog.EnterBtn.Node);
        Seconds(1);

        Assert.Equal([Common.CSDialog], Shown);
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void Floating_messages_come_one_at_a_time_and_a_lost_one_blocks_none()
    {
        MessageDig.MakeMessage(UIManager.UIRoot, "Lost");
        // The change of scene removes the first text before it has run out; it must not count as
        // still showing.
        EnterCity();
        MessageDig.MakeMessage(UIManager.UIRoot, "First");
        // A text that comes while another shows is dropped, not queued, so nothing follows when
        // the first has gone.
        MessageDig.MakeMessage(UIManager.UIRoot, "Dropped");
        Assert.Equal("First", Assert.Single(Scenes.FindAll<Label>()).Text);

        Seconds(1.4);
        Assert.Empty(Scenes.FindAll<Label>());
    }

    [Fact]
    public void Both_busy_covers_go_when_the_player_is_idle()
    {
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Busyness);
        UIManager.OpenPanel(Common.BusynessDialog);
        Seconds(1);
        Assert.Equal(2, Shown.Length);
        Assert.True(Input.IsLocked);

        Common.ChangePlayerGameState(EPlayerGameStatus.EPGS_Idle);
        Frames();
        // The locks go within a frame, while the covers themselves may take up to 0.3 seconds to
        // disappear.
        AssertNothingIsLocked();

        Seconds(0.3);
        Assert.Empty(Shown);
    }

    private CommonSmallDialog Message(CommonSmallDialog.Args message)
    {
        var dialog = (CommonSmallDialog)UIManager.Open(message)!;
        Seconds(1);
        return dialog;
    }
}
