using Harborbite.Items;

namespace Harborbite.City;

/// <summary>Shows rewards that come by themselves on a map when the player is free to look at them.</summary>
public sealed record InTurn(IRewardShow Show) : IRewardShow
{
    public void Begin(Payment paid)
    {
        MainSceneManager map = MainSceneManager.instance!;
        bool isWaiting = true;
        paid.HoldWhile(() => isWaiting && map.IsAlive());
        map.WhenPlayerIsFree(() =>
        {
            isWaiting = false;
            Show.Begin(paid);
        });
    }
}
