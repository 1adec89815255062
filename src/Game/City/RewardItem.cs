using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.City;

/// <summary>A reward's icon with its amount.</summary>
[NotYet]
public sealed class RewardItem : Component
{
    public void FillInfo(int PropID, int Count, bool isShowCheckmark, bool isJump, bool isFromSave, int cityId)
    {
        Node.Require<Image>().Sprite = Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_{PropID}");
        Node.Child<Label>("RewardTxt").Text = $"x{Count}";
    }

    public void Show(float Duration, float DelayTime, float scale)
    {
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(scale, Duration).Delayed(DelayTime).Eased(Ease.OutElastic);
    }
}

/// <summary>An item and its amount; -1 where the amount is not known.</summary>
public sealed record RewardItemInfo(int id, int count = -1);
