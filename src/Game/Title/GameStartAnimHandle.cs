/*
 * Starts the scene chain, its sound and the caption clip together, then waits for one of two ends:
 * the last scene's finish or a skip. Both go through Finish, which reports the outcome to
 * analytics and hands control back to the caller. The pending callback doubles as the running
 * flag, so PlayGameStartAnim must come first; until then a skip does nothing.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Figures;

namespace Harborbite.Title;

/// <summary>The intro of the very first game: a chain of short scenes with captions. Its button or the back key skips it.</summary>
public sealed class GameStartAnimHandle : Component
{
    [Child] private readonly DragonBonesMultiAnimHandle multiAnimHandle = null!;
    [Child] private readonly SoundSource animAudio = null!;
    [Child] private readonly ClipPlayer textAnim = null!;
    [Child("BottomMask/Caption")] private readonly Label animText = null!;
    [Child("RightPanel/DebugBtn")] private readonly Node skipButton = null!;
    [Child("Anim4BG/ChiftPSTop")] private readonly Node confetti = null!;

    private Action? completedCb;
    private int textIdx;

    /// <summary>The captions, in their order.</summary>
    [RefersToText]
    public int[] AnimTextIds { get; set; } = [];

    /// <param name="completed">Runs once, when the intro has ended or is skipped.</param>
    public void PlayGameStartAnim(Action completed)
    {
        completedCb = completed;
        DataAnalysis.StartCartoonStarted();
        multiAnimHandle.SetAnimChangeCallback(UpdateAnim);
        multiAnimHandle.BeginAutoPlayAnim();
        animAudio.PlayIfMusicIsOn();
        textAnim.Play("GameStartTextAnim");
    }

    public void JumpAnim() => Finish(DataAnalysis.StartCartoonSkipped);

    public void SwitchText(int index)
    {
        // An index past the end goes back to the first caption: with 4 captions, 4 gives 0. At
        // least one id must be set, since even the fallback reads the array.
        textIdx = index < AnimTextIds.Length ? index : 0;
        animText.Text = LanguageManager.Instance.GetText(AnimTextIds[textIdx]);
    }

    /// <summary>
    /// The index starts at 0, so a first call shows the second caption unless SwitchText came
    /// before.
    /// </summary>
    public void SwitchNextText() => SwitchText(textIdx + 1);

    public void SetDebugBtnActive() => skipButton.Active = true;

    public void ShowChiftDBAnim() => confetti.Active = true;

    /// <summary>Lets each repeated sound end with its next time.</summary>
    public void StopFireAudio() => Node.AllBelow<SoundPlayTime>(includeHidden: true).ForEach(sound => sound.LoopCheck = false);

    protected override void Update(float seconds)
    {
        if (Input.WasPressed(Key.Back))
            JumpAnim();
    }

    private void UpdateAnim(int finished)
    {
        // Scenes count from 0: of 4, the one numbered 3 ends the intro.
        if (finished + 1 == multiAnimHandle.GetAnimCount())
            Finish(DataAnalysis.StartCartoonCompleted);
    }

    private void Finish(Action record)
    {
        if (completedCb is not { } completed)
            return;
        // Cleared before the calls below, so a further skip or scene end, even one from within
        // them, finds nothing to finish.
        completedCb = null;
        animAudio.Stop(VoiceManager.TrackFadeOutSeconds);
        record();
        completed();
    }
}
