/*
 * Turns the goals and limits of a level into badges on two cards. Show rebuilds both cards, then
 * looks at how many limit badges came out to decide whether the limit card is shown and how wide
 * the goal card may be. Goals and limits both go through AddBadge, which makes a badge from one
 * template and gives its icon the data for the explanation.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Level.DynamicBalancing;
using Harborbite.LevelUI;

namespace Harborbite.City.LevelSelect;

/// <summary>The cards with a level's goals and limits. A click on an icon explains it.</summary>
public sealed class LevelGoalsRow : Component
{
    private const string TargetFolder = "UI/Icons/Target/target_";
    private const string HoldOutIcon = TargetFolder + "time";
    private const string TimerIcon = "UI/Icons/Remain/remain_time";
    private const string BadgeTemplate = Template.Folder + "LevelSelect/RuleBadge";
    private const float CardGap = 16;

    [Child("GoalCard")] private readonly Node goalCard = null!;
    [Child("LimitCard")] private readonly Node limitCard = null!;
    [Child("TargetPanel")] private readonly Node TargetPanel = null!;
    [Child("LimitsPanel")] private readonly Node LimitBgPanel = null!;

    public void Show(LevelInfo level)
    {
        InitGoals(level);
        InitLimits(level);

        // Without limits the goal has the whole row.
        bool hasLimits = LimitBgPanel.Children.Count > 0;
        limitCard.Active = hasLimits;
        // With a row 600 wide and a limit card of 200, the goal gets 600 - 200 - 16 = 384.
        float width = hasLimits ? Node.Size.X - limitCard.Size.X - CardGap : Node.Size.X;
        goalCard.Size = goalCard.Size with { X = width };
        TargetPanel.Size = TargetPanel.Size with { X = width };
    }

    private void InitGoals(LevelInfo level)
    {
        TargetPanel.DestroyChildren();
        // An amount of 0 means that the level has no such goal. The time goal is told from the
        // others by its icon path alone, and only its amount is written as seconds.
        foreach ((string icon, int amount) in GoalsOf(level).Where(goal => goal.Amount != 0))
            AddBadge(TargetPanel, icon, amount, icon == HoldOutIcon ? Seconds(amount) : $"{amount}");
    }

    private void InitLimits(LevelInfo level)
    {
        // Show counts the children of this panel afterwards, so badges of the level shown before
        // must not remain in it.
        LimitBgPanel.DestroyChildren();
        Limits limits = level.limits;
        if (level.HasTime())
        {
            // The seconds come from the controller factory and not straight from limits.timer; the
            // label and the tip get the same number.
            int seconds = LevelControllerFactory.NextClockSeconds(level);
            AddBadge(LimitBgPanel, TimerIcon, seconds, Seconds(seconds));
        }
        // A prohibition has no amount: the empty text hides the label of the badge, and the tip
        // gets 0.
        if (limits.noTrash)
            AddBadge(LimitBgPanel, Prohibition.NoTrash.IconPath, 0, "");
        if (limits.noBurn)
            AddBadge(LimitBgPanel, Prohibition.NoBurning.IconPath, 0, "");
        if (limits.noAwayVistors)
            AddBadge(LimitBgPanel, Prohibition.NoLeaving.IconPath, 0, "");
    }

    private static string Seconds(int amount) => LanguageManager.Instance.GetText(TextIds.Seconds, amount);

    private static IEnumerable<(string Icon, int Amount)> GoalsOf(LevelInfo level)
    {
        Goals goals = level.goals;
        yield return (ItemIcons.GoldFolder + level.cityId, goals.gold);
        yield return (TargetFolder + "good", goals.likes);
        yield return (TargetFolder + "product", goals.dishes);
        yield return (TargetFolder + "combocoin", goals.combo);
        yield return (TargetFolder + "combo1", goals.maxCombo);
        yield return (HoldOutIcon, goals.time);
        // The fruit goal needs an icon for its type as well as an amount; without a path it is
        // left out.
        if (FruitIcons.PathOf(goals.fruitType) is { } fruit)
            yield return (fruit, goals.fruit);
    }

    private static void AddBadge(Node row, string icon, int amount, string text)
    {
        // A badge that can't be made is skipped. If that happens to all the limits, Show hides
        // their card.
        if (Assets.Load<Template>(BadgeTemplate)?.Instantiate(row) is not { } badge)
            return;
        // The last part of the path names the badge and also tells the tip what to explain:
        // "UI/Icons/Target/target_time" becomes "target_time".
        badge.Name = Path.GetFileName(icon);
        badge.Child<Image>("TargetImg").Sprite = Assets.Load<Sprite>(icon);
        badge.Child<Label>("TargetTxt").Text = text;
        badge.Child("TargetTxt").Active = text != "";
        LimitItem tip = badge.Child<LimitItem>("TargetImg");
        tip.Init(badge.Name);
        tip.SetLimitNum = amount;
    }
}
