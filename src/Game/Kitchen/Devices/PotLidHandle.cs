namespace Harborbite.Kitchen.Devices;

/// <summary>Keeps a lid on its slot while that is empty: it plays "open" when food goes in, and "shut" once that has left.</summary>
public sealed class PotLidHandle : DeviceHandle
{
    public TmProductDBAnimHandle Lid { get; set; } = null!;

    private TmProductContainer slot = null!;
    private bool isOpen;

    protected override void Created()
    {
        base.Created();
        slot = Node.Require<TmProductContainer>();
        Lid.Node.Active = true;
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        if (isOpen == slot.IsEmpty())
        {
            isOpen = !isOpen;
            Lid.PlayDrangonAnimation(isOpen ? "open" : "shut", 1);
        }
    }
}
