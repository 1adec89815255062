using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>
/// The glass doors of the cupcake oven, one before every two trays. A door is shut while a cake bakes behind it, but opens for dough on its
/// way there, and stays open as long as a cake can be taken.
/// </summary>
public sealed class CupCakeOpenAndCloseAni : DeviceHandle
{
    private const int TraysPerDoor = 2;

    public TmProductDBAnimHandle[] Doors { get; set; } = [];

    public TmProductContainer[] Trays { get; set; } = [];

    private bool[] isShut = [];

    /// <summary>For how long each door still stays open for a cake that has just left.</summary>
    private float[] leaving = [];

    protected override void Created()
    {
        base.Created();
        isShut = new bool[Doors.Length];
        leaving = new float[Doors.Length];
        foreach (var (index, tray) in Trays.Index())
            tray.Emptied.Add(() => leaving[index / TraysPerDoor] = KitchenEffects.HopSeconds);
    }

    protected override void Start()
    {
        foreach (var door in Doors)
            door.ShowAndPlay("idle", 1);
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        for (int door = 0; door < Doors.Length; door++)
        {
            leaving[door] -= seconds;
            ChangeCloseSkin(door, IsOpen: leaving[door] > 0 || !BakesOnly(door));
        }
    }

    public bool IsShut(int door) => isShut[door];

    private void ChangeCloseSkin(int door, bool IsOpen)
    {
        if (isShut[door] != IsOpen)
            return;
        isShut[door] = !IsOpen;
        Doors[door].ShowAndPlay(IsOpen ? "open" : "close", 1);
    }

    private bool BakesOnly(int door)
    {
        bool bakes = false;
        for (int i = door * TraysPerDoor; i < (door + 1) * TraysPerDoor; i++)
        {
            if (Trays[i].IsEmpty())
                continue;
            if (!Trays[i].IsWorking() || Trays[i].IngredientGroup!.IsInAir)
                return false;
            bakes = true;
        }
        return bakes;
    }
}
