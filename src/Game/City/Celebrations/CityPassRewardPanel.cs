/*
 * Runs in two stages: Celebrate locks input and camera and plays the opening clip, and the end
 * callback claims the city's reward, calls Open and lifts the lock. Introduce, Left and Hidden are
 * the steps that this panel adds to the inherited reward show; Hidden finally runs the caller's
 * action, kept in callback since Open. CityPassGiftShowAnim plays the gift box by itself from
 * Start.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Figures;

namespace Harborbite.City.Celebrations;

/// <summary>
/// Celebrates a city's last key: a gift box opens on the next city, or on the whole world after the last, and the city's reward is paid.
/// </summary>
public sealed class CityPassRewardPanel : RewardShowPanel
{
    public const int Package = 8100225;

    /// <summary>
    /// The name's text id is this plus the finished city's number, so the ids must follow one
    /// another in city order: after city 1 comes FirstCityName + 1.
    /// </summary>
    private const int FirstCityName = TextIds.LosAngeles;
    private const float HeroineX = -808;
    private const float HeroineAwayX = -1400;

    [Child("AnimPos")] private readonly Node AnimPosTrans = null!;
    [Child("bg/TitleImg/TitleTxt")] private readonly UIText titleTxt = null!;
    [Child("bg/nextCityTxt")] private readonly UIText nextCityTxt = null!;
    [Child("GirlAnim")] private readonly Node ruzAnimTrans = null!;
    [Child] private readonly ClipPlayer clips = null!;
    private Action? callback;

    /// <summary>It celebrates before it opens.</summary>
    public override bool CanHold => base.CanHold || Node.Active;

    protected override Node Picture => AnimPosTrans;

    /// <summary>Its rows are laid out for diamonds and a super heart.</summary>
    protected override int RowCount => Paid.Rewards.Count == 2 ? 2 : 0;

    public void Celebrate(int city, Sprite? nextCityIcon, Action finished)
    {
        MapLocks.InputAndCamera(this, locked: true);
        MoveToLayer(EUIRootType.EURT_Top);
        Node.Active = true;
        DimTo(Dim, 0.5f);
        Global.SetRewardPanel(Node, isClose: false);
        SimpleAnimHandle notice = Node.Require<SimpleAnimHandle>();
        notice.SetIconSprite(nextCityIcon);
        notice.SetEndCallback(() =>
        {
            // Cities count from 1, so the last one's number equals the count of scenes; it has no
            // next city to name.
            bool isLast = city == Common.CityScenes.Count;
            titleTxt.Key = isLast ? TextIds.EveryCityComplete : TextIds.CityComplete;
            // A claim that yields null becomes an empty payment, so the panel still opens and the
            // caller's action is still kept for the end.
            Open(PlayerRuntimeData.ClaimCityReward(city, Package) ?? Wallet.Pay([]),
                isLast ? TextIds.WorldIsFed : FirstCityName + city, finished);
            FireworkPsStop();
            MapLocks.InputAndCamera(this, locked: false);
        });
        clips.Play("citypassed2");
    }

    public void Open(Payment paid, int nextCityName, Action? finished)
    {
        callback = finished;
        nextCityTxt.Key = nextCityName;
        // Starts at nothing so that Introduce can grow it to full size after the heroine has slid
        // in.
        nextCityTxt.Node.Scale = Vector2.Zero;
        ShowRewards(paid);
    }

    public void FireworkPsStop() => AnimPosTrans.AllBelow<Particles>().ForEach(fireworks => fireworks.Loop = false);

    protected override IEnumerator<Wait> Introduce()
    {
        yield return Wait.For(ruzAnimTrans.MoveLocalXTo(HeroineX, 0.3f).Eased(Ease.OutBack));
        yield return Wait.For(nextCityTxt.Node.ScaleTo(1, 0.2f));
    }

    protected override void Left()
    {
        ruzAnimTrans.MoveLocalXTo(HeroineAwayX, 0.4f).Eased(Ease.InQuad);
        nextCityTxt.Node.ScaleTo(0, 0.3f).Eased(Ease.InBack);
    }

    protected override void Hidden()
    {
        // Cleared before the call, so the action runs once only and may open this panel again
        // without its new callback being wiped.
        Action? finished = callback;
        callback = null;
        finished?.Invoke();
    }
}

/// <summary>The gift box of the celebration, which jumps up and bursts open.</summary>
public sealed class CityPassGiftShowAnim : Component
{
    private const string Jump = "lihe0_bengchu", Burst = "lihe0_dakai";
    private const float JumpSpeed = 1.6f;

    [Child("AnimPos/GiftDBAnim")] private readonly DBAnimLoadHandle gift = null!;

    protected override void Start()
    {
        gift.InitAnim();
        // Without an armature the box plays nothing.
        if (gift.dBAnimation is { } giftArmature)
            Run(Play(giftArmature));
    }

    private static IEnumerator<Wait> Play(Puppet box)
    {
        box.TimeScale = JumpSpeed;
        box.Play(Jump, playTimes: 1);
        // The clip's length is divided by its speed: 1.6 seconds of clip pass in 1 second. An
        // unknown clip counts as 0, so the burst follows without waiting for a length.
        yield return Wait.Seconds((box.Duration(Jump) ?? 0) / JumpSpeed);
        box.TimeScale = 1;
        box.Play(Burst, playTimes: 1);
        // The box vanishes half a second into the burst, however long that clip is.
        yield return Wait.Seconds(0.5);
        box.Node.Active = false;
    }
}
