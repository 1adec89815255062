using Harborbite.ConfigureTable;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.LevelUI.Hud;

/// <summary>On the row of running boosters: shows those that wear off, each with the seconds or customers that it has left.</summary>
public sealed class ShortBuffs : Component
{
    private static readonly IReadOnlyList<(EProp Booster, string Icon)> buffs =
        [(EProp.EP_PropAddMoreTip, "DoubleTips"), (EProp.EP_PropAutoServer, "AutoServe"), (EProp.EP_PropOnlyDrink, "OnlyDrinks")];

    private readonly int[] shown = new int[buffs.Count];

    protected override void Update(float seconds)
    {
        for (int i = 0; i < buffs.Count; i++)
        {
            int left = RunningLevel.BoosterLeft((int)buffs[i].Booster);
            if (left == shown[i])
                continue;
            shown[i] = left;
            Show(Node.Child(buffs[i].Icon), left);
        }
    }

    private static void Show(Node icon, int left)
    {
        icon.Active = left > 0;
        Label count = icon.Child<Label>("Left");
        count.Text = $"{left}";
        count.Node.ScaleThrough([(1.3f, 0.1f), (1, 0.2f)]);
    }
}
