/*
 * Offers the yacht's mini games and explains in a bubble why one cannot be played yet. Fill sets
 * the slot machine's picture and badge from the save. A tap on that machine opens its panel or,
 * like each tap on the dolls, ends in Explain. Both machines share the one bubble, so mShowIdx
 * remembers whose text it holds.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Slots;

/// <summary>The yacht's games: the slot machine, and one of dolls that is still to come.</summary>
public sealed class MiniGameDialog : StandardPanel
{
    private const float contXOffset = 465;

    [Child("BG/Content/machineslot")] private readonly Image mSlotMachineBtn = null!;
    [Child("BG/Content/machineslot/notice")] private readonly Node slotNotice = null!;
    [Child("BG/notice_left")] private readonly LimitItemAni mNotice = null!;
    [Child("BG/notice_left/notice")] private readonly Label noticeTxt = null!;
    private Vector2 mSourcePosi;

    private enum Machine { Slot, Dolls }

    /// <summary>The machine of which the bubble speaks.</summary>
    private Machine mShowIdx;

    /// <summary>
    /// Level progress decides here, whereas the picture in Fill follows the saved unlock flag. With
    /// MiniGameLevel at 9 the bubble names level "9-1".
    /// </summary>
    public void OnSlotMachineClick()
    {
        slotNotice.Active = false;
        // Clears the flag that UnlockMiniGame raises, so the badge stays away when Fill runs
        // again.
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_MiniGameSlotMachine, 0);
        if (PlayerRuntimeData.IsCanUsableMiniGameSlotMachine())
            UIManager.OpenPanel(Common.SlotMachineDialog);
        else
            Explain(Machine.Slot, LanguageManager.Instance.GetText(TextIds.UnlocksAtLevel, $"{SlotMachineSave.MiniGameLevel}-1"));
    }

    public void OnDollMachineClick() => Explain(Machine.Dolls, LanguageManager.Instance.GetText(TextIds.CityComingSoon));

    protected override void Init()
    {
        base.Init();
        // Kept before Explain first moves the bubble, as both positions are reckoned from it.
        mSourcePosi = mNotice.Node.AnchoredPosition;
    }

    protected override void Fill()
    {
        bool isUnlocked = PlayerRuntimeData.IsUnlockedMiniGame(EMiniGameType.EMGT_SlotMachine);
        mNotice.Node.Active = false;
        mSlotMachineBtn.Sprite = Assets.Load<Sprite>($"UI/Icons/MiniGame/{(isUnlocked ? "minigame_sm" : "minigame_lock")}");
        slotNotice.Active = isUnlocked && PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_MiniGameSlotMachine);
    }

    protected override void Closing() => mNotice.Node.Active = false;

    /// <summary>Lets the bubble speak of a machine. A second tap on that takes it away.</summary>
    private void Explain(Machine machine, string text)
    {
        // Has to be read before the next line hides the bubble, or a second tap would never count
        // as one.
        bool wasShown = mNotice.Node.Active && mShowIdx == machine;
        mNotice.Node.Active = false;
        if (wasShown)
            return;
        VoiceManager.PlayTouch();
        mShowIdx = machine;
        // Starts from the stored position, not the current one, so repeated taps on the dolls stay
        // at 465 instead of drifting to 930.
        mNotice.Node.AnchoredPosition = mSourcePosi + (machine == Machine.Dolls ? Vector2.UnitX * contXOffset : Vector2.Zero);
        noticeTxt.Text = text;
        mNotice.ShowBtnAni();
    }
}
