using Harborbite.City.Bubbles;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Levels;

/// <summary>The bubble at a level that introduces a booster. Once the level is open, a click gives the first few of them.</summary>
public sealed class BoosterGift : Component
{
    private const string TemplatePath = "Assets/Prefabs/LevelSelect/SelBtnProp.prefab";
    private const float LandingSeconds = 1.2f;

    [Child("PropBubble")]
    private readonly Node bubble = null!;

    [Child("PropBubble/PropImg")]
    private readonly Image picture = null!;

    [Child("PropBtn")]
    private readonly Button button = null!;

    [Child] private readonly KeepsClearOfButtons fader = null!;

    private LevelBtn levelBtn = null!;
    private BoosterInfo booster = null!;
    private int city;

    /// <summary>What it takes up on the map, until it is taken.</summary>
    public Rect? Outline => button.Node.Active ? fader.Outline : null;

    /// <summary>The booster that a level introduces, unless the player has taken it.</summary>
    public static BoosterInfo? WaitingAt(int city, int level)
    {
        if (level < 2 || PlayerRuntimeData.HasGivenProp(city, level))
            return null;
        int levelId = CDManager.Table<LevelInfoTable>().GetLevelID(city, level, 1);
        return CDManager.Table<BoosterInfoTable>().GetItemFromUnlockLevel(levelId);
    }

    /// <summary>Gives the booster that a level introduces, once; null if there is none, or the player has it.</summary>
    public static Payment? Give(int city, int level, IRewardShow? show = null)
    {
        if (WaitingAt(city, level) is not { } booster)
            return null;
        PlayerRuntimeData.NoteGivenProp(city, level);
        return Wallet.Pay([new(booster.id, booster.defaultCount)], show);
    }

    public static BoosterGift? CheckPropBubble(LevelBtn levelBtn, int city)
    {
        if (WaitingAt(city, levelBtn.Level) is not { } booster)
            return null;
        if (Assets.Load<Template>(TemplatePath)?.Instantiate(levelBtn.Node).Get<BoosterGift>() is not { } gift)
            return null;
        gift.levelBtn = levelBtn;
        gift.booster = booster;
        gift.city = city;
        gift.picture.Sprite = Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_{booster.id}");
        gift.Node.Child<Label>("Hint/Text").Text = LanguageManager.Instance.GetText(TextIds.UnlocksAtLevel, levelBtn.Level);
        return gift;
    }

    /// <summary>Tells the tutorial of a gift that can be taken.</summary>
    public void RefreshPropBubbleBtn()
    {
        if (levelBtn.Islock || !button.Node.Active)
            return;
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstUnlockProp, booster.id, button.Node);
        if (BeginnerGuideManager.CurrentID == GuideSteps.HeartsGift)
            BeginnerGuideManager.FinshedOptTutorial(GuideSteps.SuperHeart);
    }

    public void Take()
    {
        if (levelBtn.Islock)
            OnPropBBClickIsLock();
        else
            OnPropBBClickShowReward();
    }

    protected override void Update(float seconds)
    {
        // Only the level that comes next waits for its gift.
        fader.IsNeeded = levelBtn is { Islock: false, levelStatus: (int)ELevelStatus.LS_Usable };

        // Whoever has opened the level has had it there.
        if (button.Node.Active && PlayerRuntimeData.HasGivenProp(city, levelBtn.Level))
        {
            button.Node.Active = false;
            bubble.Active = false;
        }
    }

    private void OnPropBBClickIsLock() => Node.Require<ClipPlayer>().Play();

    private void OnPropBBClickShowReward()
    {
        button.Node.Active = false;
        Give(city, levelBtn.Level, Flight.From(bubble) with
        {
            Style = FlightStyle.Dash,
            Icons = IconCount.OneForEach,
            Delay = (0.3f, 0.16f),
            Scale = 1,
            Order = Flight.AboveAll,
        });
        Run(ShowItemRewardCallBack());
    }

    private IEnumerator<Wait> ShowItemRewardCallBack()
    {
        MapLocks.Input(this, locked: true);
        picture.FadeTo(0, 0.1f);
        yield return Wait.For(bubble.ScaleTo(1.2f, 0.2f).Eased(Ease.OutBack).Delayed(0.2f));
        yield return Wait.For(bubble.ScaleTo(0, 0.2f));
        bubble.Active = false;
        MapLocks.Input(this, locked: false);

        // What the player turns to while the gift lands, and what has waited for that, goes before the level.
        yield return Wait.Seconds(LandingSeconds);
        if (!BeginnerGuideManager.IsTutorialOpening && MainSceneManager.instance is { IsPlayerElsewhere: false }
            && levelBtn.levelStatus == (int)ELevelStatus.LS_Usable)
            UIManager.CheckOpenLevelPanel(levelBtn.Level);
    }
}
