using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;

namespace Harborbite.Restaurants.Munich;

/// <summary>Shows how the meat gets flatter with every blow, and on a slip of paper how many were struck.</summary>
public sealed class BlackForestMeatTableCtrl : DeviceHandle
{
    private const float FadeSeconds = 0.3f;

    /// <summary>Half of the way from one place on a slip to the next.</summary>
    private static readonly Vector2 halfPlace = new(16, 0);

    /// <summary>What moves at every blow.</summary>
    public TmProductDBAnimHandle[] Strikers { get; set; } = [];

    /// <summary>Fresh, after the first and the second blow, and flat.</summary>
    public Node[] Meats { get; set; } = [];

    /// <summary>The slips for two and for three blows.</summary>
    public Node[] Tallies { get; set; } = [];

    public Node[] Marks { get; set; } = [];

    private TmProductContainer table = null!;
    private int needed;
    private int shown = -1;

    /// <summary>Before the last blow they are a chore; that one begins the slot's work.</summary>
    private int Struck => table.Working ? needed : needed - 1 - (Node.Get<Chore>()?.TapsLeft ?? 0);

    protected override void Created()
    {
        base.Created();
        table = Node.Require<TmProductContainer>();
        needed = CDManager.Table<MachineInfoTable>().GetDeviceUsableCount(tableId, itemLevel);
        for (int i = 0; i < Tallies.Length; i++)
            Tallies[i].Active = needed == i + 2;
        foreach (var mark in Marks)
            mark.LocalPosition += halfPlace * (Marks.Length - needed);
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        if (Struck != shown)
            ShowBlows(Struck);
    }

    private void ShowBlows(int struck)
    {
        if (struck > Math.Max(shown, 0))
        {
            foreach (var striker in Strikers)
                striker.ShowAndPlay("work", playtimes: 1);
        }
        shown = struck;
        Node meat = Meats[struck == needed ? ^1 : struck];
        Show(Meats, false);
        meat.Active = true;
        table.FoodPicture = meat.Get<Image>();
        if (struck == 0)
        {
            meat.Opacity = 0;
            meat.FadeTo(1, FadeSeconds);
        }
        for (int i = 0; i < Marks.Length; i++)
            Marks[i].Active = i < struck && needed > 1;
    }
}
