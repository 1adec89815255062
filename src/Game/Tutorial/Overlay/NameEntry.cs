using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;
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

    private EWordError Verdict => input.Text == "" ? EWordError.EWE_illegal : SpecialWordManager.Instance.Check(input.Text);

    public void RollName()
    {
        input.Text = CDManager.Table<RandomNameInfoTable>().GetRandomName();
        OnInputValueChange(input.Text);
    }

    /// <summary>The grey button still answers, to say what is wrong.</summary>
    public void OnInputValueChange(string value) => confirm.Grey = caption.Grey = Verdict == EWordError.EWE_Success ? 0 : 1;

    public void OnEnterNameBtnClick()
    {
        if (Verdict != EWordError.EWE_Success)
        {
            MessageDig.MakeMessage(remark, Verdict switch
            {
                EWordError.EWE_LengthErr => TextIds.NameTooLong,
                _ => input.Text == "" ? TextIds.NameEmpty : TextIds.NameBadCharacters,
            });
            return;
        }
        if (input.Text == PlayerRuntimeData.PlayerLocalName())
            return;
        PlayerRuntimeData.PlayerLocalName(input.Text, needUp: true);
        if (CheckNetwork.Check())
            Global.MsgClient.Login();
        BeginnerGuideManager.ClickWinBtnHandle();
    }

    protected override void Start()
    {
        OnInputValueChange("");
        input.Focus();
    }
}
