using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;

namespace Harborbite.Events.Festival;

/// <summary>
/// A gift box beside a level of the festival's map. It can be opened once its level is passed, and only once: its content and the note that
/// it was taken enter the save together, before the lid flies off.
/// </summary>
public sealed class ActivityMapGiftBox : Component
{
    [Child("Anim")] private readonly Puppet figure = null!;
    [Child("TouchPad")] private readonly Button pad = null!;

    /// <summary>The level that it belongs to.</summary>
    public int LimitLevel { get; set; }

    public GiftBoxStatus Status { get; private set; }

    private static int World => PlayerRuntimeData.PlayerSelectedWorld;

    public int GetLevel() => LimitLevel;

    protected override void Start()
    {
        if (FestivalGifts.IsWaiting(World, LimitLevel))
            Show(GiftBoxStatus.PreClick);
        else if (FestivalGifts.IsTaken(LimitLevel))
            Show(GiftBoxStatus.Received);
        else
            Show(GiftBoxStatus.Idle);
    }

    public void OnTouch()
    {
        if (FestivalGifts.Take(World, LimitLevel) is not { Count: > 0 } content)
            return;
        Payment paid = Wallet.Pay(content).HoldWhile(() => this.IsAlive() && Status == GiftBoxStatus.Opening);
        Show(GiftBoxStatus.Opening);
        After(figure.Duration("open") ?? 0, () =>
        {
            new RewardsPanel.Show().Begin(paid);
            Show(GiftBoxStatus.Received);
        });
    }

    private void Show(GiftBoxStatus status)
    {
        Status = status;
        pad.Interactable = status == GiftBoxStatus.PreClick;
        figure.Play(status switch
        {
            GiftBoxStatus.PreClick => "preClick",
            GiftBoxStatus.Opening => "open",
            GiftBoxStatus.Received => "received",
            _ => "idle",
        });
    }
}

public enum GiftBoxStatus
{
    /// <summary>Its level is still ahead.</summary>
    Idle = 1,

    /// <summary>It waits to be opened.</summary>
    PreClick = 2,
    Opening = 3,

    /// <summary>It is empty.</summary>
    Received = 4,
}
