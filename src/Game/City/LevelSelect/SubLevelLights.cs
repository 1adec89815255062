/*
 * Draws a level's progress from its current sub-level and flashes, one after another, the lights
 * that still hold a prize. Show redraws the lights and collects the prized ones in a list, from
 * which ActiveAni schedules their clips. Activation schedules them again without redrawing, so
 * before the first Show there is nothing to flash.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.LevelSelect;

/// <summary>The three stars of a main level, with the key and the ticket that are still to be won on them.</summary>
public sealed class SubLevelLights : Component
{
    private const string WonStar = "Assets/Textures/UI/LevelSelect/star1";
    private const string OpenStar = "Assets/Textures/UI/LevelSelect/star2";
    private const string KeyIcon = "UI/Icons/Common/key";
    private const string TicketIcon = "UI/Icons/Common/ticket";
    private const float FirstFlash = 1.5f;
    private const float FlashGap = 0.5f;

    [Child("progressbg")] private readonly ProgressBar progress = null!;
    private readonly List<ClipPlayer> rewarded = [];

    public void Show(LevelInfo level)
    {
        rewarded.Clear();
        // Measured in steps between stars: with three sub-levels, subLvl 2 gives 1 / 2 = 0.5 and
        // subLvl 3 fills the bar.
        progress.Value = (level.subLvl - 1f) / (LevelTable.SubLevelCount - 1);
        for (int subLevel = 1; subLevel <= LevelTable.SubLevelCount; subLevel++)
        {
            Node light = Node.Child($"LevelLight_{subLevel}");
            bool isWon = subLevel < level.subLvl;
            string? prize = isWon ? null : PrizeOf(level, subLevel);
            light.Require<Image>().Sprite = Assets.Load<Sprite>(isWon ? WonStar : OpenStar);
            light.Child("Current").Active = subLevel == level.subLvl;
            light.Child("keyTicket").Active = prize is not null;
            light.Child("TkLight").Active = prize is not null;
            if (prize is null)
                continue;
            light.Child<Image>("keyTicket").Sprite = Assets.Load<Sprite>(prize);
            rewarded.Add(light.Require<ClipPlayer>());
        }
        ActiveAni();
    }

    protected override void Activated() => ActiveAni();

    /// <summary>
    /// A reward with both shows the key, as that case is tested first; a null reward matches
    /// neither pattern and gives null.
    /// </summary>
    private static string? PrizeOf(LevelInfo level, int subLevel) =>
        CDManager.Table<LevelInfoTable>().GetLevelReward(level.cityId, level.lvl, subLevel) switch
        {
            { goldCard: > 0 } => KeyIcon,
            { star: > 0 } => TicketIcon,
            _ => null,
        };

    private void ActiveAni()
    {
        // Show and Activated both lead here, so delays still pending are dropped first, or a light
        // would play twice.
        Tween.StopAll(this);
        // The index counts prized lights, not sub-levels: if only 2 and 3 have prizes, they play
        // after 1.5 and 2 seconds.
        foreach ((int index, ClipPlayer light) in rewarded.Index())
            Tween.After(FirstFlash + index * FlashGap, () => light.Play(), this);
    }
}
