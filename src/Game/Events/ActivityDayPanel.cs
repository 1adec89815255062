/*
 * Fill reads the player's progress in the day activity from LocalActivityManager and sets it
 * against LastStep, which serves as the bar's maximum, the target in the count and the number in
 * the description. The base class supplies the countdown and closes the panel when the time is up.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.Events;

/// <summary>Counts the levels won on the busy days, and shows what they pay in the end.</summary>
public sealed class ActivityDayPanel : ActivityDescriptionPanel
{
    [Child("BG/Progress")] private readonly ProgressBar bar = null!;
    [Child("BG/Progress/Text")] private readonly Label count = null!;
    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/Prize/Items")] private readonly Node prize = null!;
    [Child("BG/Prize/Check")] private readonly Node check = null!;

    protected override void Fill()
    {
        base.Fill();
        // Progress is read once per Fill; the base's tick each second renews only the time.
        int won = LocalActivityManager.GetProgress(ELocalActType.ELAT_DayAct);
        bar.MaxValue = LocalActivityManager.LastStep;
        bar.Value = won;
        ItemList.Show(prize, LocalActivityManager.BusyDaysPrize);
        check.Active = won == LocalActivityManager.LastStep;
        count.Text = $"{won}/{LocalActivityManager.LastStep}";
        // Both texts receive LastStep as their argument, whichever is chosen.
        description.Text = LanguageManager.Instance.GetText(
            won < LocalActivityManager.LastStep ? TextIds.BusyDaysInvitation : TextIds.BusyDaysDone, LocalActivityManager.LastStep);
    }
}
