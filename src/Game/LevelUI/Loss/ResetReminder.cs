using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Loss;

/// <summary>What giving up would cost in an event. Each is also the name of its reminder's object.</summary>
public enum ResetRemindType { None, JackPotRemindInfo, GoldenHatRemindInfo, BattlePassRemindInfo, ActivityGameInfo }

/// <summary>Reminds a player who is about to give up of the event progress at stake.</summary>
public sealed class ResetReminder : Component
{
    [Child("Pop")] private readonly Node pop = null!;

    private IStake? stake;
    private bool isShown;

    /// <summary>
    /// Fills one half of a card, what is held now or what would be left. A stage that has no picture keeps the template's.
    /// </summary>
    public static void FillStake(Node half, string picture, string text)
    {
        Image image = half.Child<Image>("Picture");
        image.Sprite = Assets.TryLoad<Sprite>(picture + Common.PngSuffix) ?? image.Sprite;
        half.Child<Label>("Text").Text = text;
    }

    /// <summary>Finds out what is at stake now.</summary>
    public void InitRemindResetInfos()
    {
        IStake? first = FeatureList.Of<IStake>().Where(feature => feature.IsAtStake).MinBy(feature => feature.Rank);
        Prepare(first is { IsWorthAReminder: true } ? first : null);
    }

    public void Prepare(ResetRemindType card) => Prepare(FeatureList.Of<IStake>().FirstOrDefault(feature => feature.Card == card));

    private void Prepare(IStake? reminded)
    {
        stake = reminded;
        Node.Active = false;
        isShown = false;
        stake?.FillCard(pop.Child($"{stake.Card}"));
    }

    /// <summary>Pops the reminder up; false if there is nothing to remind of, or if it shows already.</summary>
    public bool TryShow()
    {
        if (stake is null || isShown)
            return false;
        foreach (Node child in pop.Children)
            child.Active = false;
        isShown = true;
        Node.ShowWithFade(true);
        Run(showRemindBasTrans(stake.Card));
        return true;
    }

    /// <summary>Leads back to the offer; false if the reminder does not show.</summary>
    public bool TryHide()
    {
        bool wasShown = isShown;
        Hide();
        return wasShown;
    }

    public void Hide()
    {
        isShown = false;
        Node.ShowWithFade(false);
    }

    protected override void Created()
    {
        foreach (Node card in pop.Children)
        {
            card.Find<Button>("closebtn")?.Clicked.Set(Node.GetAbove<WinBase>()!.Close);
            card.Find<Button>("BackBtn")?.Clicked.Set(Hide);
        }
    }

    private IEnumerator<Wait> showRemindBasTrans(ResetRemindType card)
    {
        Node part = pop.Child($"{card}");
        part.Active = true;
        part.Scale = Vector2.Zero;
        yield return Wait.For(part.ScaleTo(1, 0.17f).Eased(Ease.OutBack));
    }
}
