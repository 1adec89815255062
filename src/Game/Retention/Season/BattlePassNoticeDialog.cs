/*
 * Announces the coming season with a banner, a title and a text that depend on its type, and
 * counts down to its start. Fill does it all once, apart from the countdown.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Retention.Season;

/// <summary>Announces a season that is about to begin.</summary>
public sealed class BattlePassNoticeDialog : StandardPanel
{
    [Child("BG/TitleImg/TitleTxt")] private readonly Label titleText = null!;
    [Child("BG/DescriptionTxt")] private readonly Label desText = null!;
    [Child("BG/TimeImg/Text")] private readonly Label TimeTxt = null!;
    [Child("BG/Banner1")] private readonly Node treasures = null!;
    [Child("BG/Banner2")] private readonly Node winter = null!;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    protected override void Fill()
    {
        // Only the Christmas type gets the winter dress; every other type falls back to the
        // treasure one.
        bool isWinter = Season.GetActivityType() == (int)BattlePassActivity.ActivityType.Christmas;
        treasures.Active = !isWinter;
        winter.Active = isWinter;
        titleText.Text = LanguageManager.Instance.GetText(isWinter ? TextIds.WinterSeason : TextIds.TreasureSeason);
        desText.Text = LanguageManager.Instance.GetText(isWinter ? TextIds.WinterSeasonNotice : TextIds.TreasureSeasonNotice);
        // Runs on SecondsToStart, not on the time left until the end.
        EverySecond(() => TimeTxt.Text = Common.GetActivityRemainTimeTxt(Season.SecondsToStart));
    }
}
