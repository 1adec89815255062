/*
 * Compares at intervals whether the merchant should be here with whether his node stands, and acts
 * on a difference alone. Arriving instantiates his template and grows it from nothing; leaving
 * shrinks the node and then destroys it.
 */
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Offers;

/// <summary>The merchant's place on a city's map, where he appears with his cart and leaves again.</summary>
public sealed class MysteryShopManager : Component
{
    private const string Stand = Template.Folder + "Map/Merchant";
    private const float ArriveSeconds = 0.45f;

    private Node? stand;

    protected override void Start() => Every(0, 1, Refresh);

    private void Refresh()
    {
        bool isHere = stand is { IsDestroyed: false };
        if (BeCtrlMysteryShopManager.IsMysteryShopCome == isHere)
            return;
        if (isHere)
        {
            // Emptying the field before the tween ends keeps later checks from starting the
            // departure again.
            Node leaving = stand!;
            stand = null;
            leaving.ScaleTo(0, ArriveSeconds).Eased(Ease.InBack).OnComplete(leaving.Destroy);
            return;
        }
        stand = Assets.Load<Template>(Stand)!.Instantiate(Node);
        stand.Scale = Vector2.Zero;
        stand.ScaleTo(1, ArriveSeconds).Eased(Ease.OutBack);
    }
}
