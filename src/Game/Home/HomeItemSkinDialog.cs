/*
 * Lets the player try skins on a piece of furniture and unlock them by buying or by watching
 * videos. Opening runs Fill, FillInfo and Choose, and each later tap on a skin runs Choose again.
 * Confirm, Buy and PayForVideo all end in ApplySkin, which stores the skin and closes the dialog.
 * Closing then puts the stored skin on the piece, so storing has to come first. A taskID above 0
 * means that a task is placing the piece, which forbids leaving without a choice and leaves the
 * camera alone.
 */
using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The skins of a piece of furniture, which shows each on itself before the player decides.</summary>
public sealed class HomeItemSkinDialog : StandardPanel
{
    private const float LookSeconds = 0.5f;
    private const AdPlacement Placement = AdPlacement.RewardedVideoYachtUnlockItem;

    [Child("BG/Skins")] private readonly Node skinsParent = null!;
    [Child("BG/NameTxt")] private readonly UIText nameTxt = null!;
    [Child("BG/OkBtn")] private readonly Node okBtn = null!;
    [Child("BG/BuyBtn")] private readonly Node buyBtn = null!;
    [Child("BG/BuyBtn/Price/Text")] private readonly Label priceTxt = null!;
    [Child("BG/VideoBtn")] private readonly Node videoBtn = null!;
    [Child("BG/VideoBtn/Text")] private readonly Label videoTxt = null!;

    private int itemID;
    private int taskID;
    /// <summary>
    /// Skins count from 1; 0 stands for no choice yet.
    /// </summary>
    private int chosen;
    private Action? onClosed;

    /// <summary>Where the camera was before it turned to the piece.</summary>
    private Vector2 viewBefore;

    /// <summary>
    /// Cards beyond the piece's number of skins are hidden and left out.
    /// </summary>
    public IReadOnlyList<Node> SkinItems => [.. skinsParent.Children.Where(skin => skin.Active)];

    private static CameraHandle Camera => CameraHandle.Instance!;

    private static YachtDecoInfoTable Table => CDManager.Table<YachtDecoInfoTable>();

    private static YachtItemManager Items => YachtItemManager.Instance;

    /// <summary>
    /// Looked up at each use, and null if no home scene is there or it lacks the piece; callers
    /// then skip the preview.
    /// </summary>
    private YachtItem? Piece => HomeSceneManager.Current?.ItemOf(itemID);

    /// <summary>Shows the skins of a piece. While a task places it, the player has to choose one.</summary>
    public void FillInfo(int itemId, int taskId = 0)
    {
        itemID = itemId;
        taskID = taskId;
        nameTxt.ChangeKey(NameOf(itemId));
        // The close button is missing while a task waits for a choice.
        CloseBtn?.Node.Active = taskId == 0;
        // Hidden cards are included, because an earlier piece with fewer skins may have switched
        // them off. The index starts at 0 and skins at 1, so the first card gets skin 1.
        foreach ((int i, HomeSkinCard card) in skinsParent.AllBelow<HomeSkinCard>(includeHidden: true).Index())
            card.Fill(itemId, i + 1);
        // A piece without a stored skin begins with the first: 0 becomes 1, while 3 stays 3.
        Choose(Math.Max(1, Items.SkinOf(itemId)));
    }

    /// <summary>
    /// Also serves to redraw: called with the same skin it leaves the piece alone but updates
    /// buttons, price and video count.
    /// </summary>
    public void Choose(int skin)
    {
        if (skin != chosen)
            Piece?.Preview(skin);
        chosen = skin;
        foreach (HomeSkinCard card in skinsParent.AllBelow<HomeSkinCard>())
            card.ShowChosen(card.Skin == skin);
        bool isOwned = Items.HasSkin(itemID, skin);
        okBtn.Active = isOwned;
        buyBtn.Active = !isOwned;
        videoBtn.Active = !isOwned && AdsManager.IsRewardedAdReady(Placement);
        priceTxt.Text = $"{Table.GetSkinCost(itemID, skin)}";
        videoTxt.Text = $"{Items.VideosWatched(itemID, skin)}/{AdvertisingData.GetMaxYachtDecoWatchCount()}";
    }

    public void Confirm()
    {
        // A tap that arrives while the dialog is not open must not apply the skin a second time.
        if (!IsOpened || !Items.HasSkin(itemID, chosen))
            return;
        ApplySkin(diamonds: 0);
    }

    public void Buy()
    {
        int price = Table.GetSkinCost(itemID, chosen);
        if (!IsOpened)
            return;
        // On failure the dialog stays open beneath the shop with the choice intact. The price
        // passed to ApplySkin is only recorded there.
        if (Items.BuySkin(itemID, chosen))
            ApplySkin(price);
        else
            ShopPanel.Enter(EShopEnterSource.MENU_YACHT_DECOR);
    }

    public void Watch()
    {
        // Copied now, because the video ends later and the player may by then have another skin or
        // piece before them.
        int item = itemID;
        int skin = chosen;
        AdsManager.ShowRewardedAd(Placement, () => PayForVideo(item, skin));
    }

    /// <summary>A piece that is being placed needs a skin.</summary>
    public override bool TakeEscape() => taskID > 0;

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        Action? callback = onClosed;
        // Cleared before the call, so that a callback which opens this dialog again does not lose
        // the new one it hands over.
        onClosed = null;
        callback?.Invoke();
    }

    protected override void Fill()
    {
        if (Given<Args>() is not { } args)
            return;
        onClosed = args.OnClosed;
        // Choose previews only when the number changes, so starting from 0 makes the first choice
        // show on the piece.
        chosen = 0;
        FillInfo(args.Item, args.Task);
        if (args.Task == 0 && Piece is { } piece)
            LookAt(piece.Place);
    }

    /// <summary>Whoever leaves without a choice keeps what the piece had on.</summary>
    protected override void Closing()
    {
        // After ApplySkin this is the new skin, otherwise the one from before.
        Piece?.Preview(Items.SkinOf(itemID));
        if (taskID == 0)
            Camera.MoveToPos(viewBefore, LookSeconds);
    }

    private void LookAt(Vector2 place)
    {
        // In the middle of a camera move the position is only a point on the way, so the earlier
        // view is kept.
        if (!Global.IsCityCameraMoving)
            viewBefore = Camera.Camera2D.Target.Position;
        Camera.MoveToPos(place, LookSeconds);
    }

    /// <summary>A piece is called as the task that places it.</summary>
    private static int NameOf(int item)
    {
        TaskInfoTable tasks = CDManager.Table<TaskInfoTable>();
        // Takes the first task that activates this item, and text 0 if there is none.
        return tasks.Rows.Find(task => tasks.WorkOf(task.id) == (ETaskActionType.TAT_ActivateItem, item))?.textId ?? 0;
    }

    /// <summary>Pays for the watched video even if the dialog has closed meanwhile.</summary>
    private void PayForVideo(int item, int skin)
    {
        // Counted before any look at the dialog, so the video is credited whatever the player does
        // meanwhile.
        bool isUnlocked = Items.CountVideo(item, skin);
        bool isStillChosen = IsOpened && item == itemID && skin == chosen;
        if (isUnlocked && isStillChosen)
            ApplySkin(diamonds: 0);
        else if (!IsDestroyed && IsOpened)
            Choose(chosen);
    }

    private void ApplySkin(int diamonds)
    {
        bool isPlaced = taskID > 0;
        // Must be worked out before UseSkin, after which the stored skin equals the chosen one.
        // Confirming skin 2 on a piece that wears 2 reports nothing and just closes, but a piece
        // being placed always counts.
        bool isChanged = isPlaced || Items.SkinOf(itemID) != chosen;
        Items.UseSkin(itemID, chosen);
        if (isChanged)
        {
            // A piece that is being placed counts once, with its task.
            if (!isPlaced)
                TaskEvents.Report(EDailyTaskType.EDTT_ReplaceNewSkin);
            TaskEvents.Report(EActivityTaskType.ReplaceSkin);
            DataAnalysis.RecordDecoChanged(itemID, chosen, diamonds);
            if (Piece is { } piece)
                Celebrate(piece, isPlaced);
        }

        // Comes after UseSkin, because Closing puts the stored skin on the piece.
        Close();
        BeginnerGuideManager.CheckTutorial(TriggerType.FinishHomeTask);
        if (!isPlaced)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnlockYachtItem, itemID);
    }

    /// <summary>A piece that is being placed has popped up before, as the dialog opened, and now only jumps for joy.</summary>
    private static void Celebrate(YachtItem piece, bool isPlaced)
    {
        if (!isPlaced)
        {
            ReplaceSkinAnimHandle.PlayReplaceSkinAnim(piece);
            return;
        }
        piece.Bounce();
        ReplaceSkinAnimHandle.PlayReplaceSkinAnim(piece, piece.Middle);
    }

    /// <param name="Item">The piece.</param>
    /// <param name="Task">The task that places it; 0 for a later change.</param>
    /// <param name="OnClosed">Runs when the dialog has closed.</param>
    public sealed record Args(int Item, int Task = 0, Action? OnClosed = null) : PanelArgs(Common.HomeItemSkinDialog);
}

/// <summary>One skin in the dialog.</summary>
public sealed class HomeSkinCard : Component
{
    [Child("Icon")] private readonly Image icon = null!;
    [Child("Chosen")] private readonly Node frame = null!;
    [Child("Price")] private readonly Node price = null!;
    [Child("Price/Text")] private readonly Label priceTxt = null!;

    public int Skin { get; private set; }

    public bool IsOwned { get; private set; }

    public void Fill(int item, int skin)
    {
        YachtDecoInfoTable table = CDManager.Table<YachtDecoInfoTable>();
        Skin = skin;
        // With 3 skins, cards 1 to 3 are filled and card 4 is hidden before any picture is looked
        // up.
        bool exists = skin <= table.GetHomeItemSkinCount(item);
        Node.Active = exists;
        if (!exists)
            return;
        IsOwned = YachtItemManager.Instance.HasSkin(item, skin);
        icon.Sprite = YachtItem.PictureOf(item, skin);
        price.Active = !IsOwned;
        priceTxt.Text = $"{table.GetSkinCost(item, skin)}";
    }

    public void ShowChosen(bool isChosen) => frame.Active = isChosen;
}
