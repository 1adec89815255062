using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.LevelUI.Win;

/// <summary>An icon and a number of the win panel, which counts on from wherever it stands.</summary>
public sealed class WinRewardSlot : Component
{
    [Child("Amount/count")] private readonly Label label = null!;
    [Child("Amount/count")] private readonly JumpNumberText counter = null!;

    /// <summary>The coin behind an amount of gold whose own icon shows what it was earned with.</summary>
    [Child("Amount/coin", Optional = true)]
    public Image? Coin { get; private set; }

    /// <summary>What stands before the number.</summary>
    public string Prefix { get; set; } = "";

    [Child("Amount/icon")]
    public Image Icon { get; private set; } = null!;

    public int Shown => counter.OldTarget;

    /// <summary>The number that was asked for last.</summary>
    public int Target => counter.CurrentTarget;

    public void CountTo(int target) => counter.ChangeTargetWithAnim(target, Write);

    public void Show(int count) => counter.ChangeTargetWithAnimTwo(count, Write);

    /// <summary>Shows a number at once, with a jolt if it is a new one.</summary>
    public void Bump(int count)
    {
        if (count != Shown)
            label.Node.ScaleThrough([(1.5f, 0.15f), (1, 0.2f)]);
        Show(count);
    }

    private void Write(int count) => label.Text = $"{Prefix}{count}";
}
