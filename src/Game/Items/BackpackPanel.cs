/*
 * Shows the owned boosters as stacks and opens the details of the one clicked. Each Fill rebuilds
 * the list through RefreshInfo: old stacks are destroyed, the counts are read from the save data,
 * and a BackpackItem is made per stack. Init must run on each new item, since the click handler
 * relies on the ID stored there.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Items;

/// <summary>Lists the boosters that the player owns, in stacks.</summary>
public sealed class BackpackPanel : StandardPanel
{
    private const string StackTemplate = Template.Folder + "Backpack/BackpackItem";
    private const int StackSize = 99;

    [Child("BG/Scroll View/Viewport/Content")] private readonly Node Content = null!;
    [Child("BG/EmptyTxt")] private readonly Node EmptyTxt = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    public void RefreshInfo()
    {
        // Without this, a second refresh would add its stacks to the old ones.
        ClearItems();
        PlayerRuntimeData.GetHaveAllProp(out Dictionary<int, int> boosters);
        EmptyTxt.Active = boosters.Count == 0;
        foreach ((int id, int count) in boosters)
        {
            // Splits a count into full stacks and a rest: 230 gives 99, 99 and 32. A count of 0
            // gives none, and a template that fails to load skips the stack.
            for (int left = count; left > 0; left -= StackSize)
                Assets.Load<Template>(StackTemplate)?.Instantiate(Content).Require<BackpackItem>().Init(id, Math.Min(left, StackSize));
        }
    }

    public void ClearItems() => Content.DestroyChildren();

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        // Stacks are dropped only once the panel is no longer open; without the test an open panel
        // would lose its list.
        if (!IsOpened)
            ClearItems();
    }

    protected override void Fill() => RefreshInfo();
}

/// <summary>One stack in the backpack; a click tells what the booster does.</summary>
public sealed class BackpackItem : Component
{
    [Child("ItemImg")] private readonly Image ItemImg = null!;
    [Child("CountTxt")] private readonly Label CountTxt = null!;
    [Child("NameTxt")] private readonly UIText nameTxt = null!;

    public int ItemID { get; private set; }

    public void Init(int ID, int Count)
    {
        ItemID = ID;
        ItemImg.Sprite = ItemIcons.Prop(ID);
        CountTxt.Text = $"x{Count}";
        nameTxt.ChangeKey(CDManager.Table<BoosterInfoTable>().GetPropNameID(ID));
    }

    public void OnBackpackItemClick()
    {
        // The ID is set before the panel opens, so that it opens on this booster.
        UIManager.GetPanelByName<PropInfoPanel>(Common.PropInfoPanel)?.SetPropID(ItemID, false);
        UIManager.OpenPanel(Common.PropInfoPanel);
    }
}
