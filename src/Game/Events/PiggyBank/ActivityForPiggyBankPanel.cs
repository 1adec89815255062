/*
 * Sells the bank's content in steps that depend on their order. Fill shows the stock and keeps the
 * button locked until the store has delivered a price. Buy then notes the current stock as ordered
 * before it calls the store, and OnBought either fills the panel again or takes the payment from
 * the bank and shows the break. The store's answers can arrive after the panel has gone, so they
 * reach it only through Alive.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Messages;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.Events.PiggyBank;

/// <summary>Shows the piggy bank and how full it is, and sells its content. The pig breaks once that is paid.</summary>
public sealed class ActivityForPiggyBankPanel : StandardPanel
{
    private const float BreakSeconds = 1.1f;

    [Child("BG/Pig")] private readonly Puppet pig = null!;
    [Child("BG/Stock/Text")] private readonly Label stockText = null!;
    [Child("BG/Progress")] private readonly ProgressBar bar = null!;
    [Child("BG/Marks")] private readonly Node marks = null!;
    [Child("BG/StatusText")] private readonly Label statusText = null!;
    [Child("BG/ExplainText")] private readonly Label explainText = null!;
    [Child("BG/BuyBtn")] private readonly Button buy = null!;
    [Child("BG/BuyBtn/Text")] private readonly Label buyText = null!;

    private static ActivityForPiggyBankManager Bank => ActivityForPiggyBankManager.Instance;

    public void Buy()
    {
        // The tier must start above zero, which rules out a bank too empty to open; only then is
        // the connection checked.
        if (Bank.GetPiggyBankProduct(Bank.Stock) is not { min: > 0 } product || Common.OpenCommNetErrorDialog())
            return;
        // Stays locked until the store answers, so that a second click cannot order again.
        buy.Interactable = false;
        // Must come before the purchase: Break pays the amount noted here, even if the stock
        // changes in the meantime.
        PlayerRuntimeData.OrderPiggyBank(product.name);
        string name = LanguageManager.Instance.GetText(TextIds.PiggyBank);
        PurchaseManager.OnPurchaseClicked(product.name, OnBought, banDialog: true, itemImage: null, name, giftImage: null);
    }

    protected override void Fill()
    {
        int stock = Bank.Stock;
        if (Bank.GetPiggyBankProduct(stock) is not { } product)
            return;
        // Index 1 is the lowest stock at which the bank can be bought; parsing demands at least
        // two tiers, so it exists.
        IReadOnlyList<int> limits = Bank.GetPiggyBankLimits();
        ShowStock(stock, limits);

        LanguageManager texts = LanguageManager.Instance;
        statusText.Text = Bank.GetPiggyBankIsFull()
            ? Stressed(texts.GetText(TextIds.PiggyBankFull))
            : texts.GetText(product.textId, limits[1]);
        explainText.Text = texts.GetText(TextIds.PiggyBankRules, Bank.GetPiggyBankRate(), limits[1], Bank.GetPiggyBankMax());
        buy.Interactable = false;
        buyText.Text = texts.GetText(TextIds.OpenPiggyBank);
        // The first tier has no price to ask for, so its button remains locked.
        if (product.min > 0)
            PurchaseManager.AddProductInitializePurchase(product.name, () => this.Alive()?.ShowPrice(product));
    }

    private void ShowStock(int stock, IReadOnlyList<int> limits)
    {
        pig.Play(Bank.PoseOf(stock));
        stockText.Text = $"{stock}/{Bank.GetPiggyBankMax()}";
        bar.MaxValue = Bank.GetPiggyBankMax();
        bar.Value = stock;
        // The first limit gets no mark. On a strip 600 wide with room for 800, a limit of 200
        // stands at X 150. Zip ends with the shorter side, so surplus marks stay where they are.
        foreach ((Node mark, int limit) in marks.Children.Zip(limits.Skip(1)))
        {
            mark.AnchoredPosition = mark.AnchoredPosition with { X = marks.Size.X * limit / Bank.GetPiggyBankMax() };
            mark.Child<Label>("Text").Text = $"{limit}";
        }
    }

    /// <summary>English says in two words that it is full, and raises its voice at the second.</summary>
    private static string Stressed(string full) =>
        LanguageManager.Instance.CurrentLanguage == LanguageType.English && full.Split(' ') is [var first, var second]
            ? $"<size=32>{first}</size>  <size=42>{second}</size>"
            : full;

    private void ShowPrice(PiggyBankProduct product)
    {
        PurchaseManager.GetProductPriceAndText(product.name, out string? text, out _);
        buyText.Text = $"{LanguageManager.Instance.GetText(TextIds.OpenPiggyBank)}   {text}";
        // Without a price text the button stays locked.
        buy.Interactable = text is not null;
    }

    /// <summary>
    /// On success info is the product to break open, on failure the store's message, by which a
    /// cancelled purchase is told apart.
    /// </summary>
    private void OnBought(bool isSuccess, string info, int giftID)
    {
        if (!isSuccess)
        {
            Common.OpenCommPurchaseDialog(isSuccess: false, isCancelled: info == IStore.Cancelled.Message);
            // Asks for the price again, which also unlocks the button that Buy locked.
            this.Alive()?.Fill();
            return;
        }

        // All is paid and saved by now; the pig only shows it.
        Payment paid = Bank.Break(info);
        pig.Play("break", playTimes: 1);
        VoiceManager.PlayJumpBoxSound();
        // Runs on the global object, so the rewards appear even if the panel is closed before the
        // pig has finished breaking.
        Routine breaking = Global.Instance.After(BreakSeconds, () =>
        {
            this.Alive()?.Close();
            new RewardsPanel.Show().Begin(paid);
            MessageManager.Instance.DispatchMessage(RewardsPanel.MessageType, RewardsPanel.ColorBeltMessage);
            EventButtons.Panel?.RefreshInfo();
        });
        // The payment is held until the routine above has ended, and so past the start of the
        // rewards panel.
        paid.HoldWhile(() => !breaking.IsDone);
    }
}
