namespace Harborbite.Restaurants.Japan;

/// <summary>The hot-spring inn. Its egg baskets show how long an egg stays as it is.</summary>
public sealed class SpringRestGameLogicManager : KitchenController
{
    public override void Initialize()
    {
        base.Initialize();
        var baskets = Row("EggBaskets");
        foreach (var basket in baskets.Slots)
            basket.Node.Require<SpringEggPotPopCtrl>().StageSeconds = baskets.Spec.RipenSeconds;
    }
}
