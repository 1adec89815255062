/*
 * Runs the buttons of the festival deck and the strip in which the player tries on skins.
 * Initialize must come first, because it records where the strip stands before parking it out of
 * view. ShowChangeItemNode then fills the strip with icons whose taps come back to Select, which
 * previews the skin on the deck through the room manager. From there ChangeSelectSkin buys or
 * keeps the preview, and CancelSelectSkin puts the saved look back; both work on curSelectItem.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Home.Festival;

/// <summary>The buttons of the festival deck, and the strip of skins from which its spots are dressed.</summary>
public sealed class ActivityHomeMenuPanel : Component
{
    private const string IconTemplate = Template.Folder + "Yacht/FestivalSkin";
    private const float SlideSeconds = 0.3f, FloorSeconds = 0.2f;
    private const float AwayY = -420;

    [Child("Buttons")] private readonly Node buttons = null!;
    [Child("Chooser")] private readonly Node changeItemNode = null!;
    [Child("Chooser/Items")] private readonly Node yachtItemContent = null!;
    [Child("Chooser/Decision")] private readonly Node decisionNode = null!;
    [Child("Chooser/Decision/SureBtn/Text")] private readonly UIText sureText = null!;
    [Child("Buttons/Floors")] private readonly Node flexibleTran = null!;

    /// <summary>
    /// Null while nothing is picked. CancelSelectSkin clears it, so that it does not outlive the
    /// icons that the next ShowChangeItemNode destroys.
    /// </summary>
    private ActivityYachtIconItem? curSelectItem;
    private float showY;

    private static ActivityRoomManager Rooms => ActivityHomeManager.instance!.RoomManager;

    public void Initialize()
    {
        buttons.Active = true;
        // Read before the strip is parked. Running this again with the strip away would take AwayY
        // for the shown position.
        showY = changeItemNode.AnchoredPosition.Y;
        changeItemNode.AnchoredPosition = changeItemNode.AnchoredPosition with { Y = AwayY };
        foreach (Node floor in flexibleTran.Children)
        {
            // Reads just one digit after "Tier", so each child needs such a name. With
            // NewestYachtFloor at 2, "Tier3" is locked and "Tier2" is open.
            bool isLocked = int.Parse(floor.Name.AsSpan("Tier".Length, 1)) > Global.NewestYachtFloor;
            floor.Child("Lock").Active = isLocked;
            floor.Child<Image>("Icon").Grey = isLocked ? 1 : 0;
        }
    }

    public void ShowChangeItemNode()
    {
        // Dragging stays off while the strip is open, until HideChangeItemNode turns it on again.
        HomeTouchAction.OfMainCamera?.SetIsCanDrag(false);
        yachtItemContent.DestroyChildren();
        decisionNode.Active = false;
        Template icon = Assets.Load<Template>(IconTemplate)!;
        List<(int Festival, SingleActivityYachtDecoInfo Skin)> skins = [];
        for (int festival = 0; festival < Common.ActivityCurrencyArray.Count; festival++)
        {
            foreach (SingleActivityYachtDecoInfo skin in ActivityYachtData.SkinsOf(festival))
                skins.Add((festival, skin));
        }
        // True sorts last, hence the descending order: owned skins that are not on their spot
        // lead, and the rest follow, each group by id.
        foreach ((int festival, SingleActivityYachtDecoInfo skin) in skins.OrderByDescending(CanBePutOn).ThenBy(entry => entry.Skin.id))
            icon.Instantiate(yachtItemContent).Require<ActivityYachtIconItem>().Init(skin, festival, Select);
        changeItemNode.Active = true;
        buttons.Active = false;
        Slide(showY);
    }

    public void HideChangeItemNode()
    {
        // Restores the saved look first, so that a preview does not stay on the deck after the
        // strip has gone.
        CancelSelectSkin();
        HomeTouchAction.OfMainCamera?.SetIsCanDrag(true);
        buttons.Active = true;
        Slide(AwayY).OnComplete(() => changeItemNode.Active = false);
    }

    /// <summary>Puts the chosen skin in its place, and buys it first if need be.</summary>
    public void ChangeSelectSkin()
    {
        if (curSelectItem is not { } chosen)
            return;
        // The purchase is tried only for a skin the player lacks, so an owned one costs nothing.
        bool isOwned = ActivityYachtData.IsOwned(chosen.BaseInfo) || ActivityYachtData.TryBuy(chosen.BaseInfo, chosen.Festival);
        if (!isOwned)
        {
            // Selection and preview stay as they are, so the player can press the button again
            // with more tokens.
            UIManager.Open(new ActivityCurrencyGetNavigation.Args(HidesButtons: true));
            return;
        }
        // The new mark has to go before Refresh, which reads it again.
        PlayerRuntimeData.RemoveNewUnLockYachtDeco(chosen.BaseInfo.typeActivity.itemId);
        Rooms.SaveYachtItemSkin(isSave: true);
        chosen.Refresh();
        decisionNode.Active = false;
    }

    public void CancelSelectSkin()
    {
        decisionNode.Active = false;
        curSelectItem?.ChangeSelectState(false);
        // Only a selection has previewed anything. After a completed change this shows the skin
        // just saved.
        if (curSelectItem is not null)
            Rooms.SaveYachtItemSkin(isSave: false);
        curSelectItem = null;
    }

    public void OnFlexibleBtnClick()
    {
        VoiceManager.PlayOpenMenu();
        bool isOpening = !flexibleTran.Active;
        Tween.StopAll(flexibleTran);
        flexibleTran.Active = true;
        flexibleTran.Scale = new Vector2(isOpening ? 0 : 1);
        // Closing keeps the list active until it has shrunk, or the movement would not be seen.
        flexibleTran.ScaleTo(isOpening ? 1 : 0, FloorSeconds).OnComplete(() => flexibleTran.Active = isOpening);
    }

    public void ChangeFloorScene(int floor)
    {
        // A locked floor only toggles the list: with NewestYachtFloor at 2, floor 3 goes nowhere.
        if (floor <= Global.NewestYachtFloor)
            Global.JumpSceneToHome(floor);
        OnFlexibleBtnClick();
    }

    public void OnExitHomeBtnClick() => Global.JumpToLastSelectCity(normalMap: true);

    /// <summary>The player has the skin, and its spot shows another.</summary>
    private static bool CanBePutOn((int Festival, SingleActivityYachtDecoInfo Skin) entry) =>
        ActivityYachtData.IsOwned(entry.Skin) && !IsShown(entry.Skin, entry.Festival);

    /// <summary>
    /// A skin's id is also the id of its spot, and the spot stores a festival number: if spot 5
    /// holds 2, only skin 5 of festival 2 is shown.
    /// </summary>
    private static bool IsShown(SingleActivityYachtDecoInfo skin, int festival) =>
        ActivityYachtData.GetItemUseSkinIndexByID(skin.id) == festival;

    private void Select(ActivityYachtIconItem icon)
    {
        if (icon == curSelectItem)
            return;
        curSelectItem?.ChangeSelectState(false);
        curSelectItem = icon;
        icon.ChangeSelectState(true);
        // The manager wants an index into its spots sorted by id, so id 3 becomes 2. This holds
        // while the ids run from 1 without gaps.
        Rooms.ChangeYachtItemSkin(icon.BaseInfo.id - 1, icon.Festival);
        // Compares with the saved skin, not the preview, so there is nothing to decide for the one
        // already kept.
        decisionNode.Active = !IsShown(icon.BaseInfo, icon.Festival);
        sureText.ChangeKey(ActivityYachtData.IsOwned(icon.BaseInfo) ? TextIds.PickSkin : TextIds.Buy);
    }

    /// <summary>
    /// Stops an earlier slide and starts from the present position, so a reversal halfway does not
    /// jump. The tween is returned for callers that act at its end.
    /// </summary>
    private Tween Slide(float y)
    {
        Tween.StopAll(changeItemNode);
        return changeItemNode.MoveAnchoredTo(changeItemNode.AnchoredPosition with { Y = y }, SlideSeconds).Eased(Ease.OutCubic);
    }
}
