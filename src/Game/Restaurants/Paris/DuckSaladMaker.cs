using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Paris;

/// <summary>The servers of the salad bowl: they beckon while a salad waits to be tossed, and then toss it.</summary>
public sealed class DuckSaladMaker : DeviceHandle
{
    private const string Rest = "rest";

    public TmProductDBAnimHandle AnimHandle { get; set; } = null!;

    private TmProductContainer bowl = null!;
    private string shown = Rest;

    protected override void Created()
    {
        base.Created();
        bowl = Node.Require<TmProductContainer>();
    }

    protected override void Update(float seconds)
    {
        string clip = CurrentClip();
        if (clip == shown)
            return;
        shown = clip;
        AnimHandle.PlayDrangonAnimation(clip, playtimes: 0);
    }

    private string CurrentClip()
    {
        if (bowl.IsEmpty())
            return Rest;
        return bowl.Working ? "work" : "idle";
    }
}
