using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;

namespace Harborbite.Tutorial.Listeners;

/// <summary>Completes the step on a click on a button or toggle, after the control's own action.</summary>
public sealed class BeginnerGuideControlCallBack : Component, IClickHandler
{
    void IClickHandler.PointerClicked(PointerEvent pointer) => BeginnerGuideManager.ClickBtnHandle(Node);
}

/// <summary>Completes the step when a slider is at its end. One that has no way to go only needs to be touched.</summary>
public sealed class BeginnerGuideDragSliderCallBack : Component
{
    private Slider slider = null!;
    private bool isReleased;

    protected override void Created()
    {
        slider = Node.Require<Slider>();
        slider.Released.Add(NoteRelease);
    }

    protected override void Update(float seconds)
    {
        if (slider.Value >= slider.MaxValue && (slider.MaxValue > 0 || isReleased))
            BeginnerGuideManager.ClickBtnHandle(Node);
    }

    protected override void Destroyed() => slider.Released.Remove(NoteRelease);

    private void NoteRelease() => isReleased = true;
}
