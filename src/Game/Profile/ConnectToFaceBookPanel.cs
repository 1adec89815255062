using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Profile;

/// <summary>Confirms that the player is signed in, and hands out the gift for that while it is owed.</summary>
public sealed class ConnectToFaceBookPanel : StandardPanel
{
    [Child("BG/ContinueBtn")] private readonly Node ConfirmBtn = null!;
    [Child("BG/Info/Reward")] private readonly Node reward = null!;
    [Child("BG/Info/Reward/Amount/Text")] private readonly Label amount = null!;
    [Child("BG/Info/Remind")] private readonly Node plain = null!;

    private Payment? gift;
    private bool isGiftFlying;

    public override void Close()
    {
        if (!IsOpened || isGiftFlying)
            return;
        if (gift is null)
        {
            base.Close();
            return;
        }

        isGiftFlying = true;
        new Flight { Starts = [ConfirmBtn.ScreenPosition], IsScattered = true, Icons = IconCount.ByWorth, Landed = GiftLanded }.Begin(gift);
    }

    protected override void Fill()
    {
        if (UIManager.CheckPanelOpeningByName(Common.SettingPanel))
            UIManager.ClosePanel(Common.SettingPanel);
        gift = Global.FBPFmanager.PlayerGetRewardAfterLoginFb()?.HoldWhile(() => !IsDestroyed && IsOpened);
        bool hasGift = gift is not null;
        if (hasGift)
            ShowCounters();
        reward.Active = hasGift;
        plain.Active = !hasGift;
        amount.Text = $"+{gift?.Rewards.Sum(item => item.Count)}";
    }

    protected override void Closing() => Global.FBPFmanager.CheckAndPlayActionAfterLogFb();

    private void GiftLanded()
    {
        gift = null;
        isGiftFlying = false;
        this.Alive()?.Close();
    }

    private static void ShowCounters()
    {
        string bar = Scenes.Kind.IsHome ? Common.HomePlayerInfoPanel : Common.PlayerInfoPanel;
        UIManager.GetExistencePanelByName<WinBase>(bar)?.Node.Get<HiddenTopUI>()?.ChoseImg(HudMask.Gold | HudMask.Diamonds);
    }
}
