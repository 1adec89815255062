namespace Harborbite.Retention;

/// <summary>The small wheel that drops onto the win panel while the jackpot runs.</summary>
[NotYet]
public sealed class LuckyWheelHintIconCtrl : Component
{
    public void SetIcoBtnOnClickAction(Action action)
    {
    }

    public void PlayDownAnim()
    {
    }

    public void PlayUpHideAnim(float delay)
    {
    }
}
