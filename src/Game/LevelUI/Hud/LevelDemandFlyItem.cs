using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Tutorial;

namespace Harborbite.LevelUI.Hud;

/// <summary>What a flight to the goal carries.</summary>
public enum DemondType { Gold, Good, Dish, Tips, Dombo, Fruit }

/// <summary>A copy of the goal's icon that pops up where progress was made and flies to the head-up display.</summary>
public sealed class LevelDemandFlyItem : Component
{
    private const string TrailPath = Template.Folder + "Restaurants/TailAndStar_";
    private const int PopSteps = 5;
    private const float HoverSeconds = 0.2f;
    private const float FadeSeconds = 0.1f;

    /// <summary>The trail plays out before the object goes back to the pool.</summary>
    private const float LingerSeconds = 1;

    [Child] private readonly Image picture = null!;

    private Node? flyPsGo;
    private DemondType kind;

    /// <summary>Pops where the object stands for <paramref name="delay"/> seconds, then flies for <paramref name="duration"/>.</summary>
    public void FillInfo(DemondType type, Sprite? flySpr, Node targetTrans, float duration, float delay, Action? endCb)
    {
        kind = type;
        picture.Sprite = flySpr;
        picture.Color = Color.White;

        // Beside the target and not below it, so that the target's own pop does not shake the flights that are under way.
        Node.SetParent(targetTrans.Parent, keepWorldPlace: true);
        Node.Scale = Vector2.Zero;
        Node.Rotation = 0;
        ShowTrail(type);

        float step = delay / PopSteps;
        Node.ScaleThrough([(1.2f, step), (0.85f, step), (1.2f, step), (0.9f, step)]).OnComplete(() =>
        {
            Node.ScaleTo(1, step);
            picture.FadeTo(0, FadeSeconds).Delayed(duration + FadeSeconds);
            Node.MoveLocalTo(targetTrans.LocalPosition, duration).Eased(Ease.InQuad).Delayed(HoverSeconds)
                .OnComplete(() => Land(targetTrans, endCb));
        });
    }

    private void ShowTrail(DemondType type)
    {
        string? colour = type switch
        {
            DemondType.Good or DemondType.Dish => "White",
            DemondType.Fruit => null,
            _ => "Yellow",
        };
        if (colour is not null)
            flyPsGo ??= Assets.Load<Template>($"{TrailPath}{colour}.prefab")?.Instantiate(Node, active: false);
        flyPsGo?.Active = true;
    }

    private void Land(Node target, Action? landed)
    {
        landed?.Invoke();
        target.Alive()?.Find<Particles>("HudPs")?.Play();
        if (kind == DemondType.Gold && PropManager.IsUseDoubleGolds)
            BeginnerGuideManager.CheckTutorial(TriggerType.OrganicFoodActive, null, Node, RecyleHudPs);

        // A lesson about the doubled gold points at this object, and lets it go in the end.
        if (BeginnerGuideManager.CurHighLightGo != Node)
            After(LingerSeconds, RecyleHudPs);
    }

    private void RecyleHudPs()
    {
        flyPsGo?.Active = false;
        PoolTools.GetInstance().RecycleObj(Node);
    }
}
