/*
 * Shows a card with one booster's picture, name and text, which slides in on opening and drops out
 * on closing. SetPropID only stores the booster and whether it is locked; Fill reads both, so the
 * choice must be made before the panel is filled. The two animations move the same card, and each
 * runs its finishing callback once the card has arrived.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI;

namespace Harborbite.Items;

/// <summary>A card that tells what a booster does, or from which level on it can be used. Any tap closes it.</summary>
public sealed class PropInfoPanel : StandardPanel
{
    private const float BelowScreen = -1500;

    [Child("PropInfoBG")] private readonly Node card = null!;
    [Child("PropInfoBG/PropBG/PropImg")] private readonly Image PropImg = null!;
    [Child("PropInfoBG/PropNameTxt")] private readonly Label PropNameTxt = null!;
    [Child("PropInfoBG/InfoTxt")] private readonly Label InfoTxt = null!;

    private int propID;
    private bool PropIsLock;

    /// <summary>Chooses the booster for the next opening.</summary>
    public void SetPropID(int PropID, bool IsLock)
    {
        propID = PropID;
        PropIsLock = IsLock;
    }

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        IsAnimationing = true;
        // An opening can interrupt a closing, and two tweens would then pull the card to different
        // places.
        Tween.StopAll(card);
        card.LocalPosition = Node.Rect.Max;
        card.MoveLocalTo(Vector2.Zero, 0.2f).Eased(Ease.OutCirc).OnComplete(() =>
        {
            IsAnimationing = false;
            SetBasetBtnInteractable();
            OpenAnimFinishCallback();
        });
    }

    public override void PlayReviveAnimation()
    {
        IsAnimationing = true;
        Tween.StopAll(card);
        card.MoveLocalYTo(BelowScreen, 0.5f).Eased(Ease.InBack).OnComplete(() =>
        {
            // Only now, since switching the node off sooner would hide the card while it still
            // falls.
            Node.Active = false;
            IsAnimationing = false;
            ReviveAnimFinishCallback();
        });
    }

    protected override void Fill()
    {
        PropImg.Sprite = Booster.Icon(propID);
        PropNameTxt.Text = Booster.Name(propID);
        InfoTxt.Text = PropIsLock ? LockedText() : Booster.Description(propID);
    }

    /// <summary>
    /// A booster with an unlock place names its level; for one without, Booster supplies the whole
    /// message.
    /// </summary>
    private string LockedText() => Booster.UnlockPlace(propID) is { } place
        ? LanguageManager.Instance.GetText(TextIds.UnlocksAtLevel, place.Level)
        : Booster.LockMessage(propID);
}
