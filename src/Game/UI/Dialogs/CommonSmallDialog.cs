using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;

namespace Harborbite.UI.Dialogs;

/// <summary>The message box.</summary>
public sealed class CommonSmallDialog : StandardDialog
{
    [Child("BG")] private readonly Image mDialog = null!;
    [Child("BG/TitleImg")] private readonly Node mTitle = null!;
    [Child("BG/TitleImg/TitleTxt")] private readonly Label mTitleTxt = null!;
    [Child("BG/EnterBtn/Text")] private readonly Label mBtnTxt = null!;

    /// <summary>The arguments of the opening that is being closed: the next message may come before this one has gone.</summary>
    private Args? closed;

    /// <summary>A listener added after the opening stays for that opening.</summary>
    [Child("BG/EnterBtn")]
    public Button EnterBtn { get; private set; } = null!;

    [Child("BG/DescriptionTxt")]
    public Label mInfo { get; private set; } = null!;

    /// <summary>An item's picture with a text, which an opener may show in place of the message.</summary>
    [Child("BG/NeedShow")]
    public Node NeedShow { get; private set; } = null!;

    public void onConfirm() => CloseAfter(Given<Args>()?.Confirmed);

    public void onClose() => Close();

    public override void ReviveAnimFinishCallback()
    {
        Args? message = closed;
        closed = null;
        base.ReviveAnimFinishCallback();
        message?.Gone?.Invoke();
        if (message?.Gift is { } gift)
            new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow }.Begin(gift);
    }

    protected override void Fill()
    {
        EnterBtn.Clicked.Set(onConfirm);
        CloseBtn!.Clicked.Clear();
        NeedShow.Active = false;
        mInfo.Node.Active = true;
        mDialog.Color = Given<Args>()?.Tint ?? Color.White;
        if (Given<Args>() is not { } message)
            return;
        message.Gift?.HoldWhile(() => Node.IsActiveInTree && Given<Args>() == message);
        mTitle.Active = message.Title is not null;
        mTitleTxt.Text = message.Title;
        mInfo.Text = message.Info;
        mBtnTxt.Text = message.ButtonText is { Length: > 0 } caption ? caption : LanguageManager.Instance.GetText(TextIds.Ok);
    }

    protected override void Closing()
    {
        closed = Given<Args>();
        TouchEventsManager.CheckEventsAfterTutorialEnd();
    }

    /// <param name="Title">Null takes the ribbon away.</param>
    public sealed record Args(string? Title, string Info) : PanelArgs(Common.CSDialog)
    {
        public string? ButtonText { get; init; }

        public Color? Tint { get; init; }

        public Action? Confirmed { get; init; }

        /// <summary>Runs when the box has gone, whichever way it was closed.</summary>
        public Action? Gone { get; init; }

        /// <summary>Rewards that come out of a gift box after that.</summary>
        public Payment? Gift { get; init; }
    }
}

/// <summary>Lets a control or a clip of a dialog hide the object above it.</summary>
public sealed class CommonSmallBg : Component
{
    public void onDestoryBg() => Node.Parent?.Active = false;
}
