/*
 * Takes a new player's name and ends the tutorial step once one is stored. Start restricts the
 * field and judges an empty text first, so the button has its right colour before anything is
 * typed. Typing and dice both go through OnInputValueChange, which only colours the button;
 * OnEnterNameBtnClick judges again, then saves, logs in if connected, and closes the step.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.UI.Dialogs;

namespace Harborbite.Tutorial.Overlay;

/// <summary>The step in which a new player types a name, or rolls the dice for one.</summary>
public sealed class NameEntry : Component
{
    [Child("InputBGImg/EnterNameInputField")] private readonly TextField input = null!;
    [Child("InputBGImg/Remark")] private readonly Node remark = null!;
    [Child("InputBGImg/EnterBtn")] private readonly Image confirm = null!;
    [Child("InputBGImg/EnterBtn/Text")] private readonly Label caption = null!;

    public void RollName()
    {
        input.Text = CDManager.Table<RandomNameInfoTable>().GetRandomName();
        OnInputValueChange(input.Text);
        input.Focus();
    }

    /// <summary>The grey button still answers, to say what is wrong.</summary>
    public void OnInputValueChange(string value)
    {
        caption.Grey = ModifyNameDialog.ComplaintAbout(value) is null ? 0 : 1;
        confirm.Grey = caption.Grey;
    }

    public void OnEnterNameBtnClick()
    {
        // The name is judged and stored without its outer spaces, so " Ann " becomes "Ann"; typing
        // is judged with them.
        string name = input.Text.Trim();
        if (ModifyNameDialog.ComplaintAbout(name) is { } complaint)
        {
            MessageDig.MakeMessage(remark, complaint);
            input.Focus();
            return;
        }
        if (name == PlayerRuntimeData.PlayerLocalName())
            return;
        PlayerRuntimeData.PlayerLocalName(name, needUp: true);
        // Being offline skips only the login: the name is already stored and the step still ends.
        if (CheckNetwork.Check())
            Global.MsgClient.Login();
        BeginnerGuideManager.ClickWinBtnHandle();
    }

    protected override void Start()
    {
        ModifyNameDialog.RestrictToNames(input, () => MessageDig.MakeMessage(remark, TextIds.NameBadCharacters));
        OnInputValueChange("");
        input.Focus();
    }
}
