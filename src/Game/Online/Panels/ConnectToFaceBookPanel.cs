using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.StatusBar;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.Online.Panels;

/// <summary>Confirms that the player is signed in. If asked to, it also hands out the gift for that.</summary>
public sealed class ConnectToFaceBookPanel : StandardPanel
{
    [Child("BG/ContinueBtn")] private readonly Node ConfirmBtn = null!;
    [Child("BG/Info/Reward")] private readonly Node reward = null!;
    [Child("BG/Info/Reward/Amount/Text")] private readonly Label amount = null!;
    [Child("BG/Info/Remind")] private readonly Node plain = null!;

    private IReadOnlyList<BonusItem> BonusItems = [];
    private bool isGiftFlying;

    public override void Close()
    {
        if (!IsOpened || isGiftFlying)
            return;
        if (BonusItems.Count == 0)
        {
            base.Close();
            return;
        }

        isGiftFlying = true;
        AnimationHelp.ShowBonusItemFromTrans(ConfirmBtn, BonusItems, () =>
        {
            Global.BeginJumpNum(RewardType.Diamond);
            Global.BeginJumpNum(RewardType.Gold);
            (BonusItems, isGiftFlying) = ([], false);
            this.Alive()?.Close();
        });
    }

    protected override void Fill()
    {
        if (UIManager.CheckPanelOpeningByName(Common.SettingPanel))
            UIManager.ClosePanel(Common.SettingPanel);
        if (Given<Args>() is { WithGift: true })
            GrantGift();
        reward.Active = BonusItems.Count > 0;
        plain.Active = !reward.Active;
        amount.Text = $"+{BonusItems.Sum(item => item.param)}";
    }

    protected override void Closing() => Global.FBPFmanager.CheckAndPlayActionAfterLogFb();

    private void GrantGift()
    {
        Global.FBPFmanager.SetIsNewLinkFBAccount();
        BonusItems = Global.FBPFmanager.PlayerGetRewardAfterLoginFb();
        string bar = Scenes.Active.Name.Contains(Common.YachtSceneName) ? Common.HomePlayerInfoPanel : Common.PlayerInfoPanel;
        UIManager.GetExistencePanelByName<WinBase>(bar)?.Node.Get<HiddenTopUI>()?.ChoseImg(HudMask.Gold | HudMask.Diamonds);
    }

    public sealed record Args(bool WithGift) : PanelArgs(Common.ConnectToFaceBookPanel);
}
