using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI;

/// <summary>Lets the icon of a goal, limit or prohibition explain itself in a bubble. The icon's name decides the sentence.</summary>
public sealed class LimitItem : Component
{
    [Child] private readonly Button LimitBtn = null!;
    [Child("LimitItem")] private readonly LimitItemAni bubble = null!;
    [Child("LimitItem/LimitTxt")] private readonly Label LimitTxt = null!;

    private string spriteName = "";

    /// <summary>The number that the sentence names.</summary>
    public int SetLimitNum { private get; set; }

    /// <summary>Opens a bubble with this text in place of any other that is open, or closes it if it is the open one.</summary>
    public static void Toggle(LimitItemAni bubble, string? text)
    {
        bool wasShown = bubble.Node.Active;
        Global.CheckLimitItemExist();
        bubble.Node.Active = false;
        if (wasShown)
            return;
        if (text is not null)
            bubble.Node.Child<Label>("LimitTxt").Text = text;
        bubble.ShowBtn();
    }

    public void Init(string str)
    {
        spriteName = str;
        LimitTxt.Text = "";
        LimitBtn.Clicked.Set(ShowPanel);
    }

    private void ShowPanel() => Toggle(bubble, Sentence());

    private string? Sentence()
    {
        LanguageManager texts = LanguageManager.Instance;
        return spriteName switch
        {
            "remain_time" => texts.GetText(TextIds.GoalBeforeTimeIsUp),
            "remain_customer" => texts.GetText(TextIds.CustomersLeft, Node.Find<Label>("RemainTxt")?.Text),
            "target_product" => texts.GetText(TextIds.GoalDishes, SetLimitNum),
            "target_good" => texts.GetText(TextIds.GoalLikes, SetLimitNum),
            "target_time" => texts.GetText(TextIds.GoalSeconds, SetLimitNum),
            "target_combocoin" => texts.GetText(TextIds.GoalComboGold, SetLimitNum),
            "target_combo" or "target_combo1" => texts.GetText(TextIds.GoalFullCombos, SetLimitNum),
            _ when spriteName.StartsWith("target_", StringComparison.Ordinal) => texts.GetText(TextIds.GoalFruit, SetLimitNum),
            _ when int.TryParse(spriteName, out _) => texts.GetText(TextIds.GoalGold, SetLimitNum),
            _ => Prohibition.Named(spriteName) is { } rule ? texts.GetText(rule.TextKey) : null,
        };
    }
}
