using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;

namespace Harborbite.Developer;

/// <summary>Takes the clicks on its rectangle unseen and logs them, to find out where clicks go.</summary>
public sealed class EmptyClicker : Image
{
    protected override void Created()
    {
        base.Created();
        Color = default;
        CatchesTaps = true;
        Node.Add<Button>().Clicked.Add(() => Log.Info("You clicked the magic box"));
    }
}
