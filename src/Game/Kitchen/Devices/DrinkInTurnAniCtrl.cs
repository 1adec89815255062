using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>A bottle that goes from cup to cup, or spouts that pour in place.</summary>
public enum DrinkMachineType { SingleSpr, Machine, Coffee }

/// <summary>Shows and sounds the pouring of a drink machine. It fills nothing: it watches its cups, which refill themselves.</summary>
public sealed class DrinkInTurnAniCtrl : Component
{
    private const float MoveSeconds = 0.2f;

    public DrinkMachineType drinkmachinetype { get; set; }

    public TmProductContainer[] SlotTarget { get; set; } = [];

    /// <summary>The bottle, placed as it is while it pours into the first cup. Spouts are parts of the cups.</summary>
    public Node? AniGo { get; set; }

    /// <summary>The number of the sound that loops while it pours.</summary>
    public int Sound { get; set; }

    public bool IsPouring => sound.IsOn;

    /// <summary>The cup over which the bottle is.</summary>
    public int Cup { get; private set; }

    private readonly WorkSound sound = new();
    private Vector2 overFirstCup;
    private float stay;

    protected override void Created() => overFirstCup = AniGo?.LocalPosition ?? default;

    protected override void Update(float seconds)
    {
        bool anyFills = NextFilling(Cup) is not null;
        sound.Set(Sound, anyFills && !KitchenState.IsHeld);
        AniGo?.Active = anyFills;
        if (!IsPouring || drinkmachinetype != DrinkMachineType.SingleSpr)
            return;

        stay -= seconds;
        if ((stay <= 0 || !SlotTarget[Cup].Working) && NextFilling(Cup + 1) is { } next)
            DrinkMachineDoSth(next);
    }

    protected override void Deactivated() => StopWaterSound();

    public void StopWaterSound() => sound.Set(Sound, false);

    /// <summary>Moves the bottle to a cup, counted from 0, where it stays for that cup's share of the time.</summary>
    public void DrinkMachineDoSth(int count)
    {
        Cup = count;
        stay = (float)SlotTarget[count].GetDeviceWorkTime() / SlotTarget[count].GetDeviceLevel();
        AniGo?.MoveLocalTo(overFirstCup + SlotTarget[count].Node.LocalPosition - SlotTarget[0].Node.LocalPosition, MoveSeconds);
    }

    private int? NextFilling(int from)
    {
        for (int i = 0; i < SlotTarget.Length; i++)
        {
            if (SlotTarget[(from + i) % SlotTarget.Length].Working)
                return (from + i) % SlotTarget.Length;
        }
        return null;
    }
}
