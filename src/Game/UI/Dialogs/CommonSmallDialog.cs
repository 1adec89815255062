using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Rewards;

namespace Harborbite.UI.Dialogs;

/// <summary>
/// The message box. It reads "title", "hide_title", "info", "btntext", "init_color" and "callback"; when it has closed it calls
/// the operation "callback_close" of the object "callback_obj" and shows the reward package "showTreasureID".
/// </summary>
public sealed class CommonSmallDialog : StandardDialog
{
    private const int OkKey = 200231;

    [Child("BG")] private readonly Image mDialog = null!;
    [Child("BG/TitleImg")] private readonly Node mTitle = null!;
    [Child("BG/TitleImg/TitleTxt")] private readonly Label mTitleTxt = null!;
    [Child("BG/EnterBtn/Text")] private readonly Label mBtnTxt = null!;

    /// <summary>The values of the opening that is being closed: the next message may come before this one has gone.</summary>
    private UIParam? closed;

    /// <summary>A listener added after the opening stays for that opening.</summary>
    [Child("BG/EnterBtn")]
    public Button EnterBtn { get; private set; } = null!;

    [Child("BG/DescriptionTxt")]
    public Label mInfo { get; private set; } = null!;

    /// <summary>An item's picture with a text, which an opener may show in place of the message.</summary>
    [Child("BG/NeedShow")]
    public Node NeedShow { get; private set; } = null!;

    public void onConfirm() => CloseAfter(mParam?.Get<Action>("callback"));

    public void onClose() => Close();

    public override void ReviveAnimFinishCallback()
    {
        (UIParam? param, closed) = (closed, null);
        base.ReviveAnimFinishCallback();
        if (param?.Get<string>("callback_close") is { Length: > 0 } operation)
            (param["callback_obj"] as Node ?? (param["callback_obj"] as Component)?.Node).Alive()?.Send(operation);
        if (param?.Get<int>("showTreasureID") is > 0 and int treasure)
            AnimationHelp.ShowGiftRewardsAnimNew(treasure, 0);
    }

    protected override void Fill()
    {
        EnterBtn.Clicked.Set(onConfirm);
        CloseBtn!.Clicked.Clear();
        NeedShow.Active = false;
        mInfo.Node.Active = true;
        mDialog.Color = mParam?.Get<Color?>("init_color") ?? Color.White;
        if (mParam is null)
            return;
        mTitle.Active = mParam.Get<int>("hide_title") <= 0;
        mTitleTxt.Text = mParam.Get<string>("title");
        mInfo.Text = mParam.Get<string>("info");
        mBtnTxt.Text = mParam.Get<string>("btntext") is { Length: > 0 } caption ? caption : LanguageManager.Instance.GetText(OkKey);
    }

    protected override void Closing()
    {
        closed = mParam;
        TouchEventsManager.CheckEventsAfterTutorialEnd();
    }
}

/// <summary>Lets a control or a clip of a dialog hide the object above it.</summary>
public sealed class CommonSmallBg : Component
{
    public void onDestoryBg() => Node.Parent?.Active = false;
}
