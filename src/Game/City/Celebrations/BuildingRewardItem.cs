using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI.Texts;

namespace Harborbite.City.Celebrations;

/// <summary>One reward of a celebration: it pops in, may count up, and gets a check mark.</summary>
public sealed class BuildingRewardItem : Component
{
    [Child("ItemImg")]
    private readonly Image rewardImg = null!;

    [Child("RewardTxt")]
    private readonly Label rewardTxt = null!;

    [Child("DuigouImg", Optional = true)]
    private readonly Node? markImg = null;

    private int count;
    private bool countsUp;

    /// <summary>An item's icon; gold is the coin of the selected city.</summary>
    public static Sprite? IconOf(int item) => Assets.Load<Sprite>(
        item == (int)EProp.EP_PropGolds ? $"UI/Icons/Gold/{PlayerRuntimeData.PlayerSelectedWorld}" : $"{Common.PropItemIconPath}prop_{item}");

    public void FillInfo(int PropID, int Count, bool isShowCheckmark, bool isJump = false, bool isFromSave = false)
    {
        (count, countsUp) = (Count, isJump && !isFromSave);
        rewardImg.Sprite = IconOf(PropID);
        SetRewardTxt(countsUp ? 0 : Count);
        markImg?.Active = isShowCheckmark;
    }

    public void SetRewardTxt(int num) => rewardTxt.Text = $"x{num}";

    public void Show(float Duration, float DelayTime, float scale)
    {
        Node.Scale = Vector2.Zero;
        markImg?.Scale = Vector2.Zero;
        Node.ScaleTo(scale, Duration).Eased(Ease.OutElastic).Delayed(DelayTime).OnComplete(() =>
        {
            if (countsUp)
                rewardTxt.Node.GetOrAdd<JumpNumberText>().ChangeTargetWithAnim(0, count, SetRewardTxt);
            markImg?.ScaleTo(1, 0.5f).Eased(Ease.OutElastic);
            Node.Find("Ps")?.Active = true;
        });
    }

    /// <summary>Shrinks away, and answers where its icon was.</summary>
    public Vector2 Leave()
    {
        Tween.StopAll(Node);
        Node.ScaleTo(0.7f, 0.2f).OnComplete(() => Node.Opacity = 0);
        return rewardImg.Node.Position;
    }
}
