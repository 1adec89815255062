using Harborbite.Engine.Drawing;

namespace Harborbite.LevelUI;

/// <summary>An icon that flies to the goal's counter.</summary>
[NotYet]
public sealed class LevelDemandFlyItem : Component
{
    public void FillInfo(DemondType type, Sprite? sprite, Node target, float duration, float delay, Action? endCb, Node? parent, bool resetScale)
    {
    }
}

/// <summary>What flies to the goal's counter.</summary>
public enum DemondType { Gold, Good, Dish }
