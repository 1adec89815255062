using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI.Figures;

namespace Harborbite.City.Ship;

/// <summary>A boat in the ship's way, which fades when the ship leaves certain stations.</summary>
public sealed class VeniceShipCtrl : Component
{
    private const float FadeOutSeconds = 1.5f;

    /// <summary>The boat's puppet.</summary>
    public SpineAnimCtrl? AnimTrans1 { get; set; }

    /// <summary>Its shadow's.</summary>
    public SpineAnimCtrl? AnimTrans2 { get; set; }

    public float Duration { get; set; } = 1;

    /// <summary>The puppets are unseen at first.</summary>
    public bool IsFadeAnim { get; set; }

    /// <summary>A departure from one of these stations fades it.</summary>
    public int[] EffectShopIds { get; set; } = [];

    /// <summary>It is not there while the ship lies at one of these.</summary>
    public int[] HideShopIds { get; set; } = [];

    protected override void Start()
    {
        ShipMoveManager.Instance?.StartMoveEventHandle += OnStartShipEventHandle;
        SetFade(IsFadeAnim);
        HideShip(PlayerRuntimeData.ShipShopType());
    }

    public void SetFade(bool isFade)
    {
        AnimTrans1?.SetSkeletonAlpha(isFade ? 0 : 1);
        AnimTrans2?.SetSkeletonAlpha(isFade ? 0 : 1);
    }

    public void HideShip(int station) => Node.Active &= !HideShopIds.Contains(station);

    public void SetDuration(float seconds) => Duration = seconds;

    public void SetSpineAlpha(float alpha)
    {
        AnimTrans1?.DoSkeletonAlpha(alpha, Duration);
        AnimTrans2?.DoSkeletonAlpha(alpha, Duration);
    }

    public void PlayAnim(int index) => AnimTrans1?.PlaySpineAnim(index, isLoop: true);

    public void PlayShadowAnim(int index) => AnimTrans2?.PlaySpineAnim(index, isLoop: true);

    private void OnStartShipEventHandle(int from, int to)
    {
        if (EffectShopIds.Contains(from))
            Node.FadeTo(0, FadeOutSeconds).OnComplete(() => Node.Active = false);
    }
}
