using System.Text.RegularExpressions;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Profile;

/// <summary>Lets the player type a name.</summary>
public sealed partial class ModifyNameDialog : StandardDialog
{
    public const int Empty_RemindTxtKey = TextIds.NameEmpty;
    public const int TooLong_RemindTxtKey = TextIds.NameTooLong;
    public const int Character_RemindTxtKey = TextIds.NameBadCharacters;
    public const int BadWord_RemindTxtKey = TextIds.NameUnfriendly;

    private const float PopSeconds = 0.2f;

    [Child("BG/EnterNameInputField")] private readonly TextField mNameField = null!;
    [Child("BG/EnterBtn")] private readonly Image EnterBtnImg = null!;
    [Child("BG/EnterBtn/Text")] private readonly BtnTxtAddShadowOutline enterCaption = null!;
    [Child("BG/BadWordPop")] private readonly Node BadWordPop = null!;
    [Child("BG/BadWordPop/Text")] private readonly Label PopRemindTxt = null!;
    [Child("HideBtn")] private readonly Node HideBtn = null!;

    private bool wasFocused;

    /// <summary>Admits letters, digits, and white space that neither begins the name nor follows other white space.</summary>
    public static char MyValidate(string input, int charIndex, char addedChar)
    {
        bool followsWord = input.Length > 0 && !char.IsWhiteSpace(input[^1]);
        bool isAdmitted = char.IsLetterOrDigit(addedChar) || (char.IsWhiteSpace(addedChar) && followsWord);
        return isAdmitted ? addedChar : '\0';
    }

    /// <summary>Filters what is typed into a field for names, and tells of every sign that a name cannot have.</summary>
    public static void RestrictToNames(TextField field, Action refused) => field.Validator = (input, charIndex, addedChar) =>
    {
        char accepted = MyValidate(input, charIndex, addedChar);
        if (accepted == '\0' && !char.IsWhiteSpace(addedChar))
            refused();
        return accepted;
    };

    /// <summary>The key of the text that says what is wrong with the name; null if nothing is.</summary>
    public static int? ComplaintAbout(string? name)
    {
        if (string.IsNullOrWhiteSpace(name))
            return Empty_RemindTxtKey;
        return SpecialWordManager.Instance.Check(name) switch
        {
            EWordError.EWE_LengthErr => TooLong_RemindTxtKey,
            EWordError.EWE_Shielding => BadWord_RemindTxtKey,
            EWordError.EWE_illegal => Character_RemindTxtKey,
            _ => PunctuationRun().IsMatch(name) ? Character_RemindTxtKey : null,
        };
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        mNameField.Focus();
    }

    public void EnterbtnOnClick()
    {
        if (!CheckPlayerModifyName())
        {
            // The name of before, shown in the empty field, would contradict the remark.
            mNameField.Placeholder!.Text = LanguageManager.Instance.GetText(TextIds.EnterYourName);
            BadWordPop.Scale = Vector2.Zero;
            ShowRemindPop(true);
            RefocusNameField();
            return;
        }

        PlayerRuntimeData.PlayerLocalName(mNameField.Text.Trim(), needUp: true);
        CloseAfter(Given<Args>()?.Stored);
    }

    public void ShowRemindPop(bool isShown)
    {
        Tween.StopAll(BadWordPop);
        BadWordPop.ScaleTo(isShown ? 1 : 0, PopSeconds);
        HideBtn.Active = isShown;
        if (!isShown)
            RefocusNameField();
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        RestrictToNames(mNameField, () => After(0, ShowCharacterRemark));
        mNameField.Changed.Add(OnInputValueChange);
        mNameField.Changed.Add(_ => ShowRemindPop(false));
        mNameField.EditEnded.Add(OnInputValueChange);
        mNameField.Entered.Add(EnterbtnOnClick);
    }

    protected override void Fill()
    {
        string name = PlayerRuntimeData.PlayerLocalName();
        mNameField.Placeholder!.Text =
            name == ProfileSave.PlaceholderName ? LanguageManager.Instance.GetText(TextIds.EnterYourName) : name;
        BadWordPop.Scale = Vector2.Zero;
        HideBtn.Active = false;
        ChangeMaterialStatus(false);
    }

    /// <summary>A click into the field begins the name anew.</summary>
    protected override void Update(float seconds)
    {
        if (mNameField.IsFocused && !wasFocused)
        {
            mNameField.Text = "";
            ChangeMaterialStatus(false);
        }
        wasFocused = mNameField.IsFocused;
    }

    [GeneratedRegex("[?!,.;:-]{4}")]
    private static partial Regex PunctuationRun();

    private void OnInputValueChange(string value) => ChangeMaterialStatus(CheckPlayerModifyName());

    private bool CheckPlayerModifyName()
    {
        int? complaint = ComplaintAbout(mNameField.Text);
        if (complaint is { } key)
            PopRemindTxt.Text = LanguageManager.Instance.GetText(key);
        return complaint is null;
    }

    /// <summary>A sign was not taken into the name. The remark goes with the next one that is.</summary>
    private void ShowCharacterRemark()
    {
        PopRemindTxt.Text = LanguageManager.Instance.GetText(Character_RemindTxtKey);
        ShowRemindPop(true);
        HideBtn.Active = false;
    }

    /// <summary>Returns to the field without clearing it, as a click into it would.</summary>
    private void RefocusNameField()
    {
        mNameField.Focus();
        wasFocused = mNameField.IsFocused;
    }

    /// <summary>Only the look: a grey button still answers, with the reason.</summary>
    private void ChangeMaterialStatus(bool isEnable)
    {
        Common.setImgGray(EnterBtnImg, !isEnable);
        enterCaption.SetNewBtnColor(isEnable ? BtnColorType.Green : BtnColorType.Grey);
    }

    /// <param name="Stored">Runs when a name has been stored. A panel that it opens comes before those that wait.</param>
    public sealed record Args(Action Stored) : PanelArgs(Common.ModifyNameDialog);
}
