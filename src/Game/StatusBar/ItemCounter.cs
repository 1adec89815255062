using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.UI.Texts;

namespace Harborbite.StatusBar;

/// <summary>Keeps a label at what has arrived of one item: it listens to the wallet and counts to every new number.</summary>
public sealed class ItemCounter : Component
{
    private Label label = null!;
    private JumpNumberText number = null!;
    private bool isBehind;

    public int Item { get; private set; }

    /// <summary>The number that the label stands for.</summary>
    public int Shown => number.OldTarget;

    public bool IsCounting => isBehind || Shown != number.CurrentTarget;

    /// <summary>Lets the label show this item from now on.</summary>
    public static void Attach(Label label, int item)
    {
        ItemCounter counter = label.Node.GetOrAdd<ItemCounter>();
        counter.label = label;
        counter.number = label.Node.GetOrAdd<JumpNumberText>();
        counter.Item = item;
        counter.number.ChangeTargetWithAnimTwo(Wallet.Arrived(item), counter.Write);
    }

    protected override void Activated()
    {
        Wallet.Changed.Add(OnWalletChanged);
        isBehind = true;
    }

    protected override void Deactivated() => Wallet.Changed.Remove(OnWalletChanged);

    // Not at once: whoever pays has the rest of the frame to begin a show, for which the counter then waits.
    protected override void AfterUpdate()
    {
        if (!isBehind)
            return;
        isBehind = false;
        number.ChangeTargetWithAnim(Wallet.Arrived(Item), Write);
    }

    private void OnWalletChanged(int item) => isBehind |= item == Item;

    private void Write(int count) => label.Text = Common.TransCurrentToMillionString(count);
}
