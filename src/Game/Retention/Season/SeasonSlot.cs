/*
 * Shows what one stage gives on one track, and whether it is claimed, locked or ready to claim.
 * Setup has to run first, because it stores the stage and the dialog that the other members rely
 * on, then picks the picture and ends in Refresh. Refresh reads the state anew from the season and
 * the save, so it can be called again after either changes. A click is only passed on to the
 * dialog.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Retention.Season;

/// <summary>What one stage gives on one track. A click claims it, or says why that is not possible.</summary>
public sealed class SeasonSlot : Component
{
    private const string Box = "gifts/chest";
    private const float ClaimedAlpha = 0.55f;

    [Child("Icon")] private readonly Image icon = null!;
    [Child("Icon")] private readonly ClipPlayer movement = null!;
    [Child("Count")] private readonly Label count = null!;
    [Child("Check")] private readonly Node check = null!;
    [Child("Lock")] private readonly Node lockSign = null!;
    [Child("Notice")] private readonly Node notice = null!;

    private BattlePassDialog dialog = null!;

    /// <summary>Set for the slots of the gold track.</summary>
    public bool IsTicket { get; set; }

    public int Stage { get; private set; }

    /// <summary>
    /// Looked up by stage and track at each read, so IsTicket has to be set before Setup runs.
    /// </summary>
    public IReadOnlyList<Reward> Rewards => Season.Ladder!.RewardsOf(Stage, IsTicket);

    public bool IsClaimed => PlayerRuntimeData.CheckBattlePassRewardIsReceived(Stage, IsTicket);

    public Node Picture => icon.Node;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public void Setup(int stage, BattlePassDialog owner)
    {
        Stage = stage;
        dialog = owner;
        IReadOnlyList<Reward> rewards = Rewards;
        Node.Active = rewards.Count > 0;
        // A single reward shows its own icon and amount, several share a chest without a number.
        // On the ladder's Chest stage, anything but a single reward leaves picture and count
        // untouched.
        if (rewards is [var single])
        {
            icon.Sprite = ItemIcons.Of(single.Item, PlayerRuntimeData.CanSelectWorld());
            count.Text = Booster.Amount(single);
            Common.CheckAndCreateDynamicon(single.Item, icon.Node);
        }
        else if (stage != Season.Ladder!.Chest)
        {
            icon.Sprite = Assets.Load<Sprite>(Box);
            count.Text = "";
        }
        Refresh();
    }

    public void Refresh()
    {
        check.Active = IsClaimed;
        lockSign.Active = IsTicket && !Season.GetBattlePassDataTicksState();
        bool canClaim = Season.CanClaim(Stage, IsTicket);
        notice.Active = canClaim;
        movement.Enabled = canClaim;
        icon.Alpha = IsClaimed ? ClaimedAlpha : 1;

        // What has been taken lies still.
        foreach (Node living in icon.Node.Children)
            living.Active = !IsClaimed;
    }

    public void OnClick() => dialog.SlotClicked(this);

    /// <summary>The lock springs open, now that the ticket is bought.</summary>
    public void Unlock()
    {
        lockSign.ScaleThrough([(1.4f, 0.12f), (0, 0.18f)]).OnComplete(() =>
        {
            // The tween ends at scale 0, so without this a lock made active later would be
            // invisible.
            lockSign.Scale = Vector2.One;
            Refresh();
        });
    }

    /// <summary>A locked slot shakes its lock.</summary>
    public void ShakeLock() => lockSign.ShakeTurn(20, 0.5f);
}
