using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.Events;

/// <summary>A step on the way of the uninterrupted wins, and the boosters that it lends.</summary>
public sealed class WinStep : Component
{
    private const string Won = "map/level-played";
    private const string StillAhead = "map/level-spot";

    [Child("Disc")] private readonly Image disc = null!;
    [Child("Disc/Number")] private readonly Label number = null!;
    [Child("Gifts")] private readonly Node gifts = null!;
    [Child("Gifts/Row")] private readonly RowLayout row = null!;

    public int Number { get; set; }

    public void Show(int reached)
    {
        disc.Sprite = Assets.Load<Sprite>(Number <= reached ? Won : StillAhead);
        gifts.Active = Number >= reached;
    }

    protected override void Created()
    {
        number.Text = $"{Number}";
        List<int> boosters = [.. LocalActivityManager.LentAt(Number)];
        foreach ((int index, Node picture) in row.Node.Children.Index())
        {
            picture.Active = index < boosters.Count || (Number == LocalActivityManager.LastStep && index == 0);
            if (index < boosters.Count)
                picture.Require<Image>().Sprite = Booster.Icon(boosters[index]);
        }
    }
}
