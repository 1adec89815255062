using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>Pops a small tip in.</summary>
public sealed class LimitItemAni : Component
{
    private const float SwingSeconds = 0.5f;

    /// <summary>The tips of a running level's rules hang below small icons, and are enlarged to be read.</summary>
    private const float LevelRuleScale = 1.6f;

    public void ShowBtn()
    {
        bool isLevelRule = Scenes.Kind == SceneKind.Level && Node.Parent?.Parent?.Name == "Limit";
        Restart();
        Node.ScaleTo(isLevelRule ? LevelRuleScale : 1, SwingSeconds).Eased(Ease.InOutBack);
    }

    public void ShowBtnAni()
    {
        Restart();
        Node.ScaleThrough([(1, 0.22f), (0.95f, 0.1f), (1.02f, 0.1f), (1, 0.1f)]);
    }

    private void Restart()
    {
        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
        Node.Active = true;
    }
}
