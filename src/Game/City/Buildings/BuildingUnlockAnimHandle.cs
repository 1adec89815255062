/*
 * Drives the clips, fades, dust and fireworks of the opening through one animator, whose integer
 * parameter picks the state. CityBuilding loads it, puts it into a ready state and fades it in,
 * then calls for the waiting state and the fireworks when the player cuts the ribbon. Its node
 * hides itself when the fireworks stop, but only if StopBuildingUnlockAnim was called before that.
 * A second component passes clicks on the scissors to the building.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using static Harborbite.City.Buildings.CityBuilding;

namespace Harborbite.City.Buildings;

/// <summary>The scissors, the ribbon and the fireworks before a building that can be opened.</summary>
public sealed class BuildingUnlockAnimHandle : Component
{
    [Child]
    private readonly ClipPlayer animator = null!;

    [Child("Fireworks")]
    private readonly Node fireworks = null!;

    [Child("QusetBG")]
    private readonly Node scissors = null!;

    [Child("Ribbon")]
    private readonly Node ribbon = null!;

    private bool animFinished;

    /// <summary>
    /// The animator receives these as numbers, LandmarkWaiting as 2 for instance, so a new or moved
    /// entry changes what the later ones trigger.
    /// </summary>
    private enum State
    {
        Start,
        LandmarkReady,
        LandmarkWaiting,
        RestaurantReady,
        RestaurantOpening,
    }

    public BuildingType buildingType { get; set; }

    protected override void Destroyed()
    {
        // VoiceManager plays the sound, not this node, so it has to be stopped when the node goes
        // in mid-salvo.
        if (fireworks.Active)
            VoiceManager.PlayFireworksSound(false);
    }

    public void PlayBuildingCanUnlockAnim(BuildingType buType)
    {
        if (buType != BuildingType.None)
            Enter(buType == BuildingType.BT_Restaurant ? State.RestaurantReady : State.LandmarkReady);
    }

    public void PlayBuildingWaitUnlockAnim(BuildingType buType)
    {
        if (buType == BuildingType.None)
            animator.Rebind();
        else
            Enter(buType == BuildingType.BT_Restaurant ? State.RestaurantOpening : State.LandmarkWaiting);
    }

    /// <summary>
    /// Both start invisible. With delays of 1 and 2.5 seconds the ribbon is full after 3 seconds
    /// and the scissors after 3.5.
    /// </summary>
    public void FadeIn(float ribbonDelay, float scissorsDelay)
    {
        ribbon.Opacity = 0;
        scissors.Opacity = 0;
        ribbon.FadeTo(1, 2).Delayed(ribbonDelay);
        scissors.FadeTo(1, 1).Delayed(scissorsDelay);
    }

    /// <summary>Shows at once what fades in.</summary>
    public void EndFadeIn()
    {
        Tween.StopAll(ribbon, complete: true);
        Tween.StopAll(scissors, complete: true);
    }

    public void PlayDustAnim() => Node.Child("RestaurantUnlockPS/zha").Active = true;

    public void PlayFireworks(float duration)
    {
        Tween.StopAll(ribbon, complete: true);
        // A landmark's animator leaves its waiting state here; a restaurant's stays in the opening
        // state.
        if (buildingType == BuildingType.BT_Building)
        {
            Enter(State.Start);
            animator.Play("Idle");
        }

        fireworks.Active = true;
        VoiceManager.PlayFireworksSound();
        After(duration, StopFireworks);
    }

    public void StopFireworks()
    {
        VoiceManager.PlayFireworksSound(false);
        fireworks.Active = false;
        // Still visible if the building has not been marked open by now.
        Node.Active = !animFinished;
    }

    /// <summary>The building is open: this goes with the last of the fireworks.</summary>
    public void StopBuildingUnlockAnim() => animFinished = true;

    /// <summary>
    /// The parameter's name is taken from the enum's, so renaming BuildingType would address
    /// another parameter.
    /// </summary>
    private void Enter(State state) => animator.SetInteger(nameof(BuildingType), (int)state);
}

/// <summary>Lets the scissors open the building that they stand before.</summary>
public sealed class BuildingUnlockAniScissorBtnAdd : Component
{
    [Child("QusetBG/Quset")]
    private readonly Button scissorBtn = null!;

    /// <summary>
    /// The scissors hang below the building's picture, so the search upwards finds their building.
    /// Without one the click does nothing.
    /// </summary>
    protected override void Created() => scissorBtn.Clicked.Add(() => Node.GetAbove<CityBuilding>()?.UnlockClick());
}
