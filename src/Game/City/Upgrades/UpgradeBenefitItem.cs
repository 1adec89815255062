/*
 * Fills one row of the upgrade dialog from a benefit, an id and two numbers. FillInfo chooses
 * between two alternative parts of the row, one with the present and the next number and one with
 * a single number, then gets the unit, name and icon from AmountOf, NameOf and IconOf. The
 * hammer's id overrides the benefit for name and icon, but not for the unit. IconOf and AmountOf
 * use no state of the row, so they can be called without one.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.City.Upgrades;

/// <summary>One line of the upgrade dialog: a number as it is now and as it will be, or once if it stays.</summary>
public sealed class UpgradeBenefitItem : Component
{
    /// <summary>The device that is a hammer, whatever its numbers mean elsewhere.</summary>
    public const int HammerID = 2002801;

    private const string FilePath = "UI/Icons/UpgradeIcon/";
    private const string CookTimeSpritePath = "remain_time";
    private const string UseableCountSpritePath = "remain";
    private const string BurnTimeSpritePath = "burnTime";
    private const string HammerSpritePath = "remain_Hammer";

    /// <summary>In the order of <see cref="EBenefit"/>.</summary>
    private static readonly IReadOnlyList<int> names =
        [TextIds.CookingTime, TextIds.Portions, TextIds.TimeUntilItBurns, TextIds.SellingPrice];

    [Child("Icon")] private readonly Image icon = null!;
    [Child("NameTxt")] private readonly UIText nameTxt = null!;
    [Child("Upgrade")] private readonly Node upgradePart = null!;
    [Child("Upgrade/NowMsgTxt")] private readonly Label nowTxt = null!;
    [Child("Upgrade/NextMsgTxt")] private readonly Label nextTxt = null!;
    [Child("Max")] private readonly Node maxPart = null!;
    [Child("Max/MaxMsgTxt")] private readonly Label maxTxt = null!;

    /// <summary>
    /// The values serve as indexes into names, so both orders must stay alike. EB_None lies behind
    /// the last name, which is why FillInfo asks for no name then.
    /// </summary>
    public enum EBenefit { EB_CookTime, EB_UseableCount, EB_BurnTime, EB_GoldNum, EB_None }

    public static Sprite? IconOf(int upgradeID, EBenefit benefit)
    {
        // Checked before the benefit, so the hammer gets its own icon even for EB_None.
        if (upgradeID == HammerID)
            return Assets.Load<Sprite>(FilePath + HammerSpritePath);
        return benefit switch
        {
            EBenefit.EB_CookTime => Assets.Load<Sprite>(FilePath + CookTimeSpritePath),
            EBenefit.EB_UseableCount => Assets.Load<Sprite>(FilePath + UseableCountSpritePath),
            EBenefit.EB_BurnTime => Assets.Load<Sprite>(FilePath + BurnTimeSpritePath),
            EBenefit.EB_GoldNum => ItemIcons.Gold(),
            _ => null,
        };
    }

    /// <summary>
    /// Times go through a translated text that adds the unit; counts and gold are shown as bare
    /// numbers.
    /// </summary>
    public static string AmountOf(EBenefit benefit, int value) => benefit is EBenefit.EB_CookTime or EBenefit.EB_BurnTime
        ? LanguageManager.Instance.GetText(TextIds.Seconds, value)
        : $"{value}";

    public void FillInfo(int upgredeID, EBenefit benefit, bool isMax, int nowMsg, int nextMsg)
    {
        // At the maximum, or if the numbers are equal, there is no step to show and the single
        // number appears.
        bool changes = !isMax && nowMsg != nextMsg;
        upgradePart.Active = changes;
        maxPart.Active = !changes;
        string amount = AmountOf(benefit, nowMsg);
        nowTxt.Text = amount;
        maxTxt.Text = amount;
        nextTxt.Text = AmountOf(benefit, nextMsg);
        nameTxt.Node.Active = benefit != EBenefit.EB_None;
        // At the maximum the comparison is turned round: 12 now against 10 counts as growing
        // there, as 10 now against 12 does below it. Equal numbers never count as growing.
        bool isGrowing = isMax ? nowMsg > nextMsg : nowMsg < nextMsg;
        if (benefit != EBenefit.EB_None)
            nameTxt.ChangeKey(NameOf(upgredeID, benefit, isGrowing));
        icon.Sprite = IconOf(upgredeID, benefit);
        // Without a sprite the image is switched off, as for EB_None on anything but the hammer.
        icon.Enabled = icon.Sprite is not null;
    }

    private static int NameOf(int upgradeID, EBenefit benefit, bool isGrowing)
    {
        if (upgradeID == HammerID)
            return TextIds.HammerBlows;

        // Nothing is upgraded to cook more slowly: such a time is that of a fire.
        if (benefit == EBenefit.EB_CookTime && isGrowing)
            return TextIds.HowLongItLasts;
        return names[(int)benefit];
    }
}
