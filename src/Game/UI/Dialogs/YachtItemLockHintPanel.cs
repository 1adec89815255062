using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Dialogs;

/// <summary>What a hint of <see cref="YachtItemLockHintPanel"/> explains.</summary>
public enum EHintType
{
    LockedRoom = 1,

    /// <summary>A video that was on offer on the map has gone.</summary>
    ThePop = 3,
}

/// <summary>A speech bubble that points at something for a moment.</summary>
public sealed class YachtItemLockHintPanel : WinBase
{
    /// <summary>What stays free between the bubble and the screen's edge.</summary>
    private const float EdgeRoom = 24;

    private const float ShownSeconds = 2.5f;
    private const float ChangeSeconds = 0.2f;

    [Child("Bubble")] private readonly Node bubble = null!;
    [Child("Bubble/Text")] private readonly UIText text = null!;
    private Node? pointsAt;
    private Routine? leaving;

    public void FillInfo(EHintType kind, Node anchor)
    {
        pointsAt = anchor;
        text.ChangeKey(kind == EHintType.ThePop ? TextIds.VideoWillReturn : TextIds.RoomIsLocked);
    }

    public override void Open()
    {
        base.Open();
        Node.Active = true;
        Vector2 margin = new Vector2(bubble.Size.X / 2, bubble.Size.Y) + new Vector2(EdgeRoom);
        Vector2 target = View.World.ToScreen(pointsAt?.Position ?? default);
        bubble.Position = View.Interface.FromScreen(Vector2.Clamp(target, margin, View.ScreenSize - margin));
        bubble.Scale = Vector2.Zero;
        bubble.ScaleTo(1, ChangeSeconds).Eased(Ease.OutBack);
        leaving?.Stop();
        leaving = After(ShownSeconds, Close);
    }

    public override void Close()
    {
        base.Close();
        bubble.ScaleTo(0, ChangeSeconds).OnComplete(() => Node.Active = IsOpened);
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
    }
}
