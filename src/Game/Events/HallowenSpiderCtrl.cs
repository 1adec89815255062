using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Hud;
using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>
/// A spider that drops in with the seventh customer and every eighth after that, and hangs there for a moment. A tap sends it up at once;
/// a happy one then leaves a booster behind.
/// </summary>
public sealed class HallowenSpiderCtrl : Component
{
    public const float RewardChance = 0.17f;

    private const int rewardID = (int)EProp.EP_PropSnack;
    private const int resposerCustomerNum = 8;
    private const float IdleTime = 5.1f;

    [Child("Elements")] private readonly Node ElementsTrans = null!;
    [Child("Elements/ani")] private readonly Puppet SpineAnim = null!;

    private Vector2 lastPlace;
    private bool isTapped;

    /// <summary>Where it can hang, in the room. It never takes the same place twice in a row.</summary>
    public IReadOnlyList<Vector2> Places { get; set; } = [];

    /// <summary>Whether it can be tapped now.</summary>
    public bool IsHanging { get; private set; }

    /// <summary>Whether it carries a booster.</summary>
    public bool IsHappy { get; private set; }

    private static int CustomersSoFar => GameLogicManager.Current?.CusManager.CustomerSuffixID ?? 0;

    public void OnClick() => isTapped = IsHanging;

    protected override void Start()
    {
        ElementsTrans.Active = false;
        Run(Visits());
    }

    /// <summary>If it is back before the next customer has come, it stays away for the rest of the level.</summary>
    private IEnumerator<Wait> Visits()
    {
        int lastVisit = 0;
        while (true)
        {
            while ((CustomersSoFar + 1) % resposerCustomerNum != 0)
                yield return Wait.Frame;
            if (CustomersSoFar <= lastVisit)
                yield break;
            lastVisit = CustomersSoFar;
            IsHappy = Rng.Value < RewardChance;
            string hangingClip = ChooseHangingClip();
            lastPlace = Rng.Pick(Places.Where(place => place != lastPlace).ToList());
            ElementsTrans.LocalPosition = lastPlace;
            ElementsTrans.Active = true;
            yield return Play(IsHappy ? "kaixin_DOWN" : "xialuo");

            IsHanging = true;
            isTapped = false;
            SpineAnim.Play(hangingClip);
            float secondsLeft = IdleTime;
            while (secondsLeft > 0 && !isTapped)
            {
                yield return Wait.Frame;
                secondsLeft -= Time.Delta;
            }
            IsHanging = false;
            if (isTapped && IsHappy)
                GiveBooster();
            yield return Play(LeavingClipAfter(hangingClip));
            ElementsTrans.Active = false;
        }
    }

    private string ChooseHangingClip()
    {
        if (IsHappy)
            return "kaixin_idle";
        return Rng.Range(0, 2) == 0 ? "idle1" : "idle2";
    }

    private string LeavingClipAfter(string hangingClip)
    {
        if (isTapped)
            return "chijing";
        return IsHappy ? "kaixin_UP" : $"{hangingClip}_UP";
    }

    private Wait Play(string clip)
    {
        SpineAnim.Play(clip, playTimes: 1);
        return Wait.Seconds(SpineAnim.Duration(clip) ?? 0);
    }

    private void GiveBooster()
    {
        VoiceManager.PlayGetAchiveSound();
        Node? goal = UIManager.GetExistencePanelByName<InteractionPanel>(Common.InteractionPanel)?.GetPropSockBtnTrans();
        Wallet.Pay([new Reward(rewardID, 1)], Flight.From(ElementsTrans) with { TargetOf = _ => goal, Order = Flight.AbovePanel });
    }
}
