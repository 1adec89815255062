using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.UI.Texts;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht: that of the maps, with the yacht's gold. A city's is shown only while some arrives.</summary>
public sealed class HomePlayerInfo : PlayerInfoPanel
{
    private const float AwayY = 300;
    private const float SlideSeconds = 0.2f;

    [Child("BGImg/GoldsBGImg")] private readonly Node yachtGold = null!;
    [Child("BGImg/CityGlodsBGImg")] private readonly Node cityGold = null!;
    [Child("BGImg/CityGlodsBGImg/GoldsImg")] private readonly Image cityGoldImg = null!;
    [Child("BGImg/CityGlodsBGImg/GoldsTxt")] private readonly Label cityGoldTxt = null!;
    [Child("BGImg/AchieveFlyPoint")] private readonly Node boosters = null!;

    protected override int GoldItem => Reward.YachtGold;

    private static int GoldCity => PlayerRuntimeData.CanSelectWorld();

    /// <summary>Where things fly to: yacht gold, diamonds, tickets, boosters, hearts, and boosters again.</summary>
    public IReadOnlyList<Node?> GetTargetTransform() =>
        [.. new[] { Reward.YachtGold, Reward.Diamonds, Reward.Tickets, 0, Reward.Hearts, 0 }.Select(TargetOf)];

    public override Node? TargetOf(int item) => item == Reward.Gold ? cityGoldImg.Node : base.TargetOf(item);

    /// <summary>The yacht has no menu with a bag.</summary>
    public override Node GetBagObj() => boosters;

    public Node GetHUDCityGlodTrans() => cityGold;

    /// <summary>Shows the yacht gold that has arrived at once, without counting.</summary>
    public void UpdateGoldText() => ItemCounter.Attach(yachtGold.Child<Label>("GoldsTxt"), GoldItem);

    /// <summary>Counts to the gold of the newest city, without what is still on its way.</summary>
    public void UpdateCityGoldText()
    {
        int arriving = Wallet.UnderWay(Reward.Gold)?.CountOf(Reward.Gold) ?? 0;
        cityGoldTxt.Node.GetOrAdd<JumpNumberText>().ChangeTargetWithAnim(
            PlayerRuntimeData.GetGoldsOfCity(GoldCity) - arriving, gold => cityGoldTxt.Text = Common.TransCurrentToMillionString(gold));
    }

    /// <summary>Slides the city's gold in, over the yacht's, or out again.</summary>
    public void ShowTheCityGlodHUD(bool isShown)
    {
        cityGold.Active = true;
        UpdateCityGoldText();
        Tween.StopAll(cityGold);
        float x = yachtGold.AnchoredPosition.X;
        if (isShown)
            cityGold.AnchoredPosition = new Vector2(x, AwayY);
        cityGold.MoveAnchoredTo(new Vector2(x, isShown ? yachtGold.AnchoredPosition.Y : AwayY), SlideSeconds)
            .OnComplete(() => cityGold.Active = isShown);
        yachtGold.FadeTo(isShown ? 0 : 1, SlideSeconds);
    }

    protected override void Init()
    {
        base.Init();
        cityGoldImg.Sprite = ItemIcons.Gold(GoldCity);
    }

    protected override void Activated()
    {
        base.Activated();
        Wallet.Changed.Add(OnCityGoldChanged);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Wallet.Changed.Remove(OnCityGoldChanged);
    }

    private void OnCityGoldChanged(int item)
    {
        if (item == Reward.Gold && cityGold.Active)
            UpdateCityGoldText();
    }
}
