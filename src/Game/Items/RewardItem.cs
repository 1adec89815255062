using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.Items;

/// <summary>
/// The icon of one reward on any reward screen: its picture and amount, and if the object has them a check mark and a sparkle.
/// </summary>
public class RewardItem : Component
{
    private const float MarkSeconds = 0.5f;

    [Child("RewardTxt")] private readonly Label RewardTxt = null!;
    [Child("DuigouImg", Optional = true)] private readonly Node? markImg = null;
    [Child("Ps", Optional = true)] private readonly Node? Ps = null;
    private bool countsUp;

    public int PropID { get; private set; }

    public int Count { get; private set; }

    protected virtual Image RewardImg => Node.Require<Image>();

    /// <param name="isJump">The amount starts at 0 and counts up after the icon has popped in.</param>
    /// <param name="isFromSave">The reward was taken earlier, so its amount stands from the start.</param>
    /// <param name="cityId">Whose gold is shown; -1 for the gold in use.</param>
    public void FillInfo(int PropID, int Count, bool isShowCheckmark = true, bool isJump = false, bool isFromSave = false, int cityId = -1)
    {
        this.PropID = PropID;
        this.Count = Count;
        countsUp = isJump && !isFromSave;
        RewardImg.Sprite = ItemIcons.Of(PropID, cityId);

        // A picture inside a frame keeps the room that the frame gives it.
        if (RewardImg.Node == Node)
            RewardImg.SetNativeSize();
        Node.Scale = Vector2.One;
        SetRewardTxt(countsUp ? 0 : Count);
        markImg?.Active = isShowCheckmark;
    }

    public void SetRewardTxt(int num) => RewardTxt.Text = Booster.Amount(PropID, num);

    /// <summary>Pops the icon in.</summary>
    public void Show(float Duration, float DelayTime, float scale)
    {
        markImg?.Scale = Vector2.Zero;
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(scale, Duration).Delayed(DelayTime).Eased(Ease.OutElastic).OnComplete(Settle);
    }

    private void Settle()
    {
        if (countsUp)
            RewardTxt.Node.GetOrAdd<JumpNumberText>().ChangeTargetWithAnim(0, Count, SetRewardTxt);
        markImg?.ScaleTo(1, MarkSeconds).Eased(Ease.OutElastic);
        Ps?.Active = true;
    }
}
