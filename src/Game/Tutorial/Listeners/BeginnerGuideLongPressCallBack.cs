using Harborbite.Core.Sound;
using Harborbite.Engine.Inputs;

namespace Harborbite.Tutorial.Listeners;

/// <summary>Completes the step, and opens its skins, when a piece of the yacht's furniture has been held for a second.</summary>
public sealed class BeginnerGuideLongPressCallBack : WorldListener
{
    private const float HoldSeconds = 1;

    /// <summary>Null without a hold; one that has slid off the target stays void until the next press.</summary>
    private float? holdonTime;

    protected override void Update(float seconds)
    {
        if (Input.WentDown && IsUnderPointer)
            ShowHold(true);
        if (holdonTime is null)
            return;
        if (!Input.IsPressed || !IsUnderPointer)
        {
            ShowHold(false);
            return;
        }
        holdonTime += seconds;
        if (holdonTime >= HoldSeconds)
            OpenSkins();
    }

    private void ShowHold(bool isHeld)
    {
        holdonTime = isHeld ? 0 : null;
        VoiceManager.PlayHomeItemClick(isHeld);
        IHomeLessons.Current.ShowHold(isHeld);
    }

    private void OpenSkins()
    {
        ShowHold(false);
        VoiceManager.PlayReplaceSkin();
        IHomeLessons.Current.OpenSkinsOf(Node);
        BeginnerGuideManager.ClickBtnHandle(Node);
    }
}
