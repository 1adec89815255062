using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Level.Customers;

/// <summary>The saucer of coins that a content customer leaves on the counter, with its amount.</summary>
public sealed class TipPopup : Component
{
    [Child] private readonly ClipPlayer tipAnim = null!;
    [Child("TipImg/TipTxt")] private readonly Label amount = null!;

    public void Show(int tip, Vector2 screenPosition)
    {
        Node.SetParent(UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top));
        Node.MoveToBack();
        Node.ScreenPosition = screenPosition;
        Node.Scale = Vector2.One;
        amount.Text = $"+{tip}";
        tipAnim.Speed = 1;
        tipAnim.Play("CustomerTip");
        BeginnerGuideManager.CheckTutorial(TriggerType.RewardTip, null, Node, () => tipAnim.Speed = 1);
    }

    /// <summary>Called by the clip before it fades: the tip stays for as long as a tutorial points at it.</summary>
    public void PauseTipAnim()
    {
        if (BeginnerGuideManager.IsOptTutorialOpen(TriggerType.RewardTip) && BeginnerGuideManager.CurHighLightGo == Node)
            tipAnim.Speed = 0;
    }
}
