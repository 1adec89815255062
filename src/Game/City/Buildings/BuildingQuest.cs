using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Buildings;

/// <summary>The present that waits before a landmark whose keys are won, and bursts when the scissors are clicked.</summary>
public sealed class BuildingQuest : Component
{
    private const string FigurePath = "Assets/Animations/DragonBones/Map/Building/BuildingQuestDBAnim.prefab";
    private const int Waiting = 0, Opening = 1;

    /// <summary>The landmark begins to rise so many seconds before the present is gone.</summary>
    private const float Overlap = 0.4f;

    [Child("Quest")]
    private readonly Node place = null!;

    [Child("QuestPan")]
    private readonly Node glow = null!;

    private CityBuildingSpineAnimHandle? giftDBAnimHandle;

    /// <param name="delay">After how many seconds it jumps up; without one it stands there.</param>
    public void Show(float? delay = null)
    {
        giftDBAnimHandle ??= Assets.Load<Template>(FigurePath)?.Instantiate(place).Get<CityBuildingSpineAnimHandle>();
        giftDBAnimHandle?.SwitchAnimation(Waiting);
        glow.Active = true;
        if (delay is not { } wait)
            return;
        foreach (Node part in (Node[])[place, glow])
        {
            Vector2 rest = part.Scale;
            part.Scale = Vector2.Zero;
            part.ScaleTo(rest, 0.5f).Delayed(wait).Eased(Ease.OutBack);
        }
    }

    /// <summary>Ends when the ceremony may go on.</summary>
    public IEnumerator<Wait> Open()
    {
        bool hasBurst = giftDBAnimHandle is null;
        giftDBAnimHandle?.SwitchAnimation(Opening, () => hasBurst = true, -Overlap);
        yield return Wait.Until(() => hasBurst);
        glow.FadeTo(0, 0.5f).OnComplete(() => Node.Active = false);
    }
}
