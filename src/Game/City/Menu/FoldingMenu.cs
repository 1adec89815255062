/*
 * Unfolds and folds a group of buttons by scaling it between 0 and 1, with the images and the mask
 * button switched to match. A click toggles the group, while TryClose folds it for other callers
 * and for the timer that an opening starts; both go through SetOpen, the one place where
 * IsFlexible changes.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial;

namespace Harborbite.City.Menu;

/// <summary>The group of buttons that unfolds from the corner of the side menu, and folds away by itself.</summary>
public sealed class FoldingMenu : Component
{
    private const float contMenuOpenMaxTime = 60;
    private const float FoldSeconds = 0.2f;

    [Child("RightPanel/Flexible")] private readonly Node Flexible = null!;
    [Child("RightPanel/FlexibleBtn/OpenImg")] private readonly Node FlexibleOpenImg = null!;
    [Child("RightPanel/FlexibleBtn/CloseImg")] private readonly Node FlexibleCloseImg = null!;
    [Child("mediate_mask_btn")] private readonly Node mMediateMaskBtn = null!;
    private Routine? timer;

    /// <summary>The group is open.</summary>
    public bool IsFlexible { get; private set; }

    private bool FlexAnimPlaying => Tween.IsRunning(Flexible);

    /// <summary>
    /// A click is dropped while the group is still scaling, and cannot fold an open group during a
    /// tutorial. TryClose checks neither.
    /// </summary>
    public void OnFlexibleBtnClick()
    {
        if (FlexAnimPlaying || (IsFlexible && BeginnerGuideManager.IsTutorialOpening))
            return;
        VoiceManager.PlayOpenMenu();
        SetOpen(!IsFlexible);
    }

    /// <summary>Returns false if it is closed already.</summary>
    public bool TryClose()
    {
        if (!IsFlexible)
            return false;
        SetOpen(false);
        return true;
    }

    private void SetOpen(bool open)
    {
        mMediateMaskBtn.Active = open;
        FlexibleCloseImg.Active = open;
        IsFlexible = open;
        FlexibleOpenImg.Active = !open;
        foreach (Node button in Flexible.Children)
            button.Find("Tip")?.Active = false;
        // Stopping the old timer first means that a group folded early and opened again gets its
        // full 60 seconds.
        timer?.Stop();
        timer = open ? After(contMenuOpenMaxTime, () => TryClose()) : null;
        Tween.StopAll(Flexible);
        Flexible.ScaleTo(open ? 1 : 0, FoldSeconds);
    }
}
