/*
 * Flies the unlocked item from the dialog to the bag, shrinks it and destroys it.
 */
using Harborbite.Engine.Tweens;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.City.Buildings;

/// <summary>Announces an unlocked item, which flies into the bag when the player confirms.</summary>
public sealed class UnlockDialog : StandardDialog
{
    public void Confirm() => CloseAfter(() =>
    {
        if (Node.Find("BG/InnerBG/unlockitem") is not { } item)
            return;
        // Leaves the dialog's tree but keeps its place on screen, so the flight starts where the
        // player saw it.
        item.SetParent(Node.Parent, keepWorldPlace: true);
        PlayerInfoPanel? bar = UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel);
        if (bar?.GetBagObj() is { } bag)
            item.MoveTo(bag.Position, 1);
        item.ScaleTo(0, 1.2f).OnComplete(item.Destroy);
    });
}
