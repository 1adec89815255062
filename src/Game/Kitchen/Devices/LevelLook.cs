using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Devices;

/// <summary>Gives its object's picture or puppet the look of the upgrade level of the device or station that it belongs to.</summary>
public sealed class LevelLook : Component
{
    public Sprite[] Sprites { get; set; } = [];
    public Rig[] Rigs { get; set; } = [];

    protected override void Created()
    {
        int index = (Node.GetAbove<TmDevice>()?.GetItemLevel() ?? 1) - 1;
        if (index < Sprites.Length)
            Node.Require<Image>().Sprite = Sprites[index];
        if (index < Rigs.Length)
            Node.Require<Puppet>().Rig = Rigs[index];
    }
}
