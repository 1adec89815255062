/*
 * Draws one day of the growth package: Fill sets the number and amount, and Show sets the marks
 * that change as days pass or are collected.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Offers;

/// <summary>One day of the growth package.</summary>
public sealed class GrowthDay : Component
{
    private const float MissedAlpha = 0.35f;

    [Child("NameTxt")] private readonly Label nameText = null!;
    [Child("Icon")] private readonly Image icon = null!;
    [Child("CountTxt")] private readonly Label count = null!;
    [Child("Check")] private readonly Node check = null!;
    [Child("Today")] private readonly Node today = null!;

    public void Fill(int number, int amount)
    {
        nameText.Text = LanguageManager.Instance.GetText(TextIds.DayNumber, number);
        count.Text = $"{amount}";
    }

    /// <summary>
    /// The flags are independent, so today can also be received. Both icon values are set on each
    /// call, so that a day no longer missed loses its grey.
    /// </summary>
    public void Show(bool isReceived, bool isToday, bool isMissed)
    {
        check.Active = isReceived;
        today.Active = isToday;
        icon.Grey = isMissed ? 1 : 0;
        icon.Alpha = isMissed ? MissedAlpha : 1;
    }
}
