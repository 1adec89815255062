namespace Harborbite.Retention;

/// <summary>The jackpot wheel, which closes itself and returns to the city.</summary>
[NotYet]
public sealed class LuckyWheelCtrl : Component
{
    public void InitLuckyWheel()
    {
    }
}
