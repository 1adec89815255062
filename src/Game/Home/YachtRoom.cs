/*
 * Draws one yacht room from the save and plays its changes. Refresh is the base: it sets shutters,
 * background, guests and pieces from what the item and task managers report. OpenShutters and
 * ShowClean only animate the picture and write nothing to the save, so the progress itself must be
 * recorded elsewhere. A click matters only while the room is locked, when it opens a hint.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Home;

/// <summary>A room of the yacht: shut, then dusty, then clean once its junk is gone, and filled piece by piece.</summary>
public sealed class YachtRoom : Component, IClickHandler
{
    private const float ChangeSeconds = 0.8f;

    [Child("Back")] private readonly Image back = null!;
    [Child("Fresh")] private readonly Image fresh = null!;
    [Child("Shut")] private readonly Node shut = null!;
    [Child("Heroine")] private readonly Node heroinePlace = null!;
    [Child("Items")] private readonly Node itemsParent = null!;
    [Child("Guests")] private readonly Node guests = null!;

    public int RoomId { get; set; }

    public Sprite? Dusty { get; set; }

    public Sprite? Clean { get; set; }

    /// <summary>
    /// Collected once and then kept, so pieces added later are missed. Hidden ones are included
    /// because Preview switches off pieces that the player does not have.
    /// </summary>
    public IReadOnlyList<YachtItem> Items => field ??= itemsParent.AllBelow<YachtItem>(includeHidden: true);

    public bool IsUnlocked => PlayerRuntimeData.SaveDataRef?.YachtInfo?.IsRoomUnlocked(RoomId) == true;

    /// <summary>Shows the room and all that stands in it as the save has them.</summary>
    public void Refresh()
    {
        var items = YachtItemManager.Instance;
        shut.Active = !IsUnlocked;
        // A room counts as tidy when no junk task of it is left undone, so one without such tasks
        // shows Clean at once.
        back.Sprite = YachtTaskManager.Instance.IsTidy(RoomId) ? Clean : Dusty;
        fresh.Sprite = Clean;
        // The clean picture waits unseen until ShowClean fades it in.
        fresh.Alpha = 0;
        itemsParent.Active = IsUnlocked;
        guests.Active = IsUnlocked;
        guests.AllBelow<YachtGuest>(includeHidden: true).ForEach(guest => guest.Node.Active = guest.IsOwned);
        foreach (YachtItem item in Items)
        {
            item.Preview(items.SkinOf(item.ItemID));
            // This must follow Preview, which shows junk whatever its skin number, even 0, and
            // would bring a cleared heap back.
            if (YachtTaskManager.Instance.IsRemoved(item.ItemID))
                item.Node.Active = false;
        }
    }

    /// <summary>Lets the heroine stand here.</summary>
    public void PlaceHeroine(Node? heroine)
    {
        heroine?.SetParent(heroinePlace);
        heroine?.LocalPosition = Vector2.Zero;
        heroine?.Active = IsUnlocked;
    }

    /// <summary>Opens the shutters.</summary>
    public void OpenShutters()
    {
        // The pieces are switched on before the fade, so that they are there as the shutters
        // disappear.
        itemsParent.Active = true;
        shut.FadeTo(0, ChangeSeconds).OnComplete(() =>
        {
            shut.Active = false;
            // Full opacity is restored once the node is hidden, or a later Refresh that shuts the
            // room would show nothing.
            shut.Opacity = 1;
        });
    }

    /// <summary>Lets the cleaned room shine through.</summary>
    public void ShowClean() => fresh.FadeTo(1, ChangeSeconds);

    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        if (IsUnlocked)
            return;
        UIManager.GetPanelByName<YachtItemLockHintPanel>(Common.YachtItemLockHintPanel)?.FillInfo(EHintType.LockedRoom, heroinePlace);
        UIManager.OpenPanel(Common.YachtItemLockHintPanel);
    }
}
