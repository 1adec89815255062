using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;

namespace Harborbite.LevelUI;

/// <summary>Brings its object from beyond the screen's left edge to the place that its template gave it, and takes it away again.</summary>
public sealed class SlideIn : Component
{
    private float? restX;

    private float RestX => restX ??= Node.LocalPosition.X;

    private float AwayX => RestX - View.ScreenSize.X / 2;

    public void Hide()
    {
        Tween.StopAll(Node);
        Node.LocalPosition = Node.LocalPosition with { X = AwayX };
        Node.Active = false;
        Node.Opacity = 1;
    }

    /// <summary>Lets the object appear in its place, for one that was to be seen elsewhere until now.</summary>
    public void Appear(float seconds, float delay)
    {
        Hide();
        Node.LocalPosition = Node.LocalPosition with { X = RestX };
        Node.Active = true;
        Node.Opacity = 0;
        Node.FadeTo(1, seconds).Delayed(delay);
    }

    public void Enter(float seconds, Action? arrived = null)
    {
        Hide();
        Node.Active = true;
        Node.MoveLocalXTo(RestX, seconds).Eased(Ease.OutQuart).OnComplete(arrived);
    }

    public void Leave(float seconds, Action? gone = null)
    {
        Tween.StopAll(Node);
        Node.MoveLocalXTo(AwayX, seconds).Eased(Ease.InQuad).OnComplete(() =>
        {
            Node.Active = false;
            gone?.Invoke();
        });
    }
}
