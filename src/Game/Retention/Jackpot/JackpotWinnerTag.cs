/*
 * Shows the last jackpot winner's name, diamonds and photo on a sign that panels slide in and out.
 * SlideIn fills the sign and remembers its resting position, from which SlideOut works out where
 * to send it. Without a winner the node is switched off and nothing moves.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;

namespace Harborbite.Retention.Jackpot;

/// <summary>The sign that tells who has won the diamonds last. It drops in from above, once there is such a winner.</summary>
public sealed class JackpotWinnerTag : Component
{
    private const float Height = 700;

    [Child("Name")] private readonly Label nameText = null!;
    [Child("Count/Text")] private readonly Label count = null!;
    [Child("Photo")] private readonly Node photo = null!;

    private Vector2? place;

    public void SlideIn()
    {
        JackpotUser? winner = JackpotLuckyWheelManager.Instance.LastGetJackpotUser;
        Node.Active = winner is not null;
        if (winner is null)
            return;
        bool isSelf = winner.userId == Global.FBPFmanager.GetLocalPlayFabID();
        nameText.Text = isSelf ? Global.FBPFmanager.GetSelfName() : winner.NameToShow();
        Common.CheckPlayerNameColor(nameText, winner.avatarFrame);
        count.Text = $"{JackpotLuckyWheelManager.Instance.GetThJackPotBigRewardCount(winner.stage)}";
        ShowPhoto(winner);
        // The photo is set again once the download calls back, unless the sign is gone by then.
        Global.FBPFmanager.DownLoadSinglePlayerPic(winner.avatarUrl, winner.userId, _ => this.Alive()?.ShowPhoto(winner));
        // Noted once, before the node is lifted; read again after a SlideOut, it would lie 700 too
        // high.
        place ??= Node.AnchoredPosition;
        Tween.StopAll(Node);
        Node.AnchoredPosition = place.Value + Vector2.UnitY * Height;
        Node.MoveAnchoredTo(place.Value, 0.4f).Eased(Ease.OutBack);
    }

    public void SlideOut()
    {
        // Null until a SlideIn has found a winner, so leaving before that does nothing.
        if (place is { } rest)
            Node.MoveAnchoredTo(rest + Vector2.UnitY * Height, 0.3f).Eased(Ease.InBack);
    }

    private void ShowPhoto(JackpotUser winner) =>
        Common.CheckAndSetPlayerLocalPhoto(photo, winner.avatarUrl, winner.userId!, winner.avatarFrame);
}
